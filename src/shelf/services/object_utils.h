#pragma once
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// For data whose members are not known when the program is compiled.
namespace ObjectUtils {
using Object = nlohmann::json;
void setProperties(Object& target, const Object& properties);
void copyProperties(const Object& source, Object& target, const std::optional<std::vector<std::string>>& names = {}); // none: all
std::string objectToString(const Object& object); // "{ name:value, other:{ … } }"
const Object* getNestedProperty(const Object& object, std::string_view path); // "a.b"; none: it is not there
}
