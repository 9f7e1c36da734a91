#include "engine/base/Text.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/SimpleItems.h"
#include "game/player/items/UsableItems.h"
#include "tests/lives/Life.h"
#include "tests/lives/Toll.h"

// Habits about his boxes: what he puts into them, and what he takes along.
namespace lives {

using namespace player;
using actors::StorageInteractionController;

const std::vector<ItemPtr>& Owned()
{
    static std::vector<ItemPtr> all;
    static int counted = -1;                             // in this frame
    if (std::exchange(counted, FrameCount()) != FrameCount())
        all = The<PlayerManager>().Inventory().FindItemsInAllStorages([](const InventoryItem&) { return true; });
    return all;
}
bool IsMaterial(const ItemAsset& asset) { return dynamic_cast<const ResourceItemAsset*>(&asset); }
int Amount(const std::vector<ItemPtr>& there, const ItemAsset& asset)
{
    int amount = 0;
    for (const ItemPtr& item : there)
        if (&item->ItemAsset() == &asset)
            amount += item->Amount();
    return amount;
}
float Lasts(const InventoryItem& item) { return item.DurabilityNormalized() >= 0.15f ? 1 : 0.1f; }

// ---------------------------------------------------------------- what belongs in the bag
// Whether he takes this food or medicine along, beside `others`. What he carries shall restore half of his hunger, thirst and energy, and all of his health.
static bool IsProvision(const ItemAsset& asset, const std::vector<ItemPtr>& others)
{
    const auto gives = Restores(asset);
    for (size_t need = 0; need < gives.size(); need++)
    {
        float there = 0;
        for (const ItemPtr& item : others)
            there += Restores(item->ItemAsset())[need] * float(item->Amount());
        if (gives[need] > 0 && there < (need + 1 == gives.size() ? 1 : 0.5f))
            return true;
    }
    return false;
}
// Whether he wants to keep an item beside the other `things`.
static bool IsWantedOf(const ItemPtr& item, std::vector<ItemPtr> things, bool isForTrip)
{
    std::erase(things, item);
    if (isForTrip && dynamic_cast<const ConsumableItemAsset*>(&item->ItemAsset()))
        return IsProvision(item->ItemAsset(), things);
    return !(isForTrip && dynamic_cast<const TrapItemAsset*>(&item->ItemAsset())) && IsWanted(item->ItemAsset(), things, Lasts(*item));
}
static bool IsForTrip(const ItemPtr& item) { return IsWantedOf(item, Carried(), true); }

// ---------------------------------------------------------------- boxes
static int Room(const StorageInteractionController& box) { return box.Container() ? int(box.Container()->GetEmptyCells().size()) : 0; }
static bool IsSpare(const ItemPtr& item);
// How many cells are free in all boxes when he has put his things away; below 0: there isn't room for all.
static int RoomLeft()
{
    int room = -int(std::ranges::count_if(Carried(), IsSpare));
    for (const auto& box : FindAll<StorageInteractionController>())
        room += Room(*box);
    return room;
}
bool IsShortOfRoom() { return RoomLeft() < 10; }
// Until when he leaves a box alone, because he couldn't reach it.
static double& Shunned(Life& life, StorageInteractionController& box) { return life.given[Format("{0} {1}", box.Object().Position().x, box.Object().Position().z)]; }
static Routine OpenBox(Life& life, const Ref<StorageInteractionController>& box, const char* widget)
{
    Shunned(life, *box) = Time() + 300;
    co_await Open(box.Object(), widget);
    Shunned(life, *box) = 0;
}
static Ref<StorageInteractionController> EmptiestBox(Life& life)
{
    Ref<StorageInteractionController> best;
    for (const auto& box : FindAll<StorageInteractionController>())
        if (Room(*box) > (best ? Room(*best) : 0) && Shunned(life, *box) < Time())
            best = box;
    return best;
}
template<class F> static ItemPtr FindIn(const StorageInteractionController& box, F suits)
{
    Toll::Thinking thinking;
    if (box.Container())
        for (const ItemPtr& item : box.Container()->GetItems())
            if (suits(item))
                return item;
    return nullptr;
}
template<class F> static Ref<StorageInteractionController> BoxWith(Life& life, F suits)
{
    for (const auto& box : FindAll<StorageInteractionController>())
        if (Shunned(life, *box) < Time() && FindIn(*box, suits))
            return box;
    return nullptr;
}
// Takes all suitable items out of a box, as far as he has room.
template<class F> static Routine TakeOut(Life& life, F suits)
{
    Ref<StorageInteractionController> box = BoxWith(life, suits);
    co_await OpenBox(life, box, "btnTakeAll");
    for (ItemPtr item = FindIn(*box, suits); item; item = FindIn(*box, suits))
    {
        const int before = item->Amount();
        co_await TapCell(item, 2);
        if (std::ranges::count(box->Container()->GetItems(), item) && item->Amount() == before)
            break;                                       // there is no room
    }
    co_await CloseWindow();
}

// ---------------------------------------------------------------- putting things away
// Whether an item in his bags can go into a box. He keeps what he wears, enough food and medicine, and the best tools.
static bool IsSpare(const ItemPtr& item)
{
    if (IsMaterial(item->ItemAsset()))
        return true;
    if (std::ranges::count(The<PlayerManager>().Inventory().Equipment().GetItems(), item))
        return false;
    if (FreeCells() == 0 && dynamic_cast<const ConsumableItemAsset*>(&item->ItemAsset()))
        return true;                                     // a full bag brings nothing home
    return !IsForTrip(item);
}
bool HasSpare() { return std::ranges::any_of(Carried(), IsSpare); }
static bool HasTooMuch(Life& life)
{
    if (!IsAtHome())
        return false;
    const auto things = std::ranges::count_if(Carried(), IsSpare);
    return (things >= 4 || (FreeCells() < 4 && things > 0)) && EmptiestBox(life);
}
static Routine PutAway(Life& life)
{
    Ref<StorageInteractionController> box = EmptiestBox(life);
    co_await OpenBox(life, box, "btnGiveAll");
    const std::vector<ItemPtr> things = Carried();
    for (const ItemPtr& item : things)
        if (IsSpare(item) && box->Container()->GetEmptyCell() >= 0)
            co_await TapCell(item, 2);
    life.diary.Note("puts things away");
    co_await CloseWindow();
}

// ---------------------------------------------------------------- throwing things away
// How little a material would be missed. Other things are always kept instead.
static int Plenty(const ItemPtr& item) { return IsMaterial(item->ItemAsset()) ? Spare(item->ItemAsset()) : std::numeric_limits<int>::min(); }
// Whether he can throw an item away: one beside which he has a better one, or, when the boxes don't take everything, the material of which he has most.
static bool IsUseless(const ItemPtr& item)
{
    if (!IsMaterial(item->ItemAsset()))
        return !IsWantedOf(item, Owned(), false);
    return RoomLeft() < 0 && Plenty(item) == Plenty(*std::ranges::max_element(Owned(), {}, Plenty));
}
// The item in his bags that he throws away. When his bags and all boxes are full, it can be one that he would rather keep.
static ItemPtr Ballast(Life& life)
{
    Toll::Thinking thinking;
    std::vector<ItemPtr> spare = Carried();
    std::erase_if(spare, [](const ItemPtr& item) { return !IsSpare(item); });
    if (auto useless = std::ranges::find_if(spare, IsUseless); useless != spare.end())
        return *useless;
    return FreeCells() == 0 && !EmptiestBox(life) && !spare.empty() ? *std::ranges::max_element(spare, {}, Plenty) : nullptr;
}
static bool HasBallast(Life& life) { return IsAtHome() && (IsShortOfRoom() || !EmptiestBox(life)) && Ballast(life); }
static Routine ThrowAway(Life& life)
{
    co_await Tap("btnInventory");
    ItemPtr item = Ballast(life);
    co_await TapCell(item, 1);
    co_await Tap("btnDelete");
    co_await Tap("btnYes");
    life.diary.Note("throws " + item->ItemAsset().GetElementName() + " away");
    co_await GoBack();
}

// Whether an item in a box is useless. To throw it away, he first has to take it out.
static bool IsClutter(const ItemPtr& item) { return IsUseless(item) && !IsForTrip(item); }
static bool IsCluttered(Life& life) { return IsAtHome() && IsShortOfRoom() && FreeCells() > 0 && BoxWith(life, IsClutter); }
static Routine ClearOut(Life& life)
{
    co_await TakeOut(life, IsClutter);
    for (size_t things = Carried().size(); things > 0 && HasBallast(life); things--)
        co_await ThrowAway(life);
}

// ---------------------------------------------------------------- taking things along
static bool IsMissed(const ItemPtr& item) { return !item->IsBroken() && IsForTrip(item); }
static bool MissesSomething(Life& life) { return IsAtHome() && FreeCells() > 1 && BoxWith(life, IsMissed); }
static Routine TakeAlong(Life& life) { return TakeOut(life, IsMissed); }

const std::vector<Habit> Storing = {
    {"throws away", HasBallast, ThrowAway},
    {"clears out", IsCluttered, ClearOut},
    {"puts away", HasTooMuch, PutAway},
    {"takes along", MissesSomething, TakeAlong}};

}
