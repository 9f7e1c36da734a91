#pragma once
#include "engine/base/JsonReader.h"
#include "engine/base/JsonWriter.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Reads and writes records as JSON. Their members needn't be listed anywhere:
//     struct Loot { std::string item; int count = 1; };
//     std::optional<Loot> loot = ReadJson<Loot>(text);       // nothing when the text is wrong anywhere
//     std::string text = WriteJson(*loot);                   // {"item":"rope","count":1}
// Members that are absent or null in the text keep their default values; unknown names are ignored. Enumerations are written as numbers.
// Members can be numbers, texts, enumerations, records, lists, maps, optional values, smart pointers, and Json.
// A type that shall look different in JSON gets two functions beside it:
//     void ReadJsonValue(JsonReader& from, Length& to);  void WriteJsonValue(JsonWriter& to, const Length& value);
namespace engine {

template<class T> std::optional<T> ReadJson(std::string_view text);
template<class T> std::string WriteJson(const T& value);
// Reads the next value of a document that one walks through with a JsonReader.
template<class T> void ReadJson(JsonReader& from, T& to);

// Any JSON value, for documents whose form isn't known. Members keep their order; when a name stands there twice, both are kept.
class Json
{
public:
    struct Member;
    using List = std::vector<Json>;
    using Object = std::vector<Member>;

    Json() = default;
    template<class T> requires std::is_arithmetic_v<T> Json(T value);
    Json(std::string value);
    Json(std::string_view value);
    Json(const char* value);
    Json(List items);
    Json(Object members);

    static std::optional<Json> Parse(std::string_view text);
    std::string ToText() const;

    // 10 is whole, 10.0 is a fraction.
    JsonKind Kind() const { return JsonKind(data.index()); }
    bool IsNull() const { return Kind() == JsonKind::Null; }

    // The value, or `otherwise` when this is of another kind. Fraction() also gives whole numbers, Text() an empty text when this is none.
    bool Bool(bool otherwise = false) const;
    int64_t Whole(int64_t otherwise = 0) const;
    double Fraction(double otherwise = 0) const;
    const std::string& Text() const;
    // The items of a list and the members of an object; empty for other kinds.
    const List& Items() const;
    const Object& Members() const;

    // The member of that name, or the last one when there are several; a null when there is none.
    const Json& operator[](std::string_view name) const;
    bool Has(std::string_view name) const;

    // Sets or adds a member. A value of another kind becomes an object first.
    Json& Set(std::string_view name, Json value);
    // Adds an item at the end. A value of another kind becomes a list first.
    Json& Add(Json item);
    bool operator==(const Json& other) const;

private:
    friend void ReadJsonValue(JsonReader& from, Json& to);
    std::variant<std::monostate, bool, int64_t, double, std::string, List, Object> data; // ordered as JsonKind
};
struct Json::Member
{
    std::string name;
    Json value;
    bool operator==(const Member&) const = default;
};
template<class T> requires std::is_arithmetic_v<T> Json::Json(T value)
{
    if constexpr (std::is_same_v<T, bool>) data = value;
    else if constexpr (std::is_integral_v<T>) data = int64_t(value);
    else data = double(value);
}
void ReadJsonValue(JsonReader& from, Json& to);
void WriteJsonValue(JsonWriter& to, const Json& value);

// ---------------------------------------------------------------- how it is done
namespace detail {

// The functions that read and write one type. Each record has a table of its fields with these, so that the code for each type is compiled only once.
struct JsonForm { void (*read)(JsonReader& from, void* to); void (*write)(JsonWriter& to, const void* value); };
struct JsonField { std::string_view name; uint32_t offset; const JsonForm* form; };
void ReadFields(JsonReader& from, void* record, std::span<const JsonField> fields);
void WriteFields(JsonWriter& to, const void* record, std::span<const JsonField> fields);

template<class T> void ReadJsonPart(JsonReader& from, T& to);
template<class T> void WriteJsonPart(JsonWriter& to, const T& value);
template<class T> constexpr JsonForm jsonForm{
    [](JsonReader& from, void* to) { ReadJsonPart(from, *static_cast<T*>(to)); },
    [](JsonWriter& to, const void* value) { WriteJsonPart(to, *static_cast<const T*>(value)); }};
template<class T> const std::vector<JsonField>& JsonFieldsOf(const T& record)
{
    static const std::vector<JsonField> fields = [&record] {
        std::vector<JsonField> list;
        ForMembers(record, [&]<class M>(std::string_view name, const M& member) {
            list.push_back({name, uint32_t(reinterpret_cast<const char*>(&member) - reinterpret_cast<const char*>(&record)), &jsonForm<M>});
        });
        return list;
    }();
    return fields;
}

// Types that are written as texts, such as Guid.
template<class T> concept JsonText = requires(const T& value) { T::TryParse(std::string_view()); value.ToText(); };
template<class T> concept JsonMap = requires { typename T::mapped_type; };
template<class T> concept JsonList = requires(T& list) { list.emplace_back(); list.clear(); };
template<class T> concept JsonHolder = requires(T& holder) { *holder; holder.reset(); }; // optional, unique_ptr, shared_ptr

template<class Key> void ReadJsonKey(JsonReader& from, std::string_view name, Key& to)
{
    if constexpr (std::is_same_v<Key, std::string>) to = name;
    else if constexpr (JsonText<Key>)
    {
        if (std::optional<Key> key = Key::TryParse(name)) to = *key;
        else from.Fail();
    }
    else to = Key(from.WholeNumber(name));
}

template<class T> void ReadJsonPart(JsonReader& from, T& to)
{
    if constexpr (requires { ReadJsonValue(from, to); }) ReadJsonValue(from, to);
    else if constexpr (requires { from.Read(to); }) from.Read(to);
    else if constexpr (JsonText<T>)
    {
        std::string text;
        from.Read(text);
        ReadJsonKey(from, text, to);
    }
    else if constexpr (std::is_enum_v<T>)
    {
        std::underlying_type_t<T> number{};
        from.Read(number);
        to = T(number);
    }
    else if constexpr (JsonMap<T>)
    {
        to.clear();
        from.EnterObject();
        for (std::string_view name; from.NextMember(name);)
        {
            typename T::key_type key{};
            ReadJsonKey(from, name, key);
            auto& value = to[key];
            if (!from.TakeNull()) ReadJsonPart(from, value);
        }
    }
    else if constexpr (std::is_same_v<T, std::vector<bool>>)
    {
        to.clear();
        from.EnterList();
        for (bool item = false; from.NextItem(); to.push_back(item)) from.Read(item);
    }
    else if constexpr (JsonList<T>)
    {
        to.clear();
        from.EnterList();
        while (from.NextItem())
        {
            auto& item = to.emplace_back();
            if (!from.TakeNull()) ReadJsonPart(from, item);
        }
    }
    else if constexpr (JsonHolder<T>)
    {
        if (!to)
        {
            if constexpr (requires { to.emplace(); }) to.emplace();
            else to = std::make_unique<typename T::element_type>();
        }
        ReadJsonPart(from, *to);
    }
    else ReadFields(from, &to, JsonFieldsOf(to));
}

template<class T> void WriteJsonPart(JsonWriter& to, const T& value)
{
    if constexpr (std::is_enum_v<T>) to.Write(int64_t(value));
    else if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T> || std::is_convertible_v<T, std::string_view>) to.Write(value);
    else if constexpr (std::is_unsigned_v<T>) to.Write(uint64_t(value));
    else if constexpr (std::is_integral_v<T>) to.Write(int64_t(value));
    else if constexpr (requires { WriteJsonValue(to, value); }) WriteJsonValue(to, value);
    else if constexpr (JsonText<T>) to.Write(value.ToText());
    else if constexpr (JsonMap<T>)
    {
        to.BeginObject();
        for (auto& [key, item] : value)
        {
            if constexpr (std::is_same_v<typename T::key_type, std::string>) to.Name(key);
            else if constexpr (JsonText<typename T::key_type>) to.Name(key.ToText());
            else to.Name(ToText(int64_t(key)));
            WriteJsonPart(to, item);
        }
        to.EndObject();
    }
    else if constexpr (JsonList<T> || std::is_same_v<T, std::vector<bool>>)
    {
        to.BeginList();
        for (const typename T::value_type& item : value) WriteJsonPart(to, item);
        to.EndList();
    }
    else if constexpr (JsonHolder<T>)
    {
        if (value) WriteJsonPart(to, *value);
        else to.WriteNull();
    }
    else WriteFields(to, &value, JsonFieldsOf(value));
}

}

template<class T> std::optional<T> ReadJson(std::string_view text)
{
    JsonReader from(text);
    std::optional<T> value(std::in_place);
    if (!std::is_same_v<T, Json> && from.TakeNull()) return {};
    detail::ReadJsonPart(from, *value);
    if (!from.Finish()) value.reset();
    return value;
}
template<class T> void ReadJson(JsonReader& from, T& to) { detail::ReadJsonPart(from, to); }
template<class T> std::string WriteJson(const T& value)
{
    JsonWriter to;
    detail::WriteJsonPart(to, value);
    return std::move(to.Text());
}

}
