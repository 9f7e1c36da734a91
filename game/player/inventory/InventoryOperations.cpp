/*
 * Puts items into the player's containers, moves, splits and sorts them, and takes them away
 * again. Giving and moving follow one pattern: ask which containers suit the item, fill stacks
 * that have been begun, then turn to empty cells, and count the pieces done. Spending gathers
 * matching stacks with FindItems and uses them up one after another. What is used up or lost goes
 * through DestroyItem, so that a worn pack takes its contents with it.
 */
#include "engine/base/Random.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/DebugSettings.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace player {

// ---------------------------------------------------------------- getting

// Nothing, bare hands, and water without a bottle.
static bool IsNeverGiven(const ItemAsset& asset)
{
    using core::Const;
    return asset.GetId() == Const::ITEM_NOTHING || asset.GetId() == Const::ITEM_FIST || asset.GetId() == Const::ITEM_WATER;
}

int Inventory::InstantiateItem(const ItemAsset& asset, int count, float durabilityNormalized, bool inPreferredContainer)
{
    // Zero means that nothing is left over, so to the caller these items look delivered although
    // no cell has changed.
    if (IsNeverGiven(asset))
        return 0;
    std::vector<ContainerModel*> containers = GetInventoryContainers(inPreferredContainer ? &asset : nullptr, false);
    for (ContainerModel* container : containers) // first onto stacks that are there already, in whatever container
        for (int cell : container->GetSuitableCells(asset, CellSelectionMode::NotEmptyOnly))
        {
            ItemPtr stack = (*container)[cell];
            // With a stack size of 20, a stack of 15 and 8 pieces to give, min(5, 8) adds 5 and
            // leaves 3 for the next cell. A full stack yields 0 and an overfull one less than 0;
            // both are passed over, as is everything once `count` is 0.
            int added = std::min(container->GetItemStackSize(asset) - stack->Amount(), count);
            if (added <= 0)
                continue;
            // Only the amount changes: `durabilityNormalized` plays no part for pieces that join a
            // stack.
            stack->SetAmount(stack->Amount() + added);
            count -= added;
        }
    for (ContainerModel* container : containers)
        container->InstantiateItem(asset, count, durabilityNormalized);
    return count;
}
bool Inventory::InstantiateItemInFreeCellOnly(const ItemAsset& asset, int count, float durabilityNormalized)
{
    auto [container, cell] = GetFreeCell(asset, false);
    // Of 50 pieces with a stack size of 20, 20 go into the cell. Without a free cell `container`
    // is null, and && ends with false before it is used.
    return container && !container->InstantiateItem(cell, asset, std::min(count, asset.GetStackSize()), durabilityNormalized)->IsEmpty();
}

// ---------------------------------------------------------------- moving

int Inventory::SwapInto(ContainerModel& src, InventoryItem& item, bool isFreeOnly, bool notify)
{
    // Keeps the stack alive: a swap may take it out of its cell, yet `item` is read again for each
    // further destination.
    ItemPtr alive = item.shared_from_this();
    int amount = item.Amount(), moved = 0;
    std::vector<std::pair<size_t, ContainerModel*>> destinations; // containers with the most suitable stacks come first
    for (ContainerModel* container : GetInventoryContainers(&item.ItemAsset(), false))
        destinations.emplace_back(container->GetSuitableCells(item.ItemAsset(), CellSelectionMode::NotEmptyOnly).size(), container);
    // Stable, so that containers with equally many stacks keep the order of
    // GetInventoryContainers: counts of 0, 2 and 0 put the second first, then the first and the
    // third.
    std::stable_sort(destinations.begin(), destinations.end(), [](auto& a, auto& b) { return a.first > b.first; });
    for (auto& [stacks, container] : destinations)
        if (moved < amount)
            moved += SwapItem(src, *container, item, isFreeOnly);
    // A partial move counts as lacking room too: with 30 pieces of which 20 came, the player is
    // told and 20 is returned.
    if (moved < amount && notify)
        ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    return moved;
}
int Inventory::SwapItem(ContainerModel& src, ContainerModel& dest, InventoryItem& item, bool isFreeOnly)
{
    ItemPtr alive = item.shared_from_this();
    std::vector<int> cells;
    if (!isFreeOnly)
        cells = dest.GetSuitableCells(item.ItemAsset(), CellSelectionMode::NotEmptyOnly);
    for (int cell : dest.GetSuitableCells(item.ItemAsset(), CellSelectionMode::EmptyOnly))
        cells.push_back(cell);
    int amount = item.Amount(), moved = 0; // as they were before: later the stack has less, or has moved
    // The source cell is looked up anew for each swap. The check before it ends this once all has
    // moved, so that `src` isn't asked for a stack that has left it. A negative result of Swap
    // counts as nothing moved.
    for (int cell : cells)
        if (moved < amount)
            moved += std::max(0, dest.Swap(cell, src, src.GetCell(item)));
    return moved;
}
void Inventory::SplitItemsStack(ContainerModel& container, int cellId, int amountToStay, bool player)
{
    ItemPtr stack = container[cellId];
    if (!stack || stack->IsEmpty())
        return;
    const ItemAsset& asset = stack->ItemAsset();
    // Of 30 pieces with 10 to stay, 20 go. A negative `amountToStay` counts as 0, so that no more
    // can go than the stack has.
    int rest = stack->Amount() - std::max(0, amountToStay);
    player |= &container == equipment.Get(); // a slot of the equipment has only one cell
    auto [to, cell] = player ? GetFreeCell(asset, false) : ItemLocation{&container, container.GetEmptyCell()};
    if (player)
        rest = std::min(rest, asset.GetStackSize());
    // Nothing has been changed up to here, so a split that has nothing to move or finds no cell
    // leaves the stack whole.
    if (rest <= 0 || !to || cell < 0)
        return;
    stack->SetAmount(stack->Amount() - rest);
    to->InstantiateItem(cell, asset, rest, stack->DurabilityNormalized());
}
void Inventory::Sort(bool isAscending)
{
    std::vector<ContainerModel*> containers = GetInventoryContainers(nullptr, false);
    // Joined before sorting, since joining changes the amounts and cells that the sorting works
    // with.
    ContainerModel::UnionStackItems(containers);
    permanentRepository->Sort(ContainerModel::ItemSortSelector, isAscending, containers);
    services::AnalyticsHelper::Inventory::inventory_sorting();
}

// ---------------------------------------------------------------- spending and losing

void Inventory::WithdrawResources(std::span<const Ingredient> resources) { Withdraw(resources, std::array{ContainerType::PlayerProperty}); }
// The array is a temporary to which the span only points. It lives until Withdraw returns, so
// Withdraw must not keep the span.
void Inventory::WithdrawResourcesInAllStorage(std::span<const Ingredient> resources) { Withdraw(resources, std::array{ContainerType::PlayerProperty, ContainerType::Storage}); }
void Inventory::Withdraw(std::span<const Ingredient> resources, std::span<const ContainerType> types)
{
    if (core::DebugSettings::Current().IsCraftingNotSpendsResources)
        return;
    // A shortage isn't reported: DestroyItems takes what it finds. Whoever needs the full price
    // paid has to check for it beforehand.
    for (auto& [asset, count] : resources)
        DestroyItems(asset->GetId(), count, types);
}
// Takes from the smallest stacks first.
void Inventory::DestroyItems(int id, int count, std::span<const ContainerType> types)
{
    std::vector<ItemPtr> items = FindItems([=](const InventoryItem& item) { return item.ItemAsset().GetId() == id; }, types);
    std::stable_sort(items.begin(), items.end(), [](const ItemPtr& a, const ItemPtr& b) { return a->Amount() < b->Amount(); });
    // To spend 10 from stacks of 5, 8 and 20, the 5 is destroyed, the 8 goes down to 3 and the 20
    // stays untouched.
    for (const ItemPtr& item : items)
    {
        if (count <= 0)
            return;
        int spent = std::min(count, item->Amount());
        count -= spent;
        if (spent < item->Amount())
            item->SetAmount(item->Amount() - spent);
        else
            DestroyItem(*item);
    }
}
// Destroys a worn backpack with everything in it.
void Inventory::DestroyItem(InventoryItem& item)
{
    if (auto* pack = dynamic_cast<ContainerInventoryItem*>(&item); pack && pack->Container)
    {
        // The contents go first, while the pack still has its container; a pack among them is
        // emptied in the same way.
        for (const ItemPtr& inside : pack->Container->GetItems())
            DestroyItem(*inside);
        pack->Unequip();
    }
    permanentRepository->RemoveItem(item);
}

// What the player wore and held comes last. "Take all" begins there, so that he puts that on again, and not his spare things.
void Inventory::MovePlayerAssets(ContainerModel& container, float destroyChance)
{
    int next = 0;
    // Backpack() and Belt() may give null, which the inner loop skips. Their contents have had
    // their turn before the equipment gives up the packs themselves.
    for (ContainerModel* from : {pockets.Get(), Backpack().Get(), Belt().Get(), static_cast<ContainerModel*>(equipment.Get())})
        for (int cell = 0; from && cell < from->Size(); cell++)
        {
            // `next` grows only after a successful swap, so the body's cells fill without gaps.
            // When they run out, the remaining items stay with the player.
            if (next >= container.Size())
                return;
            // With a chance of 0.25, a drawn 0.2 leaves the item where it is and 0.6 lets it move.
            // Nothing is destroyed here.
            if (from->IsCellEmpty(cell) || SharedRandom().Value() <= destroyChance)
                continue;
            (*from)[cell]->Unequip();                                 // a backpack can be moved even when something stays in it
            next += container.Swap(next, *from, cell, false) > 0;     // as a whole, even when the stack is larger than its size
        }
}
void Inventory::DestroyPlayerAssets()
{
    // The backpack's cells aren't listed, because DestroyItem empties a worn pack when it comes to
    // it in the equipment.
    for (ContainerModel* from : {pockets.Get(), static_cast<ContainerModel*>(equipment.Get())})
        for (const ItemPtr& item : from->GetItems())
            DestroyItem(*item);
}
void Inventory::DestroyContainers(ContainerType type)
{
    for (const Ref<ContainerModel>& container : permanentRepository->GetContainers())
        if (container->Type() == type)
            container->Destroy();
}

}
