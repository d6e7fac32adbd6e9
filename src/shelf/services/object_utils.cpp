#include "shelf/services/object_utils.h"
#include "services/rest/json_fields.h"
#include <nlohmann/json.hpp>

namespace ObjectUtils {
void setProperties(Object& target, const Object& properties)
{
    copyProperties(properties, target);
}

void copyProperties(const Object& source, Object& target, const std::optional<std::vector<std::string>>& names)
{
    if (!source.is_object() || !target.is_object())
        return;
    if (!names)
        return target.update(source);
    for (const auto& name : *names)
        if (source.contains(name))
            target[name] = source[name];
}

std::string objectToString(const Object& object)
{
    if (object.is_string())
        return object.get<std::string>();
    if (!object.is_object())
        return object.dump(-1, ' ', false, Object::error_handler_t::replace);
    std::string text;
    for (const auto& [name, value] : object.items())
        text += (text.empty() ? "" : ", ") + name + ":" + objectToString(value);
    return "{ " + text + " }";
}

const Object* getNestedProperty(const Object& object, std::string_view path)
{
    const auto dot = path.find('.');
    const auto* member = jsonFields::find(object, path.substr(0, dot));
    return member && dot != path.npos ? getNestedProperty(*member, path.substr(dot + 1)) : member;
}
}
