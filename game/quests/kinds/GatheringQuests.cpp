#include "game/quests/kinds/GatheringQuests.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inspectors/ItemsInspector.h"
#include "game/player/inspectors/Search.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/marks/QuestTip.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/AutoWorkStageComponent.h"
#include "game/world/GeneralStageManager.h"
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

void GeatherResourceQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::GeatherResource && IsWanted(args.Id) && Contains(_aliases, args.PoolId))
        Model->SetCompleted(false);
}
bool GeatherResourceQBehaviour::TestConditions()
{
    const bool hasSome = std::ranges::any_of(_resourceItemIds, [](int id) { return player::CountOwned(id) > 0; });
    if (hasSome)
        Model->SetCompleted(false);
    return !hasSome && IsDue();
}
TipWords GeatherResourceQBehaviour::Words() const
{
    TipWords words = TrackPlayerTargetQBehaviour::Words();
    const player::ItemAsset& wanted = *The<player::ItemsDatabase>().Items().at(_resourceItemIds.front());
    const Advice tool = Object().ActiveSelf() ? Advice() : ToolFor(wanted);
    if (tool.Line.empty())
    {
        if (Object().ActiveSelf() && IsOneEnough())      // whoever is left to gather goes there first
            words.Missing = {{&wanted, 1}};
        return words;
    }
    words = {"quest.with", tool.Line, ui::Localization::Get(words.Key), tool.IsReady, tool.Place, {}, tool.IsNow, tool.Bench};
    if (!tool.IsReady)                                   // else it would come out of a box before any weapon, and into the hand
        words.Missing = {{player::WeakestToolFor(wanted), 1}};
    return words;
}
bool GeatherResourceQBehaviour::TestPlayerTarget(actors::ITarget& target) const
{
    auto* work = dynamic_cast<actors::IWorkTarget*>(&target);
    return TrackPlayerTargetQBehaviour::TestPlayerTarget(target) && (!work || HasToolFor(*work));
}
void ResourceDeadQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type != QuestTriggerType::ResourceDead || !IsWanted(args.Id))
        return;
    if (!Model->IsActive && Manager().Tip().Speaker.Get() == this) // it was the last one here
        Reward();
    Model->SetCompleted(false);
}

// ---------------------------------------------------------------- with a tool

static player::IToolInspector& Tools() { return The<player::PlayerManager>().Inventory().ToolsInspector(); }

bool GeatherUsingToolTotalQBehaviour::TestConditions() { return Tools().HasCompatableItem(player::IsUsable); }
bool GeatherUsingToolTotalQBehaviour::TestStageManager()
{
    Ref<world::StageManager> stage = Game().StageManager;
    return stage && stage->StageType() != world::StageType::Night && ResourceDeadQBehaviour::TestStageManager();
}
bool GeatherUsingToolTotalQBehaviour::TestPlayerTarget(actors::ITarget& target) const
{
    auto* work = dynamic_cast<actors::IWorkTarget*>(&target);
    return work && ResourceDeadQBehaviour::TestPlayerTarget(target) && Tools().HasCompatableTool(work->ToolType(), 0);
}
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
    if (TestConditions())
        FindTrackTransform();
    else
        Model->Deactivate();
}

// ---------------------------------------------------------------- until there are enough

GeatherResourceUntilCountQBehaviour::GeatherResourceUntilCountQBehaviour() = default;
GeatherResourceUntilCountQBehaviour::~GeatherResourceUntilCountQBehaviour() = default;

player::ItemsInspector& GeatherResourceUntilCountQBehaviour::Inspector()
{
    if (!_itemsInspector)
        _itemsInspector = std::make_unique<player::ItemsInspector>([this](const player::InventoryItem& item) {
            return std::ranges::find(_neededResources, item.ItemAsset().GetId(), &ResourceCountPair::ItemId) != _neededResources.end();
        }, The<player::PlayerManager>().Inventory().PermanentRepository(), std::vector{player::ContainerType::PlayerProperty});
    return *_itemsInspector;
}
void GeatherResourceUntilCountQBehaviour::Enabled()
{
    if (Model)
        Inspector().ContentChangedEvent.Add(this, &GeatherResourceUntilCountQBehaviour::OnItemsChanged);
}
void GeatherResourceUntilCountQBehaviour::Disabled()
{
    if (_itemsInspector)
        _itemsInspector->ContentChangedEvent.Remove(this, &GeatherResourceUntilCountQBehaviour::OnItemsChanged);
}

void GeatherResourceUntilCountQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type != QuestTriggerType::GeatherResource)
        return;
    bool isNeeded = std::ranges::find(_neededResources, args.Id, &ResourceCountPair::ItemId) != _neededResources.end();
    for (const ResourceCountPair& needed : _neededResources)
        if (isNeeded && Contains(IdsOf(needed.EnviropmentObjectAliases), args.PoolId))
            _isResourceGathered = true;
    if (Model->IsActive)
        FindTrackTransform();
}
int GeatherResourceUntilCountQBehaviour::CountLeft(const ResourceCountPair& needed) const
{
    return _isResourceGathered ? std::max(needed.Count - player::CountCarried(needed.ItemId), 0) : needed.Count;
}
std::vector<core::IPoolIdentifier> GeatherResourceUntilCountQBehaviour::MissingNodes() const
{
    std::vector<core::IPoolIdentifier> nodes;
    for (const ResourceCountPair& needed : _neededResources)
        if (CountLeft(needed) > 0)
            std::ranges::move(IdsOf(needed.EnviropmentObjectAliases), std::back_inserter(nodes));
    return nodes;
}
TipWords GeatherResourceUntilCountQBehaviour::Words() const
{
    TipWords words = TrackPlayerTargetQBehaviour::Words();
    if (Object().ActiveSelf())
        for (const ResourceCountPair& needed : _neededResources)
            if (const int left = CountLeft(needed); left > 0)
                words.Missing.push_back({The<player::ItemsDatabase>().Items().at(needed.ItemId), left});
    words.Changing = ui::SpellList(SpellEach(words.Missing));
    return words;
}
// Between places there is nobody who could gather, and nothing is done.
void GeatherResourceUntilCountQBehaviour::FindTrackTransform()
{
    if (!actors::PlayerController::Current())
        return ClearTransform();
    _aliases = MissingNodes();
    if (!_aliases.empty())
        TrackPlayerTargetQBehaviour::FindTrackTransform();
    if (_aliases.empty() || !TrackingTransform())
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- by themselves

bool AutoHarvestQBehaviour::TestStageManager() { return world::IsIn(world::StageType::Forest); }
bool AutoHarvestQBehaviour::TestConditions() { return bool(world::StageComponentHere<world::AutoWorkStageComponent>()); }
void AutoHarvestQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs&)
{
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (type == QuestTriggerType::GeatherResource && player && player->AutoWorkMode())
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
    if (ui::WindowsManager::IsActive<windows::GameWindowController>())
        _arrow.Draw(Manager(), tagBtnMine, {offsetBtnMine, rotationBtnMine});
}

}
