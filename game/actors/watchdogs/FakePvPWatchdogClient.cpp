/*
 * Builds the model of an actor that is played by a Ghost. The ghost comes as an object in the
 * second value of the data, and creation fails without it. MakeActor takes speed and health from
 * the player's settings instead of the creature data, and CreateModel then adds the ghost's name,
 * gender and equipment.
 */
#include "game/actors/watchdogs/FakePvPWatchdogClient.h"
#include "game/actors/ActorController.h"
#include "game/actors/ghosts/FakePvPModel.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/CombatantProperties.h"

namespace actors {

using namespace interaction;

COMPONENT(FakePvPWatchdogClient)

static std::shared_ptr<FakePvPModel> MakeActor(const Ghost& ghost)
{
    using namespace player;
    using enum ActorPropertyType;
    using enum PropertyKind;
    const core::Settings& settings = core::Game().Settings();
    // The factors are products and start at 1, which changes nothing by itself.
    ActorPropertyContainer properties = CombatantProperties(settings.Get<float>("PlayerMaxSpeed"), {
        {StealthDamageFactor, Product, 1},
        {NoiseFactor, Product, 1},
        {ItemLostDurabilityChance, Product, 1},
        {ItemLostDurabilityFactor, Product, 1},
    });
    // Being static, it has the same address in each call, and the address stays valid after the
    // return.
    static const char FakePvPInit[] = "FakePvPInit"; // the source of these modifiers: only its address counts
    AddWaysOfMoving(properties, FakePvPInit);
    ActorAttributeContainer attributes;
    attributes.AddAttribute(ActorAttributeType::Health, std::make_shared<HealthAttributive>(settings.Get<int>("PlayerBaseHealth")));
    // The ghost must already be owned by a shared pointer, or shared_from_this throws.
    return std::make_shared<FakePvPModel>(ActorController::ACTOR_FAKE_PVP_ID, ghost.shared_from_this(), std::move(attributes), std::move(properties));
}

ModelContainer FakePvPWatchdogClient::CreateModel(const Value::List* data)
{
    // The size is checked first, so short data end in the error below and not in one from at().
    auto ghost = data && data->size() > 1 ? data->at(1).As<Ref<Ghost>>() : std::nullopt;
    if (!ghost)
        throw std::runtime_error(Object().Path() + " has to be somebody");
    std::shared_ptr<FakePvPModel> actor = MakeActor(**ghost);
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    model->UpdateLocalizationKey((*ghost)->Name);
    model->AddElement(std::make_shared<ActorInteractionModelElement<FakePvPModel>>(actor));
    // Shares ownership of the whole actor while pointing at its health, so the health lives as
    // long as this element does.
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::shared_ptr<player::HealthAttributive>(actor, actor->Health())));
    model->AddElement(std::make_shared<CharacterGenderInteractionModelElement>((*ghost)->GetGender()));
    model->AddElement(std::make_shared<CharacterEquipmentInteractionModelElement>((*ghost)->Name, (*ghost)->Equip.Container(), actor->Properties()));
    return model;
}

}
