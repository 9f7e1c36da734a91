#include "engine/base/Value.h"
#include "engine/base/Text.h"

namespace engine {

std::string Value::ToText() const
{
    switch (Kind())
    {
    case ValueKind::None: return "null";
    case ValueKind::Int: return engine::ToText(std::get<int32_t>(data));
    case ValueKind::Long: return engine::ToText(std::get<int64_t>(data));
    case ValueKind::Float: return engine::ToText(std::get<float>(data));
    case ValueKind::Double: return engine::ToText(std::get<double>(data));
    case ValueKind::Bool: return engine::ToText(std::get<bool>(data));
    case ValueKind::Text: return std::get<std::string>(data);
    case ValueKind::Guid: return std::get<Guid>(data).ToText();
    case ValueKind::Enum:
    {
        const Enumerator& value = std::get<Enumerator>(data);
        std::string_view name = value.name(value.number);
        return name.empty() ? engine::ToText(value.number) : std::string(name);
    }
    case ValueKind::Vector:
    {
        Vector3 value = std::get<Vector3>(data);
        return Format("({0}, {1}, {2})", value.x, value.y, value.z);
    }
    default: return "";
    }
}

}
