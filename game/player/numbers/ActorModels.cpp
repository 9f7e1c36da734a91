/*
 * Ties the highest health and energy of an actor to his properties. The constructors only
 * subscribe: when the modifiers of such a property change, its new value is rounded and becomes
 * the maximum of the attribute.
 */
#include "game/player/numbers/ActorModels.h"
#include "engine/base/Numbers.h"

namespace player {

ActorModelBase::ActorModelBase(int id, std::string name, ActorAttributeContainer attributes, ActorPropertyContainer properties)
    : attributes(std::move(attributes)), properties(std::move(properties)), id(id), name(std::move(name))
{
    // Reads the member through this, as the parameter of the same name has been moved from. An
    // actor without health or without the property is simply not connected.
    if (HealthAttributive* health = Health(); health && this->properties.HasProperty(ActorPropertyType::HealthMaxValue))
        this->properties[ActorPropertyType::HealthMaxValue].OnModifierListChangedEvent.Add(health, &HealthAttributive::OnMaxHealthValuePropertyChanged);
}

MainPlayerModel::MainPlayerModel(int id, std::string name, ActorAttributeContainer attributes, ActorPropertyContainer properties)
    : ActorModelBase(id, std::move(name), std::move(attributes), std::move(properties))
{
    // Throws std::out_of_range when the property is missing.
    Properties()[ActorPropertyType::EnergyMaxValue].OnModifierListChangedEvent.Add(this, &MainPlayerModel::EnergyMaxValue_OnModifierListChangedEvent);
}
void MainPlayerModel::EnergyMaxValue_OnModifierListChangedEvent(ActorProperty& energyMaxValueProperty)
{
    if (auto* energy = Attributes().GetAttribute<WeakLimitedIntValueAttribute>(ActorAttributeType::Energy))
        energy->SetMaxValue(RoundToInt(energyMaxValueProperty.GetValue()));
}

}
