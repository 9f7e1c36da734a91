/*
 * Runs tasks that ask the player to use an item he has. TestConditions builds an inspector over
 * his items, Begin subscribes to it, and End drops it, so these calls must come in that order. A
 * change of items either refreshes the arrows or deactivates the task. While it runs, LateUpdate
 * and the cell selection decide which arrow shows, and an ItemUse trigger with a listed id
 * completes the task.
 */
#include "game/quests/kinds/ItemQuests.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inspectors/ItemsInspector.h"
#include "game/player/inspectors/Search.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/QuestsManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/cells/BaseCellComponent.h"
#include "game/windows/cells/Inventory.h"
#include "game/world/StageManager.h"

namespace windows { class GameWindowController; class InventoryWindowController; class MapWindowController; }

namespace quests {

using ui::WindowsManager;

COMPONENT(InspectInventoryQBehaviour)
COMPONENT(UseItemQBehaviour, _useItemIds, tagBtnInventory, tagBtnUse, offsetBtnInventory, offsetBtnUse, offsetItem, rotationBtnInventory, rotationBtnUse, rotationItem)
COMPONENT(UseFoodQBehaviour)

// ---------------------------------------------------------------- InspectInventoryQBehaviour

InspectInventoryQBehaviour::InspectInventoryQBehaviour() = default;
InspectInventoryQBehaviour::~InspectInventoryQBehaviour() = default;

// Dereferences the inspector, so it may be called only between a TestConditions that has built it
// and End.
bool InspectInventoryQBehaviour::HasAny() const { return _itemInspector->HasCompatableItem(player::IsUsable); }
bool InspectInventoryQBehaviour::TestConditions()
{
    // An active task keeps its inspector, because OnContentChanged is attached to that very object
    // and a new one would report nothing.
    if (!Model->IsActive)
        _itemInspector = std::make_unique<player::ItemsInspector>([this](const player::InventoryItem& item) { return IsItemCompatable(item); },
                                                                  The<player::PlayerManager>().Inventory().PermanentRepository(), std::vector{player::ContainerType::PlayerProperty});
    return HasAny();
}
bool InspectInventoryQBehaviour::TestStageManager()
{
    // Between two places there may be no stage, and then the task can't run.
    Ref<world::StageManager> stage = core::Game().StageManager;
    return stage && stage->StageType() != world::StageType::Night;
}
void InspectInventoryQBehaviour::Begin()
{
    _itemInspector->ContentChangedEvent.Add(this, &InspectInventoryQBehaviour::OnContentChanged);
    QuestBehaviour::Begin();
}
void InspectInventoryQBehaviour::End()
{
    // Dropping the inspector also ends the subscription made in Begin, so there is no separate
    // Remove.
    _itemInspector = nullptr;
    QuestBehaviour::End();
}
void InspectInventoryQBehaviour::OnContentChanged()
{
    if (HasAny())
        OnItemUpdated();
    else
        Model->Deactivate();
}

// ---------------------------------------------------------------- UseItemQBehaviour

void UseItemQBehaviour::Created()
{
    const auto& items = The<player::ItemsDatabase>().Source().Items();
    // Ids that the data doesn't contain are skipped. If none is found, the list stays empty and
    // IsPossible returns false.
    for (int id : _useItemIds)
        if (const auto item = items.find(id); item != items.end())
            _useItems.push_back(item->second);
}
void UseFoodQBehaviour::Created()
{
    // The cast also takes a null model, which then isn't food. Food that stills no hunger is left
    // out.
    auto isFood = [](const config::BaseItemModel* model) {
        auto* food = dynamic_cast<const config::FoodModel*>(model);
        return food && food->hunger > 0;
    };
    const config::DataBase& data = The<player::ItemsDatabase>().Source();
    for (const config::FoodModel& food : data.Foods)
        if (isFood(&food))
            _useItems.push_back(&food);
    // The bottle itself is stored, not what it holds, because the player's item carries the
    // bottle's id.
    for (const config::TransmuteModel& bottle : data.Transmute)
        if (isFood(bottle.Use))
            _useItems.push_back(&bottle);
}
bool UseItemQBehaviour::IsItemCompatable(const player::InventoryItem& item) const
{
    return std::ranges::any_of(_useItems, [id = item.ItemAsset().GetId()](const config::BaseItemModel* each) { return each->id == id; });
}
// Asks first whether one of the items would do any good. If not, the base test is skipped and no
// inspector is built, so Begin must not follow a false result. The lookup with at() throws for an
// id missing from Items().
bool UseItemQBehaviour::TestConditions()
{
    const auto& items = The<player::ItemsDatabase>().Items();
    const bool isNeeded = std::ranges::any_of(_useItems, [&items](const config::BaseItemModel* each) { return items.at(each->id)->IsNeeded(); });
    return isNeeded && InspectInventoryQBehaviour::TestConditions();
}
void UseItemQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::ItemUse && std::ranges::any_of(_useItems, [&](const config::BaseItemModel* each) { return each->id == args.Id; }))
        Model->SetCompleted(false);
}

void UseItemQBehaviour::Begin()
{
    windows::Inventory::OnItemSelect.Add(this, &UseItemQBehaviour::OnSelectChange);
    InspectInventoryQBehaviour::Begin();
}
void UseItemQBehaviour::End()
{
    // All three arrows and the selection flag are reset, so that the next run starts without marks
    // from this one.
    _arrowInventory.Clear(), _arrowUse.Clear(), _arrowItem.Clear();
    _isSelect = false;
    windows::Inventory::OnItemSelect.Remove(this, &UseItemQBehaviour::OnSelectChange);
    InspectInventoryQBehaviour::End();
}
void UseItemQBehaviour::OnItemUpdated()
{
    // The item arrow has to go as well, since DrawItemArrow does nothing while one exists and
    // would leave it on a cell whose item has moved. The remembered cell is then judged again by
    // its present content.
    _arrowUse.Clear(), _arrowItem.Clear();
    OnSelectChange(_selectedItem);
}
void UseItemQBehaviour::OnSelectChange(Ref<windows::BaseCellComponent> cell)
{
    _selectedItem = cell;
    // No cell, an empty cell and an unsuitable item all count as no selection, which removes the
    // use arrow.
    player::ItemPtr item = cell ? cell->GetItem() : nullptr;
    _isSelect = item && !item->IsEmpty() && IsItemCompatable(*item);
    if (_isSelect)
        _arrowUse.Draw(Manager(), tagBtnUse, {offsetBtnUse, rotationBtnUse});
    else
        _arrowUse.Clear();
}

void UseItemQBehaviour::LateUpdate()
{
    // In the inventory window the arrow points at an item until a suitable one is selected; from
    // then on only the use arrow remains. In the game or map window the arrow points at the
    // inventory button, and in other windows there is none.
    if (WindowsManager::IsActive<windows::InventoryWindowController>())
    {
        _arrowInventory.Clear();
        if (_isSelect)
            _arrowItem.Clear();
        else
            DrawItemArrow();
        return;
    }
    _arrowUse.Clear(), _arrowItem.Clear();
    if (WindowsManager::IsActive<windows::GameWindowController>() || WindowsManager::IsActive<windows::MapWindowController>())
        _arrowInventory.Draw(Manager(), tagBtnInventory, {offsetBtnInventory, rotationBtnInventory});
    else
        _arrowInventory.Clear();
}
// For a bottle the hunger comes from its content. Anything that isn't food gives 0 and so comes
// last among equals.
static float GetHunger(const player::ItemAsset& item)
{
    auto* bottle = dynamic_cast<const config::TransmuteModel*>(item.GetModel());
    auto* food = dynamic_cast<const config::FoodModel*>(bottle ? bottle->Use : item.GetModel());
    return food ? food->hunger : 0;
}
// Points at the suitable item in the smallest container; of several there, at the one that stills the most hunger.
void UseItemQBehaviour::DrawItemArrow()
{
    // An existing arrow stays, which spares the search through all cells on each update.
    if (_arrowItem)
        return;
    struct Found { Ref<windows::BaseCellComponent> cell; int size; float hunger; };
    std::vector<Found> found;
    for (const Ref<windows::BaseCellComponent>& cell : FindAll<windows::BaseCellComponent>())
        if (player::ItemPtr item = cell->GetItem(); item && !item->IsEmpty() && IsItemCompatable(*item))
            found.push_back({cell, cell->GetContainer()->Size(), GetHunger(item->ItemAsset())});
    // Pairs compare by size first and then by negated hunger. A cell in a container of 8 beats one
    // in a container of 20; within the same size, hunger 30 gives -30 and beats 10. With no
    // suitable cell the result is end() and nothing is drawn.
    auto first = std::ranges::min_element(found, {}, [](const Found& each) { return std::pair(each.size, -each.hunger); });
    if (first != found.end())
        _arrowItem.DrawFramed(Manager(), *Part<Rect>(first->cell.Object()), {offsetItem, rotationItem});
}

}
