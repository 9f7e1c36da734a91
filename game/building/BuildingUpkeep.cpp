/*
 * Works out what pieces cost and give back, and exchanges or removes those that stand in the
 * house. An exchange keeps one order: note the pose, take the old piece off its map, release it,
 * make the new one at that pose, place it and call OnBuild. Whether the new piece can be made is
 * tested before the old one is touched, so a refusal leaves the house as it was. A selected piece
 * is deselected before its release, so that the selection doesn't go on pointing to it.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "game/building/BuildingManager.h"
#include "game/building/Furniture.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/pools/PopFrom.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/ui/toasts/NotificationHelper.h"

// BuildingManager: what pieces cost, and how they are improved, taken down and replaced.
namespace building {

using player::BlueprintAsset;
using player::BuildBlueprintAsset;
using player::BuildingAsset;
using player::Ingredient;
using player::ItemsDatabase;
using Cell = world::Cell;

// Lets callers pass a building to TestID without looking for its prefab first.
static core::StringPoolIdentifier KeyOf(const BuildingAsset& asset) { return core::StringPoolIdentifier(asset.Prefab() ? asset.Prefab()->Name() : ""); }

// ---------------------------------------------------------------- costs
bool BuildingManager::ContainsResources(const BlueprintAsset& blueprint) const
{
    return player::MissingAtHand(blueprint.GetIngredients()).empty();
}
bool BuildingManager::IsMachineLimit(const BuildBlueprintAsset& blueprint) const
{
    const config::BaseConstructModel& model = *blueprint.GetBuilding().GetModel();
    // A maxCount of 0 or less means no limit. With a maxCount of 2, two standing pieces already
    // reach it.
    return model.maxCount > 0 && GetFurnitureCount(model.constructionType) >= model.maxCount;
}
int BuildingManager::GetFurnitureCount(config::ConstructionTypes type) const
{
    // Counts cells, not pieces: one that is entered under several cells, as the lift is, counts
    // once for each of them.
    const int standing = int(std::ranges::count_if(_furnitureMap, [type](const auto& entry) { return entry.second->ConstructionType() == type; }));
    return standing + (_mode == EditMode::Move && _currentSelection->ConstructionType() == type); // one that is being moved is there, too
}
// Rounds each part down: with a factor of 0.5, 5 become 2 and 1 becomes 0. Parts of 0 stay in the
// list until GetSafeResources drops them.
std::vector<Ingredient> BuildingManager::GetReceiptResources(const BlueprintAsset& blueprint, float returnFactor)
{
    std::vector<Ingredient> parts = blueprint.GetIngredients();
    for (Ingredient& part : parts)
        part.Count = FloorToInt(returnFactor * float(part.Count));
    return parts;
}

// Applies the player's own factor to counts that are already rounded, this time to the nearest
// number. With a factor of 0.6, 2 give 1.2 and so 1.
std::vector<Ingredient> BuildingManager::GetSafeResources(std::vector<Ingredient> parts)
{
    const float safe = The<player::PlayerManager>().Properties()[player::ActorPropertyType::DestroyBuildingResourceSafeFactor].GetValue();
    for (Ingredient& part : parts)
        part.Count = RoundToInt(safe * float(part.Count));
    // Otherwise ReturnResources would make items with a count of 0 and announce them.
    std::erase_if(parts, [](const Ingredient& part) { return part.Count == 0; });
    return parts;
}

// ---------------------------------------------------------------- improving
// A wall can only be improved while a floor beside it has a higher tier.
bool BuildingManager::CanUpgradeSelected() const
{
    if (!_currentSelection)
        return false;
    const ItemsDatabase& items = The<ItemsDatabase>();
    if (!items.GetBlueprintNextTier(items.GetReceipt(*_currentSelection->Asset)))
        return false;
    const BuildPlaceTypes type = _currentSelection->Asset->Type();
    // The rule about floors doesn't hold for broken walls; a next tier is enough for them.
    if (!IsWall(type) || type == BuildPlaceTypes::BrokenWall)
        return true;
    const WallLocation wall = Position2WallLocation(_currentSelection.Object().LocalPosition());
    // A wall of tier 1 between floors of tiers 1 and 2 passes, between two floors of tier 1 it
    // doesn't. The lift counts as a floor but gets no Asset from MakeUnsaved, so it can't raise a
    // wall.
    return std::ranges::any_of(std::array{wall.fl1, wall.fl2}, [&](Cell cell) {
        auto floor = _floorMap.find(cell);
        return floor != _floorMap.end() && floor->second->Asset && floor->second->Asset->Tier() > _currentSelection->Asset->Tier();
    });
}
// Neither applies the floor rule of CanUpgradeSelected nor takes the material; it just makes sure
// that there is a next tier which the pool can build.
void BuildingManager::UpgradeSelected()
{
    ItemsDatabase& items = The<ItemsDatabase>();
    const BuildBlueprintAsset* next = _currentSelection ? items.GetBlueprintNextTier(items.GetReceipt(*_currentSelection->Asset)) : nullptr;
    if (!next || !Pool()->TestID(KeyOf(next->GetBuilding())))
        return;
    UpdateCurrentSelection();
    // Keeps hold of the piece, since Select(nullptr) below clears the selection while the piece is
    // still to be released.
    Ref<BrickBase> old = _currentSelection;
    auto* furniture = dynamic_cast<BrickFurniture*>(old.Get());
    // Has to be taken before the release; Make passes it on to the successor.
    Value::List belongings = furniture ? furniture->HandOver() : Value::List();
    const Pose pose = PoseOf(*old);
    // With false, OnDelete isn't called, as the piece lives on in its successor. The entry must be
    // gone before Place, or PlaceWall would take the old wall for a former one and release it a
    // second time.
    RemoveBrickData(*old, false);
    Select(nullptr);
    old->Release();

    Ref<BrickBase> brick = Make(next->GetBuilding(), pose, std::move(belongings));
    Place(*brick);
    if (IsWall(brick->Asset->Type()))
        CreateParticleEffect(_upgradeParticleId, *brick);
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::Build, {.Id = brick->Asset->ID()});
    brick->OnBuild();
    SetCurrentSelection(brick);
}

// ---------------------------------------------------------------- taking down
// A floor can't be taken down while furniture stands on it, or a wall that has no other floor beside it.
bool BuildingManager::CanDestroySelected() const
{
    if (!_currentSelection)
        return false;
    if (_currentSelection->Asset->Type() != BuildPlaceTypes::Floor)
        return _currentSelection->CanBeRemoved();
    const Cell cell = LocalPosition2Cell(_currentSelection.Object().LocalPosition());
    // For a floor at {2, 0}, a wall towards {3, 0} is no hindrance if there is a floor at {3, 0}
    // to hold it. The cells of the lift count as floors here.
    return !_furnitureMap.contains(cell) && std::ranges::all_of(WallLocation::GenerateWallLocation(cell), [&](const WallLocation& wall) {
        Cell behind;
        return !_wallMap.contains(wall) || (wall.TryGetSecondCell(cell, behind) && _floorMap.contains(behind));
    });
}
float BuildingManager::ReturnFactor() { return The<config::RemoteConfig>().Build.Get()->ReturnResourcesMultiplier; }
// Gives the player that share of the material. False, and he gets nothing, when he has no room for it.
static bool ReturnResources(const BrickBase& brick, float returnFactor)
{
    const BuildBlueprintAsset* blueprint = The<ItemsDatabase>().GetReceipt(*brick.Asset);
    // True without giving anything, because the result tells DestroySelected whether it may go on.
    if (!blueprint || brick.Asset->Type() == config::BuildPlaceTypes::BrokenWall)
        return true;
    const std::vector<Ingredient> parts = BuildingManager::GetSafeResources(BuildingManager::GetReceiptResources(*blueprint, returnFactor));
    player::Inventory& things = *core::Game().Inventory;
    // Asks for all parts together before the first is handed out, so the player gets either
    // everything or nothing.
    if (!things.IsSpaceContains(parts, false))
    {
        ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
        return false;
    }
    for (const Ingredient& part : parts)
    {
        things.InstantiateItem(*part.Item, part.Count, 1, false);
        ui::NotificationHelper::PushItemUI("notify.ui.item", part.Count, part.Item->GetLocalizedName());
    }
    return true;
}
bool BuildingManager::DestroySelected(float returnFactor)
{
    Ref<BrickBase> brick = _currentSelection;
    // ReturnResources must stay last, because it hands out the material: a piece that can't be
    // removed must not pay. The rule of CanDestroySelected about floors isn't tested here.
    if (!brick || !brick->CanBeRemoved() || !ReturnResources(*brick, returnFactor))
        return false;
    Select(nullptr);
    _movableCurrentSelectionStart.reset();
    Destroy(*brick);
    return true;
}
void BuildingManager::Destroy(BrickBase& brick)
{
    // The effect reads the piece's position, so it comes before the release.
    if (IsWall(brick.Asset->Type()))
        CreateParticleEffect(_destroyParticleId, brick);
    RemoveBrickData(brick, true);
    brick.Release();
}

// ---------------------------------------------------------------- replacing
// Replaces the piece by the building whose template has that name. False, and nothing happens, when there is none.
bool BuildingManager::Replace(BrickBase& oldBrick, const std::string& name)
{
    const auto& buildings = The<ItemsDatabase>().Buildings();
    // The map is keyed by ID, so a name needs a search through the entries; the first match
    // counts.
    auto found = std::ranges::find_if(buildings, [&](const auto& entry) { return entry.second->Prefab() && entry.second->Prefab()->Name() == name; });
    if (found == buildings.end() || !Pool()->TestID(KeyOf(*found->second)))
        return false;
    // Must be read before the release, after which the pool may use the piece elsewhere.
    const Pose pose = PoseOf(oldBrick);
    // With true, the old piece's data is deleted, and unlike in UpgradeSelected no belongings pass
    // to the new one.
    RemoveBrickData(oldBrick, true);
    oldBrick.Release();
    Ref<BrickBase> brick = Make(*found->second, pose);
    Place(*brick);
    brick->OnBuild();
    CreateParticleEffect(_destroyParticleId, *brick);
    return true;
}
void BuildingManager::MakeWallBroken(BrickBase& oldBrick)
{
    // Without a ruin, or when no building has its name, the wall vanishes altogether. Replace
    // leaves the piece untouched when it returns false, so Destroy can still work on it.
    if (!oldBrick.RuinPrefab() || !Replace(oldBrick, oldBrick.RuinPrefab().Object().Name()))
        Destroy(oldBrick);
}
void BuildingManager::ReplacePrefab(BrickBase& oldBrick, const std::string& name)
{
    // Looks for the piece itself, not its place. Floors, walls and furniture that isn't in the map
    // at the moment are passed over silently.
    if (std::ranges::any_of(_furnitureMap, [&](const auto& entry) { return entry.second.Get() == &oldBrick; }))
        Replace(oldBrick, name);
}
void BuildingManager::CreateParticleEffect(const std::string& id, const BrickBase& at) const
{
    core::PopFrom<core::EffectsPool>(id, at.Object().Position(), at.Object().Rotation());
}

}
