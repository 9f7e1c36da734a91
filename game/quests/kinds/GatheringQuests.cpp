/*
 * Runs the gathering tasks, which watch for triggers from the player's work and complete their
 * Model when one fits. The resource tasks also track a target through the base class, using
 * _aliases and TestPlayerTarget to choose it. Tool and item inspectors tell two of the tasks that
 * the player's things have changed, and they then search for a target again, complete or
 * deactivate. Each such subscription has to be removed by the method that mirrors the one that
 * added it.
 */
#include "game/quests/kinds/GatheringQuests.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/AutoWorkStageComponent.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inspectors/ItemsInspector.h"
#include "game/player/inspectors/Search.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/QuestsManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Here.h"

namespace windows { class GameWindowController; }

namespace quests {

using core::Game;

COMPONENT(GeatherResourceQBehaviour, _resourceItemIds)
COMPONENT(ResourceDeadQBehaviour)
COMPONENT(GeatherUsingToolTotalQBehaviour)
COMPONENT(GeatherResourceUntilCountQBehaviour, _neededResources)
COMPONENT(AutoHarvestQBehaviour, tagBtnMine, offsetBtnMine, rotationBtnMine)

static bool Contains(const std::vector<core::IPoolIdentifier>& ids, const core::IPoolIdentifier& id) { return std::ranges::find(ids, id) != ids.end(); }

// Needs both a wanted item and a source listed in _aliases, so the same item from another kind of
// object doesn't complete the task.
void GeatherResourceQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::GeatherResource && IsWanted(args.Id) && Contains(_aliases, args.PoolId))
        Model->SetCompleted(false);
}
// Only the first id decides the name, the required tool and whether the task is possible; the
// other ids count just in IsWanted. The list must hold at least one id, as front() has no meaning
// on an empty vector.
const player::ItemAsset& GeatherResourceQBehaviour::Wanted() const { return The<player::ItemsDatabase>().ItemOf(_resourceItemIds.front()); }
std::string GeatherResourceQBehaviour::Subject() const { return FromLevel() > 0 ? Wanted().GetLocalizedName() : ""; }
std::vector<player::Ingredient> GeatherResourceQBehaviour::Needs() const
{
    // A null tool means that nothing has to be fetched, which gives an empty list. TestConditions
    // relies on that.
    const player::ToolItemAsset* tool = player::MissingToolFor(Wanted());
    return tool ? std::vector{player::Ingredient{tool, 1}} : std::vector<player::Ingredient>();
}
bool GeatherResourceQBehaviour::TestConditions() { return IsReached() && Needs().empty(); }
bool GeatherResourceQBehaviour::TestPlayerTarget(actors::ITarget& target) const
{
    // A target that is no work target needs no tool, so the base class alone decides about it.
    auto* work = dynamic_cast<actors::IWorkTarget*>(&target);
    return TrackPlayerTargetQBehaviour::TestPlayerTarget(target) && (!work || actors::HasToolFor(*work));
}
// Unlike the base class this doesn't compare the source with _aliases; the item id is enough.
void ResourceDeadQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::ResourceDead && IsWanted(args.Id))
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- GeatherUsingToolTotalQBehaviour

static player::IToolInspector& Tools() { return The<player::PlayerManager>().Inventory().ToolsInspector(); }

// Replaces the inherited test completely: any usable tool will do, and neither IsReached nor Needs
// is asked.
bool GeatherUsingToolTotalQBehaviour::TestConditions() { return Tools().HasCompatableItem(player::IsUsable); }
bool GeatherUsingToolTotalQBehaviour::TestStageManager()
{
    Ref<world::StageManager> stage = Game().StageManager;
    return stage && stage->StageType() != world::StageType::Night && ResourceDeadQBehaviour::TestStageManager();
}
// OnToolsChanged is attached after the base class has begun. End must detach the same pair of
// object and method, or the inspector would go on calling a task that has ended.
void GeatherUsingToolTotalQBehaviour::Begin()
{
    ResourceDeadQBehaviour::Begin();
    Tools().ContentChangedEvent.Add(this, &GeatherUsingToolTotalQBehaviour::OnToolsChanged);
}
void GeatherUsingToolTotalQBehaviour::End()
{
    ResourceDeadQBehaviour::End();
    Tools().ContentChangedEvent.Remove(this, &GeatherUsingToolTotalQBehaviour::OnToolsChanged);
}
void GeatherUsingToolTotalQBehaviour::OnToolsChanged()
{
    // The choice of target depends on the tools carried, so a change of tools calls for a new
    // search. Without a usable tool the task is deactivated, not completed.
    if (TestConditions())
        FindTrackTransform();
    else
        Model->Deactivate();
}

// ---------------------------------------------------------------- GeatherResourceUntilCountQBehaviour

GeatherResourceUntilCountQBehaviour::GeatherResourceUntilCountQBehaviour() = default;
GeatherResourceUntilCountQBehaviour::~GeatherResourceUntilCountQBehaviour() = default;

player::ItemsInspector& GeatherResourceUntilCountQBehaviour::Inspector()
{
    // Made on first use and then kept, since the subscription hangs on this one object. The filter
    // reads _neededResources at each call and so sees the list as Created left it.
    if (!_itemsInspector)
        _itemsInspector = std::make_unique<player::ItemsInspector>([this](const player::InventoryItem& item) {
            return std::ranges::find(_neededResources, item.ItemAsset().GetId(), &ResourceCountPair::ItemId) != _neededResources.end();
        }, The<player::PlayerManager>().Inventory().PermanentRepository(), std::vector{player::ContainerType::PlayerProperty});
    return *_itemsInspector;
}
void GeatherResourceUntilCountQBehaviour::Created()
{
    TrackPlayerTargetQBehaviour::Created();
    // Drops items that the database doesn't know. If none remain, IsPossible returns false.
    std::erase_if(_neededResources, [](const ResourceCountPair& each) { return !The<player::ItemsDatabase>().Items().contains(each.ItemId); });
}
void GeatherResourceUntilCountQBehaviour::Enabled()
{
    if (Model)
        Inspector().ContentChangedEvent.Add(this, &GeatherResourceUntilCountQBehaviour::OnItemsChanged);
}
void GeatherResourceUntilCountQBehaviour::Disabled()
{
    // Uses the field and not Inspector(), which would make an inspector merely to unsubscribe from
    // it.
    if (_itemsInspector)
        _itemsInspector->ContentChangedEvent.Remove(this, &GeatherResourceUntilCountQBehaviour::OnItemsChanged);
}

void GeatherResourceUntilCountQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type != QuestTriggerType::GeatherResource)
        return;
    // The item must be needed and the source must be listed under a needed entry. Only then is the
    // flag set that lets MissingNodes count what the player has.
    bool isNeeded = std::ranges::find(_neededResources, args.Id, &ResourceCountPair::ItemId) != _neededResources.end();
    for (const ResourceCountPair& needed : _neededResources)
        if (isNeeded && Contains(IdsOf(needed.EnviropmentObjectAliases), args.PoolId))
            _isResourceGathered = true;
    // The flag is recorded even while the task is inactive, but only an active task may search and
    // thereby complete.
    if (Model->IsActive)
        FindTrackTransform();
}
// Lists the sources still worth visiting. Until something has been gathered, each entry counts as
// missing, even if the player already has enough. Afterwards, with 10 needed, 4 in stock keeps the
// entry's sources in the list and 10 removes them.
std::vector<core::IPoolIdentifier> GeatherResourceUntilCountQBehaviour::MissingNodes()
{
    std::vector<core::IPoolIdentifier> nodes;
    for (const ResourceCountPair& needed : _neededResources)
    {
        int count = 0;
        if (_isResourceGathered)
            for (const player::ItemPtr& item : Inspector().GetAllItems([&](const player::InventoryItem& each) { return each.ItemAsset().GetId() == needed.ItemId; }))
                count += item->Amount();
        if (!_isResourceGathered || count < needed.Count)
            for (const core::IPoolIdentifier& id : IdsOf(needed.EnviropmentObjectAliases))
                nodes.push_back(id);
    }
    return nodes;
}
// Between two places there is no player, and so nothing to gather. That must not complete the task.
void GeatherResourceUntilCountQBehaviour::FindTrackTransform()
{
    if (!actors::PlayerController::Current())
        return ClearTransform();
    // Has to be set before the base class searches. An empty list skips that search, and the task
    // completes below.
    _aliases = MissingNodes();
    if (!_aliases.empty())
        TrackPlayerTargetQBehaviour::FindTrackTransform();
    // Completes when each amount is reached, or when the search found no target to track.
    if (_aliases.empty() || !TrackingTransform())
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- AutoHarvestQBehaviour

bool AutoHarvestQBehaviour::TestStageManager() { return world::IsIn(world::StageType::Forest); }
bool AutoHarvestQBehaviour::TestConditions() { return bool(world::StageComponentHere<actors::AutoWorkStageComponent>()); }
void AutoHarvestQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs&)
{
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    // Switching the mode on doesn't complete the task by itself; the first gathering trigger in
    // the forest with the mode on does. The player is tested first because there may be none.
    if (type == QuestTriggerType::GeatherResource && TestStageManager() && player && player->AutoWorkMode())
        Model->SetCompleted(false);
}
void AutoHarvestQBehaviour::Begin()
{
    _arrow.Clear();
    QuestBehaviour::Begin();
}
void AutoHarvestQBehaviour::End()
{
    _arrow.Clear();
    QuestBehaviour::End();
}
void AutoHarvestQBehaviour::LateUpdate()
{
    // The arrow is drawn only while the game window is active.
    if (ui::WindowsManager::IsActive<windows::GameWindowController>())
        _arrow.Draw(Manager(), tagBtnMine, {offsetBtnMine, rotationBtnMine});
}

}
