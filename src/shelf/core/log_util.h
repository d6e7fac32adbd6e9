#pragma once
#include <string>
#include <typeinfo>

namespace LogUtil {
// "poker.HandView" of the class poker::HandView, for its logger.
std::string categoryFor(const std::type_info& type);
template <class T> std::string categoryFor()
{
    return categoryFor(typeid(T));
}
}
