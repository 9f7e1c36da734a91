/*
 * Builds, compares and writes values that hold one of several kinds of data. Each constructor puts
 * its argument into one alternative of the variant, whose index is the kind. ToText switches on
 * that kind and fetches the alternative it expects there, so ValueKind and the variant must keep
 * the same order.
 */
#include "engine/base/Value.h"
#include "engine/base/Text.h"

namespace engine {

Value::Value() = default;
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(const Value&) = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;
Value::Value(int32_t value) : data(value) {}
Value::Value(int64_t value) : data(value) {}
Value::Value(float value) : data(value) {}
Value::Value(double value) : data(value) {}
Value::Value(bool value) : data(value) {}
Value::Value(std::string value) : data(std::move(value)) {}
Value::Value(Enumerator value) : data(value) {}
Value::Value(const Guid& value) : data(value) {}
Value::Value(const Vector3& value) : data(value) {}
// An empty reference still has the kind Reference, not None. The cast is needed because the
// variant stores a Ref to a non-const Mortal.
Value::Value(const Mortal* target, Reference) : data(Ref<Mortal>(const_cast<Mortal*>(target))) {}
Value::Value(List items) : data(std::move(items)) {}
bool Value::operator==(const Value& other) const { return data == other.data; }

std::string Value::ToText() const
{
    switch (Kind())
    {
    case ValueKind::None: return "null";
    // Without engine:: the name would find this member, which takes no argument.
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
        // A number that has no name is written in digits, such as "7".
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
