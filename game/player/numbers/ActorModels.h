#pragma once
#include "game/player/numbers/ActorAttributes.h"
#include "game/player/numbers/ActorProperty.h"

namespace player {

struct IActorAttributesProvider
{
    virtual ~IActorAttributesProvider() = default;
    virtual ActorAttributeContainer& Attributes() = 0;
};
struct IActorPropertiesProvider
{
    virtual ~IActorPropertiesProvider() = default;
    virtual ActorPropertyContainer& Properties() = 0;
};

// The numbers of an actor, which don't depend on his body. His highest health follows the property HealthMaxValue, from that one's next change on.
class ActorModelBase : public Mortal, public IActorAttributesProvider, public IActorPropertiesProvider
{
public:
    ActorModelBase(int id, std::string name, ActorAttributeContainer attributes, ActorPropertyContainer properties);

    int ID() const { return id; }
    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    ActorAttributeContainer& Attributes() override { return attributes; }
    ActorPropertyContainer& Properties() override { return properties; }
    // Empty for actors that can't be hurt.
    HealthAttributive* Health() const { return attributes.GetAttribute<HealthAttributive>(ActorAttributeType::Health); }

private:
    ActorAttributeContainer attributes;
    ActorPropertyContainer properties;
    int id;
    std::string name;
};

class EnemyModelBase : public ActorModelBase
{
public:
    using ActorModelBase::ActorModelBase;
    bool IsPlayerSeen = false;
};

// The most energy follows the property EnergyMaxValue, which the player must have.
class MainPlayerModel : public ActorModelBase
{
public:
    MainPlayerModel(int id, std::string name, ActorAttributeContainer attributes, ActorPropertyContainer properties);

private:
    void EnergyMaxValue_OnModifierListChangedEvent(ActorProperty& energyMaxValueProperty);
};

}
