// This program has a main of its own, since with what tests/testing/ holds, each warning in the log would be a failure.
#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <cstdint>
#include <doctest/doctest.h>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);
// A single allocation above this limit ends the program.
extern "C" const char* __asan_default_options()
{
    return "max_allocation_size_mb=300";
}

TEST_CASE("fuzz: the inputs that were found harm nobody")
{
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(INPUTS)) {
        std::ifstream file(entry.path(), std::ios::binary);
        const std::string input(std::istreambuf_iterator<char>(file), {});
        INFO(entry.path().string());
        LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(input.data()), input.size());
        ++count;
    }
    CHECK(count > 0);
}
