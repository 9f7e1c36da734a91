#include "game/windows/bag/BoxMoves.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/SimpleItems.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using namespace player;

static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

void BoxMoves::Listen(ContainerModel* container, bool value)
{
    if (container && value)
        container->CellContentChanged.Add(this, &BoxMoves::OnCellChange);
    else if (container)
        container->CellContentChanged.Remove(this, &BoxMoves::OnCellChange);
}
void BoxMoves::Follow(Ref<ContainerModel> box)
{
    _box = box;
    _isToldWhatStays = false;
    _backpack = Things().Backpack();
    for (ContainerModel* container : {_box.Get(), &Things().Pockets(), _backpack.Get()})
        Listen(container, true);
    Things().Equipment().OnEquipmentChangedEvent.Add(this, &BoxMoves::OnEquipmentChange);
}
void BoxMoves::Leave()
{
    Things().Equipment().OnEquipmentChangedEvent.Remove(this, &BoxMoves::OnEquipmentChange);
    for (ContainerModel* container : {_box.Get(), &Things().Pockets(), _backpack.Get()})
        Listen(container, false);
    _box = _backpack = nullptr;
}
// A better one may come out of the box.
void BoxMoves::OnEquipmentChange(EquipmentSlot slot, InventoryItem&)
{
    if (slot != EquipmentSlot::Backpack)
        return;
    Listen(_backpack.Get(), false);
    _backpack = Things().Backpack();
    Listen(_backpack.Get(), true);
    Tell();
}
void BoxMoves::Tell()
{
    if (!_isMoving)
        OnChange.Raise();
}

// From the last cell to the first. A stack that went only in part is tried again: there may be room elsewhere.
template<class Move> static void MoveAll(ContainerModel& from, Move move)
{
    for (int cell = from.Size() - 1; cell >= 0; cell--)
        for (ItemPtr item = from[cell]; item && !item->IsEmpty(); item = from[cell])
            if (int amount = item->Amount(); !move(*item) || from.IsCellEmpty(cell) || from[cell]->Amount() == amount)
                break;
}

namespace {
struct Moving
{
    bool& isMoving;
    explicit Moving(bool& isMoving) : isMoving(isMoving) { isMoving = true; }
    ~Moving() { isMoving = false; }
};
// Whatever happens meanwhile, touches count again afterwards.
struct WithoutTouches
{
    WithoutTouches() { Set(false); }
    ~WithoutTouches() { Set(true); }
    static void Set(bool value)
    {
        if (core::Game().InputManager)
            core::Game().InputManager->SetIsAllInputEnable(value);
    }
};
}

// For whoever wears something else in its place by now.
static bool IsSpare(const InventoryItem& item)
{
    player::Equipment& worn = Things().Equipment();
    return Things().GetInventoryContainers(&item.ItemAsset(), false).front() == &worn && worn.GetSuitableCells(item.ItemAsset(), CellSelectionMode::EmptyOnly).empty();
}
// Clothes to change into go into the bags: the belt is for what is used from there.
static bool Take(ContainerModel& box, InventoryItem& item)
{
    if (IsSpare(item) && !dynamic_cast<const WeaponItemAsset*>(&item.ItemAsset()))
        for (ContainerModel* bag : Things().GetInventoryContainers(nullptr, false))
            if (player::Inventory::SwapItem(box, *bag, item, true) > 0)
                return true;
    return Things().PutOnLarger(box, box.GetCell(item)) || Things().SwapInto(box, item, false, false) > 0;
}
bool BoxMoves::TakeAll()
{
    if (!_box)
        return false;
    {
        Moving moving(_isMoving);
        WithoutTouches pause;
        auto take = [&](InventoryItem& item) { return Take(*_box, item); };
        // There may be too little room for all: an axe goes before branches. Of one's own things, an old cudgel leaves the belt to the medicine that was there.
        const bool isOwn = _box->Type() == ContainerType::Corp;
        MoveAll(*_box, [&](InventoryItem& item) { return !(isOwn && IsSpare(item)) && !item.ItemAsset().IsStackable() && take(item); });
        MoveAll(*_box, [&](InventoryItem& item) { return isOwn && !dynamic_cast<const ResourceItemAsset*>(&item.ItemAsset()) && !IsSpare(item) && take(item); });
        MoveAll(*_box, take);
    }
    if (!_box->IsEmpty())
        ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    services::AnalyticsHelper::Loot::loot_take_all();
    Tell();
    return _box->IsEmpty();
}
// Whoever unloads keeps what he goes out with. Once he has been told so, it goes in, too.
void BoxMoves::PutAll()
{
    if (!_box)
        return;
    int moved = 0, kept = 0;
    auto put = [&](bool isOnlyGoods) {
        for (ContainerModel* from : {_backpack.Get(), &Things().Pockets()})
            if (from)
                MoveAll(*from, [&](InventoryItem& item) {
                    const bool isKept = isOnlyGoods && !dynamic_cast<const ResourceItemAsset*>(&item.ItemAsset());
                    const int count = isKept ? 0 : player::Inventory::SwapItem(*from, *_box, item, false);
                    kept += isKept;
                    moved += count;
                    return count > 0 && !_box->IsFull();
                });
    };
    {
        Moving moving(_isMoving);
        put(true);
        if (moved == 0 && _isToldWhatStays)
            put(false);
        else if (kept > 0 && !_box->IsFull())
        {
            ui::NotificationHelper::PushInfoUI("notify.ui.box.kept");
            _isToldWhatStays = true;
        }
    }
    services::AnalyticsHelper::Loot::loot_put_all();
    Tell();
}

}
