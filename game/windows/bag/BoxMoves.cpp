/*
 * Moves things in bulk between a followed box and the player's bags, and merges changes in all of
 * them into one event. Follow stores the containers and listens to their cells and to the
 * equipment; Leave undoes that on the stored containers, so the two belong in pairs. During a bulk
 * move _isMoving keeps Tell silent, and TakeAll and PutAll call it themselves once the move is
 * over.
 */
#include "game/windows/bag/BoxMoves.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using namespace player;

static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

void BoxMoves::Listen(ContainerModel* container, bool value)
{
    // Null is skipped, as there may be no box, backpack or belt.
    if (container && value)
        container->CellContentChanged.Add(this, &BoxMoves::OnCellChange);
    else if (container)
        container->CellContentChanged.Remove(this, &BoxMoves::OnCellChange);
}
void BoxMoves::Follow(Ref<ContainerModel> box)
{
    _box = box;
    _backpack = Things().Backpack();
    _belt = Things().Belt();
    for (ContainerModel* container : {_box.Get(), &Things().Pockets(), _backpack.Get(), _belt.Get()})
        Listen(container, true);
    Things().Equipment().OnEquipmentChangedEvent.Add(this, &BoxMoves::OnEquipmentChange);
}
void BoxMoves::Leave()
{
    Things().Equipment().OnEquipmentChangedEvent.Remove(this, &BoxMoves::OnEquipmentChange);
    for (ContainerModel* container : {_box.Get(), &Things().Pockets(), _backpack.Get(), _belt.Get()})
        Listen(container, false);
    _box = _backpack = _belt = nullptr;
}
// The player may put on a backpack or a belt out of the box.
void BoxMoves::OnEquipmentChange(EquipmentSlot, InventoryItem&)
{
    // Each pair holds the address of a field, so the assignment below changes _backpack or _belt
    // itself.
    for (auto [worn, now] : {std::pair{&_backpack, Things().Backpack()}, {&_belt, Things().Belt()}})
        if (*worn != now)
        {
            // The old container must be released before the field is overwritten, or its listener
            // would stay behind.
            Listen(worn->Get(), false);
            *worn = now;
            Listen(worn->Get(), true);
        }
    Tell();
}
void BoxMoves::Tell()
{
    if (!_isMoving)
        OnChange.Raise();
}

// Goes from the last cell to the first, and repeats that as long as something moves: a backpack that was put on meanwhile has room for more.
template<class Move> static void MoveAll(ContainerModel& from, Move move)
{
    // The exchange clears the counter for the coming pass and tests the previous one; the initial
    // 1 lets the first pass run. If passes count 3, 1 and 0 moves, the loop ends after the third.
    for (int moved = 1; std::exchange(moved, 0) > 0;)
        for (int cell = from.Size() - 1; cell >= 0; cell--)
            if (const ItemPtr item = from[cell]; item && !item->IsEmpty())
                moved += move(*item);
}

namespace {
struct Moving
{
    bool& isMoving;
    explicit Moving(bool& isMoving) : isMoving(isMoving) { isMoving = true; }
    ~Moving() { isMoving = false; }
};
// Ignores touches in between. They count again also after an exception.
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

bool BoxMoves::TakeAll()
{
    if (!_box)
        return false;
    {
        // The inner block has to end before Tell is called below, since Tell raises nothing while
        // the flag is set.
        Moving moving(_isMoving);
        WithoutTouches pause;
        MoveAll(*_box, [&](InventoryItem& item) { return Things().SwapInto(*_box, item, false, false); });
    }
    if (!_box->IsEmpty())
        ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    services::AnalyticsHelper::Loot::loot_take_all();
    Tell();
    return _box->IsEmpty();
}
void BoxMoves::PutAll()
{
    if (!_box)
        return;
    {
        Moving moving(_isMoving);
        // The backpack is emptied first, so when the box runs out of room it is the pockets that
        // keep their things.
        for (ContainerModel* from : {_backpack.Get(), &Things().Pockets()})
            if (from)
                MoveAll(*from, [&](InventoryItem& item) { return player::Inventory::SwapItem(*from, *_box, item, false); });
    }
    services::AnalyticsHelper::Loot::loot_put_all();
    Tell();
}

}
