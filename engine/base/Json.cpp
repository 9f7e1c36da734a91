/*
 * Converts JSON values and records between text and memory. ReadJsonValue and WriteJsonValue
 * choose by kind and call themselves for nested values; ReadFields and WriteFields do the same
 * work for a record, led by a table of names, offsets and function pairs. No function here reports
 * a mistake while reading: the JsonReader remembers it, its NextItem and NextMember then return
 * false, and so the loops end. Parse learns of it at the end and gives nothing.
 */
#include "engine/base/Json.h"

namespace engine {

namespace {
template<class T> const T& ValueOr(const T* value)
{
    // One static per type, so that the accessors can return a reference even when there is no
    // value to refer to.
    static const T none{};
    return value ? *value : none;
}
}

Json::Json(std::string value) : data(std::move(value)) {}
Json::Json(std::string_view value) : data(std::string(value)) {}
// Without this overload a literal would be ambiguous, as it converts to both std::string and
// std::string_view.
Json::Json(const char* value) : data(std::string(value)) {}
Json::Json(List items) : data(std::move(items)) {}
Json::Json(Object members) : data(std::move(members)) {}
// The text "null" gives a Json that is null, while an empty optional means that the text was
// wrong.
std::optional<Json> Json::Parse(std::string_view text) { return ReadJson<Json>(text); }
std::string Json::ToText() const { return WriteJson(*this); }

bool Json::Bool(bool otherwise) const
{
    const bool* value = std::get_if<bool>(&data);
    return value ? *value : otherwise;
}
int64_t Json::Whole(int64_t otherwise) const
{
    const int64_t* value = std::get_if<int64_t>(&data);
    return value ? *value : otherwise;
}
double Json::Fraction(double otherwise) const
{
    const double* value = std::get_if<double>(&data);
    // Whole numbers beyond 2^53 may be rounded here. Whole() doesn't convert the other way: for
    // 10.0 it gives `otherwise`.
    return value ? *value : Kind() == JsonKind::Whole ? double(Whole()) : otherwise;
}
const std::string& Json::Text() const { return ValueOr(std::get_if<std::string>(&data)); }
const Json::List& Json::Items() const { return ValueOr(std::get_if<List>(&data)); }
const Json::Object& Json::Members() const { return ValueOr(std::get_if<Object>(&data)); }

static const Json* Find(const Json::Object& members, std::string_view name)
{
    // Goes backwards so that the last of several equal names wins. The test comes before the
    // decrement, so an empty object ends at once and the unsigned index is never used below 0.
    for (size_t i = members.size(); i-- > 0;)
        if (members[i].name == name) return &members[i].value;
    return nullptr;
}
const Json& Json::operator[](std::string_view name) const { return ValueOr(Find(Members(), name)); }
bool Json::Has(std::string_view name) const { return Find(Members(), name); }
Json& Json::Set(std::string_view name, Json value)
{
    if (Kind() != JsonKind::Object) data = Object();
    if (const Json* old = Find(Members(), name)) const_cast<Json&>(*old) = std::move(value);
    else std::get<Object>(data).push_back({std::string(name), std::move(value)});
    return *this;
}
Json& Json::Add(Json item)
{
    if (Kind() != JsonKind::List) data = List();
    std::get<List>(data).push_back(std::move(item));
    return *this;
}
// The kind and the order count too: 1 differs from 1.0, and so do objects with the same members in
// another order.
bool Json::operator==(const Json& other) const { return data == other.data; }

void ReadJsonValue(JsonReader& from, Json& to)
{
    switch (from.Next())
    {
    case JsonKind::Null:
        // Next() also gives Null at the end of the text; TakeNull() is false there, which makes a
        // missing value a mistake.
        if (!from.TakeNull()) from.Fail();
        to.data = std::monostate();
        break;
    case JsonKind::Bool: from.Read(to.data.emplace<bool>()); break;
    case JsonKind::Whole: from.Read(to.data.emplace<int64_t>()); break;
    case JsonKind::Fraction: from.Read(to.data.emplace<double>()); break;
    case JsonKind::Text: from.Read(to.data.emplace<std::string>()); break;
    case JsonKind::List:
    {
        Json::List& items = to.data.emplace<Json::List>();
        from.EnterList();
        while (from.NextItem()) ReadJsonValue(from, items.emplace_back());
        break;
    }
    case JsonKind::Object:
        Json::Object& members = to.data.emplace<Json::Object>();
        from.EnterObject();
        for (std::string_view name; from.NextMember(name);)
        {
            // The name has to be copied before the value is read, since it may lie in the reader's
            // buffer, which a later text overwrites.
            members.push_back({std::string(name), {}});
            ReadJsonValue(from, members.back().value);
        }
        break;
    }
}
void WriteJsonValue(JsonWriter& to, const Json& value)
{
    switch (value.Kind())
    {
    case JsonKind::Null: to.WriteNull(); break;
    case JsonKind::Bool: to.Write(value.Bool()); break;
    case JsonKind::Whole: to.Write(value.Whole()); break;
    case JsonKind::Fraction: to.Write(value.Fraction()); break;
    case JsonKind::Text: to.Write(value.Text()); break;
    case JsonKind::List:
        to.BeginList();
        for (const Json& item : value.Items()) WriteJsonValue(to, item);
        to.EndList();
        break;
    case JsonKind::Object:
        to.BeginObject();
        for (const Json::Member& member : value.Members())
        {
            to.Name(member.name);
            WriteJsonValue(to, member.value);
        }
        to.EndObject();
        break;
    }
}

namespace detail {

// Ignores the case, since some documents write all names in small letters.
static bool IsSame(std::string_view a, std::string_view b) { return a == b || (a.size() == b.size() && ToLower(a) == ToLower(b)); }
void ReadFields(JsonReader& from, void* record, std::span<const JsonField> fields)
{
    size_t next = 0; // members mostly come in declared order
    from.EnterObject();
    for (std::string_view name; from.NextMember(name);)
    {
        // Tries each field at most once, going round from the one after the last match. With
        // fields item and count, a leading "count" fails on item, matches at 1, and the next
        // search starts at item again. Without fields, `left` is 0 and the division by zero isn't
        // reached.
        size_t left = fields.size();
        while (left > 0 && !IsSame(fields[next % fields.size()].name, name)) next++, left--;
        if (left == 0) from.Skip();
        else
        {
            const JsonField& field = fields[next++ % fields.size()];
            if (!from.TakeNull()) field.form->read(from, static_cast<char*>(record) + field.offset);
        }
    }
}
void WriteFields(JsonWriter& to, const void* record, std::span<const JsonField> fields)
{
    to.BeginObject();
    for (const JsonField& field : fields)
    {
        to.Name(field.name);
        field.form->write(to, static_cast<const char*>(record) + field.offset);
    }
    to.EndObject();
}

}

}
