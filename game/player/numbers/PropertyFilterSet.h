#pragma once
#include "game/Game.h"
#include "game/config/balance/PropertyFilterKey.h"
#include <string>
#include <vector>

namespace player {

namespace PropertyFilterKey = config::PropertyFilterKey;

// A boolean, a whole number, a text, or a member of an enumeration. Values are equal only when their types are, too: 1 is neither true
// nor the enumeration's second member.
class PropertyFilterValue
{
public:
    PropertyFilterValue(bool value) : PropertyFilterValue("bool", value ? "True" : "False") {}
    PropertyFilterValue(int value) : PropertyFilterValue("int", std::to_string(value)) {}
    PropertyFilterValue(std::string value) : PropertyFilterValue("text", std::move(value)) {}
    PropertyFilterValue(const char* value) : PropertyFilterValue("text", value) {}
    template<class E> requires std::is_enum_v<E> PropertyFilterValue(E value) : PropertyFilterValue(TypeName<E>(), std::string(NameOf(value))) {}

    const std::string& ToString() const { return text; }
    size_t Hash() const { return hash; }
    bool operator==(const PropertyFilterValue& other) const { return hash == other.hash && text == other.text && kind == other.kind; }

private:
    PropertyFilterValue(std::string_view kind, std::string text);
    std::string_view kind;
    std::string text;
    size_t hash;
};

// The case for which a property is asked: which item, which way of moving, and so on. Keep a set that is used often, to save making it anew.
//     PropertyFilterSet sneaking(PropertyFilterKey::MOVEMENT_TYPE, MovementType::Crouching);
class PropertyFilterSet
{
public:
    using Filter = std::pair<int, PropertyFilterValue>;     // a key of PropertyFilterKey, and its value in this case

    PropertyFilterSet() = default;
    PropertyFilterSet(int id, PropertyFilterValue value) { AddFilter(id, std::move(value)); }
    PropertyFilterSet(std::initializer_list<Filter> filters) { AddFilters(filters); }

    // Throws std::invalid_argument for a key that is there already.
    void AddFilter(int id, PropertyFilterValue value);
    void AddFilters(const std::vector<Filter>& filters);
    int Count() const { return int(filters.size()); }
    // In the order in which they were added.
    const std::vector<Filter>& AsDictionary() const { return filters; }
    // Empty when it has no value for that key.
    const PropertyFilterValue* Find(int id) const;

    // The order doesn't matter.
    bool operator==(const PropertyFilterSet& other) const;
    size_t Hash() const { return hash; }
    std::string ToString() const;

private:
    std::vector<Filter> filters;
    size_t hash = 0;
};

}
template<> struct std::hash<player::PropertyFilterSet>
{
    size_t operator()(const player::PropertyFilterSet& set) const { return set.Hash(); }
};
