/*
 * Builds the interaction model of the main player from the running game. The player manager
 * supplies the person, his health and his equipment, and the current game his gender. The data
 * handed to CreateModel is ignored, so the model is the same with or without it.
 */
#include "game/save/watchdogs/MainPlayerWatchdogClient.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"

namespace save {

COMPONENT(MainPlayerWatchdogClient)

ModelContainer MainPlayerWatchdogClient::CreateModel(const Value::List*)
{
    using namespace interaction;
    player::PlayerManager& player = The<player::PlayerManager>();
    std::shared_ptr<player::MainPlayerModel> who = player.SharedModel();
    auto model = std::make_shared<InteractionModelContainerBase>();
    model->UpdateLocalizationKey("main.player");
    model->AddElement(std::make_shared<ActorInteractionModelElement<player::MainPlayerModel>>(who));
    // The pointer to the health shares ownership with `who`, so the whole player model stays alive
    // as long as this element holds its health.
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::shared_ptr<player::HealthAttributive>(who, who->Health())));
    model->AddElement(std::make_shared<CharacterGenderInteractionModelElement>(core::Game().PlayerGender()));
    model->AddElement(std::make_shared<CharacterEquipmentInteractionModelElement>(player.Inventory().Equipment()));
    return model;
}

}
