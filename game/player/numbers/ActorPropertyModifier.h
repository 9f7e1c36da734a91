#pragma once
#include "game/config/balance/Perk.h"
#include "game/player/numbers/PropertyFilterSet.h"

namespace player {

struct IActorPropertyModifier
{
    virtual ~IActorPropertyModifier() = default;
    // Who has added it. Only used to compare addresses.
    virtual const void* Source() const = 0;
    virtual bool IsMatch(const PropertyFilterSet& filters) const = 0;
    virtual float GetValue() const = 0;
};

// The conditions of a modifier: for each key the values with which it counts.
using ModifierFilters = std::vector<std::pair<int, std::vector<PropertyFilterValue>>>;
// Converts the filters of the game's data, which only has names or numbers of enumerations.
ModifierFilters FiltersOf(const std::vector<config::PerkFilter>& filters);

// A number that changes a property, always or only when its filters match.
//     property.AddModifier(std::make_shared<ActorPropertyModifier>(0.5f, this, PropertyFilterKey::IS_MELE, {true}));
class ActorPropertyModifier : public IActorPropertyModifier
{
public:
    // Throws std::invalid_argument when a key comes twice.
    ActorPropertyModifier(float value, const void* source, ModifierFilters filters = {});
    ActorPropertyModifier(float value, const void* source, int filterKey, std::vector<PropertyFilterValue> filterSelectors);

    const void* Source() const override { return source; }
    bool IsMatch(const PropertyFilterSet& filters) const override;
    float GetValue() const override { return _value; }

private:
    float _value;
    const void* source;
    ModifierFilters _filters;
};

}
