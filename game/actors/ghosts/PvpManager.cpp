/*
 * Puts together a new raider for a place: the place draws a kind, the kind is copied, and the copy
 * gets a name, a sex and equipment suited to the player's level. The providers are built once from
 * the settings and only read afterwards.
 */
#include "game/actors/ghosts/PvpManager.h"
#include "engine/base/Random.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"

namespace actors {

PvpManager::PvpManager() : PvpManager(*The<config::RemoteConfig>().Pvp.Get()) {}
// GhostsProvider takes LootProvider, which must therefore stay declared before it in the class;
// that order decides, not this list.
PvpManager::PvpManager(const config::PvpModel& model) : LootProvider(model), LocationsProvider(model), GhostsProvider(model, LootProvider), NamesProvider(model) {}

std::shared_ptr<Ghost> PvpManager::GenerateGhost(core::StageIDs stageId) const
{
    const Location* location = GetLocation(stageId);
    std::optional<int> id = location ? location->GenerateMob() : std::nullopt;
    const Ghost* kind = id ? GetGhost(*id) : nullptr;
    if (!kind)
        return nullptr;
    // Works on a copy, because the kind belongs to the provider and serves for further raiders.
    auto ghost = std::make_shared<Ghost>(*kind);
    std::string name = NamesProvider.GenerateName();
    bool isMale = SharedRandom().Value() <= NamesProvider.maleChance;
    ghost->Prepare(GetPlayerILvl(), name, isMale, LootProvider);
    return ghost;
}

int PvpManager::GetPlayerILvl()
{
    using enum player::EquipmentSlot;
    std::vector<player::ContainerModel*> containers;
    for (player::ContainerModel* container : core::Game().Inventory->GetContainers())
        if (container)
            containers.push_back(container);
    int level = 0;
    // Adds up the best level for each slot: 4, 6, 0, 3 and 8 give 21.
    for (player::EquipmentSlot slot : {Head, Body, Legs, Feet, Weapon})
        level += FindMaxSlot(containers, slot);
    return level;
}
int PvpManager::FindMaxSlot(std::span<player::ContainerModel* const> containers, player::EquipmentSlot slot)
{
    int highest = 0;
    // Things that are carried but not worn count too, and a slot without any item gives 0.
    for (player::ContainerModel* container : containers)
        for (const player::ItemPtr& item : container->GetItems())
            if (auto* asset = dynamic_cast<const player::EquipableItemAsset*>(&item->ItemAsset()); asset && asset->EquipmentSlot() == slot)
                highest = std::max(highest, asset->GetLevel());
    return highest;
}

}
