#include "shelf/core/log_util.h"
#include "core/text.h"
#include <cstdlib>
#include <cxxabi.h>
#include <memory>

std::string LogUtil::categoryFor(const std::type_info& type)
{
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    return replaceAll(name ? name.get() : type.name(), "::", ".");
}
