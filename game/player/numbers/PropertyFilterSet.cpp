/*
 * Builds the sets of keys and values for which properties are asked, and compares them. AddFilter
 * is the one way in: it keeps the keys unique and changes hash together with the list, and
 * equality relies on both.
 */
#include "game/player/numbers/PropertyFilterSet.h"
#include "engine/base/Text.h"

namespace player {

// The kind is kept as a view, so its characters must outlive the value. The hash reads this->text
// because the parameter has been moved from by then.
PropertyFilterValue::PropertyFilterValue(std::string_view kind, std::string text)
    : kind(kind), text(std::move(text)), hash(std::hash<std::string_view>()(kind) * 31 + std::hash<std::string>()(this->text)) {}

void PropertyFilterSet::AddFilter(int id, PropertyFilterValue value)
{
    if (Find(id))
        throw std::invalid_argument(Format("filter {0} is there already", id));
    // a sum doesn't depend on the order
    hash += (value.Hash() ^ size_t(id)) * 0x9E3779B97F4A7C15;
    filters.emplace_back(id, std::move(value));
}
void PropertyFilterSet::AddFilters(const std::vector<Filter>& filters)
{
    // When a key is refused, the filters before it have been added already and stay.
    for (const auto& [id, value] : filters)
        AddFilter(id, value);
}

const PropertyFilterValue* PropertyFilterSet::Find(int id) const
{
    for (const auto& [key, value] : filters)
        if (key == id)
            return &value;
    return nullptr;
}

bool PropertyFilterSet::operator==(const PropertyFilterSet& other) const
{
    // With equal sizes and unique keys it is enough to look up one side's filters in the other.
    // The hash comes first to settle most differences cheaply.
    return hash == other.hash && filters.size() == other.filters.size() && std::all_of(filters.begin(), filters.end(), [&](const Filter& filter) {
        const PropertyFilterValue* value = other.Find(filter.first);
        return value && *value == filter.second;
    });
}

std::string PropertyFilterSet::ToString() const
{
    std::string text = "Filter: ";
    for (const auto& [id, value] : filters)
        text += Format("([{0}] -> {1}, ", id, value.ToString());
    // Cuts the last comma and space. An empty set loses its colon and space instead, which leaves
    // "Filter".
    return text.substr(0, text.size() - 2);
}

}
