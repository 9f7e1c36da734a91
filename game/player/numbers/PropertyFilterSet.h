#pragma once
#include "game/Game.h"
#include "game/config/balance/PropertyFilterKey.h"
#include <string>
#include <vector>

namespace player {

namespace PropertyFilterKey = config::PropertyFilterKey;

// A truth, a whole number, a text, or a member of an enumeration. Values are equal only in kind and value: 1 is neither true
// nor the enumeration's second member.
class FilterValue
{
public:
    FilterValue(bool value) : FilterValue("bool", value ? "True" : "False") {}
    FilterValue(int value) : FilterValue("int", std::to_string(value)) {}
    FilterValue(std::string value) : FilterValue("text", std::move(value)) {}
    FilterValue(const char* value) : FilterValue("text", value) {}
    template<class E> requires std::is_enum_v<E> FilterValue(E value) : FilterValue(TypeName<E>(), std::string(NameOf(value))) {}

    const std::string& ToString() const { return text; }
    size_t Hash() const { return hash; }
    bool operator==(const FilterValue& other) const { return hash == other.hash && text == other.text && kind == other.kind; }

private:
    FilterValue(std::string_view kind, std::string text);
    std::string_view kind;
    std::string text;
    size_t hash;
};

// What a property is asked about: which item, which way of moving … Keep one that is asked with often: then the answer is known.
//     PropertyFilterSet sneaking(PropertyFilterKey::MOVEMENT_TYPE, actors::MovementType::Crouching);
class PropertyFilterSet
{
public:
    using Filter = std::pair<int, FilterValue>;             // a key of PropertyFilterKey, and what it is there

    PropertyFilterSet() = default;
    PropertyFilterSet(int id, FilterValue value) { AddFilter(id, std::move(value)); }
    PropertyFilterSet(std::initializer_list<Filter> filters) { AddFilters(filters); }

    // Throws std::invalid_argument for a key that is there already.
    void AddFilter(int id, FilterValue value);
    void AddFilters(const std::vector<Filter>& filters);
    int Count() const { return int(filters.size()); }
    // In the order in which they were added.
    const std::vector<Filter>& AsDictionary() const { return filters; }
    // Empty when it says nothing about that.
    const FilterValue* Find(int id) const;

    // Whatever the order.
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
