#pragma once
#include "game/player/numbers/ActorPropertyModifier.h"
#include <map>
#include <unordered_map>

namespace player {

using config::ActorPropertyType;

// A number of an actor that has a base value, and modifiers by gear, perks and influences.
//     int most = RoundToInt(model.Properties()[ActorPropertyType::HealthMaxValue].GetValue());
class ActorProperty : public Mortal
{
public:
    Event<ActorProperty&> OnModifierListChangedEvent;
    static const PropertyFilterSet EMPTY_FILTER_SET;

    // With an empty filter all modifiers count, also those for one case only.
    float GetValue(const PropertyFilterSet& filter = EMPTY_FILTER_SET) const;
    // An empty modifier changes nothing, but the event is raised all the same.
    void AddModifier(std::shared_ptr<const IActorPropertyModifier> modifier);
    // Stands ready: nothing in the game uses it yet.
    void RemoveModifier(const IActorPropertyModifier& modifier);
    // Removes all modifiers that have this source.
    void RemoveModifiers(const void* source);

protected:
    explicit ActorProperty(float baseValue);
    virtual float Aggregate(float a, float b) const = 0;

private:
    void Changed();
    std::vector<std::shared_ptr<const IActorPropertyModifier>> _modifiers;    // the first is the base value
    mutable std::unordered_map<PropertyFilterSet, float> _cache;              // until the modifiers change
};

class ActorPropertySum : public ActorProperty
{
public:
    explicit ActorPropertySum(float baseValue) : ActorProperty(baseValue) {}
private:
    float Aggregate(float a, float b) const override { return a + b; }
};
class ActorPropertyProduct : public ActorProperty
{
public:
    explicit ActorPropertyProduct(float baseValue) : ActorProperty(baseValue) {}
private:
    float Aggregate(float a, float b) const override { return a * b; }
};
// Stands ready: nothing in the game uses it yet.
class ActorPropertyMin : public ActorProperty
{
public:
    explicit ActorPropertyMin(float baseValue) : ActorProperty(baseValue) {}
private:
    float Aggregate(float a, float b) const override { return a < b ? a : b; }
};
class ActorPropertyMax : public ActorProperty
{
public:
    explicit ActorPropertyMax(float baseValue) : ActorProperty(baseValue) {}
private:
    float Aggregate(float a, float b) const override { return a > b ? a : b; }
};

// How an actor's property is made: the way in which its modifiers are combined, and the base value.
enum class PropertyKind { Sum, Product, Most };
struct PropertyRow { ActorPropertyType type; PropertyKind kind; float base; };

// The properties of one actor.
class ActorPropertyContainer
{
public:
    ActorPropertyContainer() = default;
    ActorPropertyContainer(std::initializer_list<PropertyRow> rows);
    // Throws std::invalid_argument when it has that property already.
    void AddProperty(ActorPropertyType type, std::unique_ptr<ActorProperty> property);
    bool HasProperty(ActorPropertyType type) const { return _properties.contains(type); }
    // Throws std::out_of_range when it lacks that property.
    ActorProperty& operator[](ActorPropertyType type) const;

private:
    std::map<ActorPropertyType, std::unique_ptr<ActorProperty>> _properties;
};

}
