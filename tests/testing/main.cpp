#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <doctest/doctest.h>

// The library that finds the desktop's fonts keeps what it knows of them to the end.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libfontconfig";
}
extern "C" const char* __lsan_default_options()
{
    return "print_suppressions=0";
}
