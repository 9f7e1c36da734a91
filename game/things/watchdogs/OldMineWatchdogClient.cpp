/*
 * Builds the model of a cart whose container is found by a Guid from the settings, not from the
 * saved data. The first loot is put in only when the permanent repository doesn't know that Guid
 * yet, so a known container isn't filled again. Without an Inventory the model gets its text but
 * no cart.
 */
#include "game/things/watchdogs/OldMineWatchdogClient.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/things/RefillableContainerInteractionController.h"

namespace things {

using namespace interaction;
using core::Game;

COMPONENT(OldMineWatchdogClient, _maxSize, _lootListAlias, _lootListAliasForItemGeneration, _containerTitleKey, _descriptionKey, _descriptionTimerKey, _descriptionTimerStop)

ModelContainer OldMineWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    model->UpdateLocalizationKey(_descriptionKey);
    if (!Game().Inventory)
        return model;
    Guid uuid = Guid::Parse(Game().Settings().Get<std::string>("OldMineUUID"));
    // Asked before the cart's element is made with the same Guid, so that making it can't change
    // the answer.
    bool isKnown = Game().Inventory->PermanentRepository().HasContainer(uuid);
    auto& cart = model->AddElement(std::make_shared<OldMineCartInteractionModelElement>(uuid, _maxSize, _containerTitleKey, _descriptionTimerKey, _descriptionTimerStop,
                                                                                       _lootListAliasForItemGeneration));
    const auto& items = The<player::ItemsDatabase>().Items();
    // Loot whose item isn't in the database is skipped, since at() needs an entry.
    if (!isKnown && !_lootListAlias.empty())
        for (player::Loot loot : Game().LootManager().GetLoot(_lootListAlias))
            if (items.contains(loot.ItemId))
                cart.Container()->InstantiateItem(*items.at(loot.ItemId), loot.Amount, loot.Durability);
    return model;
}

}
