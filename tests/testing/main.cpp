#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <doctest/doctest.h>

// Two libraries of the system never free some of their memory: the one that finds its fonts, and its driver for graphics.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libfontconfig\nleak:libgallium";
}
extern "C" const char* __lsan_default_options()
{
    return "print_suppressions=0";
}
