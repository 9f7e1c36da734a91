/*
 * Turns the conditions of the game's data into typed values, and tells whether a modifier counts
 * in a given case. FiltersOf makes the list of conditions, the constructor refuses it when a key
 * is repeated, and IsMatch compares it with the set that is asked. Filter values are equal only
 * when their kinds are too, so the conversion has to yield the same type for a key as the code
 * that asks.
 */
#include "game/player/numbers/ActorPropertyModifier.h"
#include "engine/base/Text.h"
#include "game/player/items/ItemKinds.h"
#include "game/player/numbers/MovementType.h"

namespace player {

// The member with that name or number. A value that is neither stays as it is, and matches nothing.
template<class E> static PropertyFilterValue MemberOf(const config::FilterValue& value)
{
    if (auto* name = std::get_if<std::string>(&value))
        if (std::optional<E> member = ParseEnum<E>(*name))
            return *member;
    // For MovementType the number 1 becomes Crouching. 7 has no name there, so it goes on below as
    // a plain int, whose kind differs from that of every member.
    if (auto* number = std::get_if<int>(&value); number && !NameOf(E(*number)).empty())
        return E(*number);
    return std::visit([](const auto& plain) { return PropertyFilterValue(plain); }, value);
}

ModifierFilters FiltersOf(const std::vector<config::PerkFilter>& filters)
{
    auto convert = [](int key, const config::FilterValue& value) {
        switch (key)
        {
        // A key whose values are members of an enumeration needs its own case. Under default a
        // name would stay a text, which never equals a member.
        case PropertyFilterKey::EQUIPMENT_SLOT: return MemberOf<EquipmentSlot>(value);
        case PropertyFilterKey::MOVEMENT_TYPE: return MemberOf<MovementType>(value);
        default: return std::visit([](const auto& plain) { return PropertyFilterValue(plain); }, value);
        }
    };
    ModifierFilters converted;
    for (const config::PerkFilter& filter : filters)
    {
        // These references into converted hold because nothing more is appended to it until the
        // next filter.
        auto& [key, accepted] = converted.emplace_back(filter.key, std::vector<PropertyFilterValue>());
        for (const config::FilterValue& value : filter.values)
            accepted.push_back(convert(key, value));
    }
    return converted;
}

ActorPropertyModifier::ActorPropertyModifier(float value, const void* source, ModifierFilters filters) : _value(value), source(source), _filters(std::move(filters))
{
    for (size_t i = 0; i < _filters.size(); i++)
        for (size_t before = 0; before < i; before++)
            if (_filters[before].first == _filters[i].first)
                throw std::invalid_argument(Format("filter {0} comes twice", _filters[i].first));
}
ActorPropertyModifier::ActorPropertyModifier(float value, const void* source, int filterKey, std::vector<PropertyFilterValue> filterSelectors)
    : ActorPropertyModifier(value, source, {{filterKey, std::move(filterSelectors)}}) {}

// Every key must match, but for each key one of its values is enough. With MOVEMENT_TYPE
// {Crouching, Aiming}, a set with Aiming matches, while one with Normal or without that key
// doesn't. A modifier without conditions matches any set.
bool ActorPropertyModifier::IsMatch(const PropertyFilterSet& filters) const
{
    return std::all_of(_filters.begin(), _filters.end(), [&](const auto& filter) {
        const PropertyFilterValue* asked = filters.Find(filter.first);
        return asked && std::find(filter.second.begin(), filter.second.end(), *asked) != filter.second.end();
    });
}

}
