/*
 * Computes properties from lists of modifiers, and builds the sets of properties that actors start
 * with. GetValue folds the modifiers that match a filter and remembers the result for that filter.
 * Every change of the list goes through Changed, which forgets these results and then tells the
 * listeners.
 */
#include "game/player/numbers/ActorProperty.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"
#include "game/player/numbers/CombatantProperties.h"
#include "game/player/numbers/MovementType.h"

namespace player {

const PropertyFilterSet ActorProperty::EMPTY_FILTER_SET;

// The base value is itself the first modifier, with no source. RemoveModifiers(nullptr) would
// therefore take it away too.
ActorProperty::ActorProperty(float baseValue) { _modifiers.push_back(std::make_shared<ActorPropertyModifier>(baseValue, nullptr)); }

float ActorProperty::GetValue(const PropertyFilterSet& filter) const
{
    if (auto known = _cache.find(filter); known != _cache.end())
        return known->second;
    std::optional<float> value;
    // An empty filter takes in all modifiers, even those bound to a condition such as a way of
    // moving. To leave these out, a caller must pass a filter that they don't match.
    for (const auto& modifier : _modifiers)
        if (!filter.Count() || modifier->IsMatch(filter))
            value = value ? Aggregate(*value, modifier->GetValue()) : modifier->GetValue();
    // When nothing matches the result is 0, for products as well, and it is remembered like any
    // other.
    return _cache[filter] = value.value_or(0);
}

void ActorProperty::AddModifier(std::shared_ptr<const IActorPropertyModifier> modifier)
{
    // An empty pointer isn't stored, but listeners are told all the same.
    if (modifier)
        _modifiers.push_back(std::move(modifier));
    Changed();
}
void ActorProperty::RemoveModifier(const IActorPropertyModifier& modifier)
{
    // Looks for this very object; another modifier with equal numbers stays.
    auto found = std::find_if(_modifiers.begin(), _modifiers.end(), [&](const auto& each) { return each.get() == &modifier; });
    if (found != _modifiers.end())
        _modifiers.erase(found);
    Changed();
}
void ActorProperty::RemoveModifiers(const void* source)
{
    // The source is only compared as an address and never read. It serves as a key for taking off
    // everything that one giver has added.
    std::erase_if(_modifiers, [&](const auto& modifier) { return modifier->Source() == source; });
    Changed();
}
void ActorProperty::Changed()
{
    // Must come before the event: listeners such as the one for the highest health call GetValue
    // at once, and would get the old number.
    _cache.clear();
    OnModifierListChangedEvent.Raise(*this);
}

static std::unique_ptr<ActorProperty> Make(const PropertyRow& row)
{
    switch (row.kind)
    {
    case PropertyKind::Sum: return std::make_unique<ActorPropertySum>(row.base);
    case PropertyKind::Product: return std::make_unique<ActorPropertyProduct>(row.base);
    case PropertyKind::Most: return std::make_unique<ActorPropertyMax>(row.base);
    }
    return nullptr;
}
ActorPropertyContainer::ActorPropertyContainer(std::initializer_list<PropertyRow> rows)
{
    for (const PropertyRow& row : rows)
        AddProperty(row.type, Make(row));
}
ActorPropertyContainer CombatantProperties(float speed, std::initializer_list<PropertyRow> more)
{
    using enum ActorPropertyType;
    using enum PropertyKind;
    ActorPropertyContainer properties{
        {DamagePower, Sum, 0},
        {DamagePowerScatterFactor, Product, 1},
        {DamagePowerFactor, Product, 1},
        {CriticalHitChance, Product, 1},
        {CriticalHitPowerFactor, Product, 1},
        {ActionSpeedFactor, Product, 1},
        {AttackActionDistanceValue, Most, 0},
        {HealthRestoreBonusValue, Sum, 0},
        {HealthRegenerationPerTickValue, Sum, 0},
        {HealthMaxValue, Sum, core::Game().Settings().Get<float>("PlayerBaseHealth")},
        {ArmorValue, Sum, 0},
        {IncomingDamageFactor, Product, 1},
        {MovementSpeedValue, Product, speed},
        {MovementSpeedFactor, Product, 1},
    };
    // These rows can only add. A type that is in the list above makes AddProperty throw instead of
    // replacing the default.
    for (const PropertyRow& row : more)
        properties.AddProperty(row.type, Make(row));
    return properties;
}
// The actor must already have MovementSpeedValue and NoiseFactor, or the subscript throws.
// CombatantProperties gives only the first by itself, so NoiseFactor has to come with its
// additional rows. Calling this twice adds the factors twice; RemoveModifiers with the same source
// takes them off.
void AddWaysOfMoving(ActorPropertyContainer& properties, const void* source)
{
    using enum ActorPropertyType;
    struct Way { ActorPropertyType type; const char* setting; MovementType movement; };
    for (auto [type, setting, movement] : {
             Way{MovementSpeedValue, "PlayerCrouchingSpeedFactor", MovementType::Crouching},
             Way{MovementSpeedValue, "PlayerAimingSpeedFactor", MovementType::Aiming},
             Way{NoiseFactor, "PlayerNoiseFactor", MovementType::Normal},
             Way{NoiseFactor, "PlayerCrouchingNoiseFactor", MovementType::Crouching},
             Way{NoiseFactor, "PlayerAimingNoiseFactor", MovementType::Aiming}})
        properties[type].AddModifier(std::make_shared<ActorPropertyModifier>(core::Game().Settings().Get<float>(setting), source, PropertyFilterKey::MOVEMENT_TYPE,
            std::vector<PropertyFilterValue>{movement}));
}
void ActorPropertyContainer::AddProperty(ActorPropertyType type, std::unique_ptr<ActorProperty> property)
{
    if (!_properties.try_emplace(type, std::move(property)).second)
        throw std::invalid_argument(Format("the actor has {0} already", type));
}
// Hands out a property that can be changed even from a const container, as only the map is const
// and not what its pointers lead to. Ask HasProperty first where a type may be missing.
ActorProperty& ActorPropertyContainer::operator[](ActorPropertyType type) const
{
    auto found = _properties.find(type);
    return found == _properties.end() ? throw std::out_of_range(Format("the actor has no {0}", type)) : *found->second;
}

}
