/*
 * Describes the living player and the player's body to the interaction system, each as a container
 * filled with elements. The player's container is built from the live state that PlayerManager
 * holds, so the values passed in are ignored. The body's container depends on the first value, the
 * identity of the things left behind, and takes the player's name from the saved data.
 */
#include "game/actors/watchdogs/MainPlayerWatchdogClient.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PlayerDataDb.h"

namespace actors {

using interaction::ModelContainer;
using save::PlayerDataDb;

COMPONENT(MainPlayerWatchdogClient)
COMPONENT(MainPlayerCorpWatchdogClient)

ModelContainer MainPlayerWatchdogClient::CreateModel(const Value::List*)
{
    using namespace interaction;
    player::PlayerManager& player = The<player::PlayerManager>();
    std::shared_ptr<player::MainPlayerModel> who = player.SharedModel();
    auto model = std::make_shared<InteractionModelContainerBase>();
    model->UpdateLocalizationKey("main.player");
    model->AddElement(std::make_shared<ActorInteractionModelElement<player::MainPlayerModel>>(who));
    // This pointer shares ownership with the player's model but points at its health, so it keeps
    // the whole model alive.
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::shared_ptr<player::HealthAttributive>(who, who->Health())));
    model->AddElement(std::make_shared<CharacterGenderInteractionModelElement>(core::Game().PlayerGender()));
    model->AddElement(std::make_shared<CharacterEquipmentInteractionModelElement>(player.Inventory().Equipment()));
    return model;
}

ModelContainer MainPlayerCorpWatchdogClient::CreateModel(const Value::List* data)
{
    // front() below must not be reached on an empty list, so null and empty both end in an
    // exception.
    if (!data || data->empty())
        throw std::runtime_error("the player's body needs the identity of his things");
    auto model = std::make_shared<interaction::InteractionModelContainerBase>();
    model->AddElement(std::make_shared<interaction::PermanentContainerInteractionModelElement>(Guid::Parse(data->front().ToText()), The<PlayerDataDb>().GetString(save::PP::PLAYER_NAME)));
    return model;
}

}
