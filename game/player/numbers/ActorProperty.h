#pragma once
#include "game/player/numbers/ActorPropertyModifier.h"
#include <map>
#include <unordered_map>

namespace player {

using config::ActorPropertyType;

// A number of an actor that many have a say in: a base value, and what gear, perks and influences make of it.
//     int most = RoundToInt(model.Properties()[ActorPropertyType::HealthMaxValue].GetValue());
class ActorProperty : public Mortal
{
public:
    Event<ActorProperty&> OnModifierListChangedEvent;
    static const PropertyFilterSet EMPTY_FILTER_SET;

    // Asked about nothing, every modifier counts, also those meant for one case only.
    float GetValue(const PropertyFilterSet& filter = EMPTY_FILTER_SET) const;
    // None adds nothing, but whoever listens hears of it.
    void AddModifier(std::shared_ptr<const IActorPropertyModifier> modifier);
    void RemoveModifier(const IActorPropertyModifier& modifier);
    // All that somebody has added.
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

// What an actor has at first: how what many say becomes one number, and what it is when nobody says anything.
enum class PropertyKind { Sum, Product, Most };
struct PropertyRow { ActorPropertyType type; PropertyKind kind; float base; };

// The properties of one actor.
class ActorPropertyContainer
{
public:
    ActorPropertyContainer() = default;
    ActorPropertyContainer(std::initializer_list<PropertyRow> rows);
    // Throws std::invalid_argument when it has that one.
    void AddProperty(ActorPropertyType type, std::unique_ptr<ActorProperty> property);
    bool HasProperty(ActorPropertyType type) const { return _properties.contains(type); }
    // Throws std::out_of_range when it lacks it.
    ActorProperty& operator[](ActorPropertyType type) const;

private:
    std::map<ActorPropertyType, std::unique_ptr<ActorProperty>> _properties;
};

}
