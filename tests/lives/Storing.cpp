#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "tests/lives/Life.h"
#include "tests/lives/Toll.h"

// What one has at home: what is put into the boxes, and what is taken along.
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
int Amount(const std::vector<ItemPtr>& there, const ItemAsset& asset)
{
    int amount = 0;
    for (const ItemPtr& item : there)
        if (&item->ItemAsset() == &asset)
            amount += item->Amount();
    return amount;
}
bool IsLasting(const InventoryItem& item) { return item.DurabilityNormalized() >= 0.15f; }
std::vector<ItemPtr> Lasting()
{
    std::vector<ItemPtr> there = Owned();
    std::erase_if(there, [](const ItemPtr& item) { return !IsLasting(*item); });
    return there;
}

static std::vector<ItemPtr> Without(std::vector<ItemPtr> things, const ItemPtr& item)
{
    std::erase(things, item);
    return things;
}

static int Enough(const ItemAsset& asset) { return dynamic_cast<const AmmoItemAsset*>(&asset) ? 24 : IsMedicine(asset) ? 6 : asset.IsStackable() ? 3 : 1; }
bool IsWanted(const ItemAsset& asset, const std::vector<ItemPtr>& there)
{
    auto isBetter = [&](auto* kind, auto worth) {
        return std::ranges::none_of(there, [&](const ItemPtr& item) {
            auto* other = dynamic_cast<decltype(kind)>(&item->ItemAsset());
            return other && !item->IsBroken() && worth(*other) >= worth(*kind);
        });
    };
    if (auto* tool = dynamic_cast<const ToolItemAsset*>(&asset))
        return isBetter(tool, [&](const ToolItemAsset& each) { return each.ToolType() == tool->ToolType() ? each.GetTier() : 0; });
    if (auto* weapon = dynamic_cast<const WeaponItemAsset*>(&asset)) // one to strike with, and one to shoot with
        return isBetter(weapon, [&](const WeaponItemAsset& each) { return each.IsAmmoRequired() == weapon->IsAmmoRequired() ? each.Power() : 0; });
    if (auto* armour = dynamic_cast<const EquipmentItemAsset*>(&asset))
        return isBetter(armour, [&](const EquipmentItemAsset& each) { return each.EquipmentSlot() == armour->EquipmentSlot() ? each.Armor() : 0; });
    if (auto* pack = dynamic_cast<const ContainerItemAsset*>(&asset))
        return isBetter(pack, [&](const ContainerItemAsset& each) { return each.EquipmentSlot() == pack->EquipmentSlot() ? each.CellsCount() : 0; });
    if (dynamic_cast<const FoodTransmuteItemAsset*>(&asset)) // one bottle does, full or empty
        return std::ranges::none_of(there, [](const ItemPtr& item) { return dynamic_cast<const FoodTransmuteItemAsset*>(&item->ItemAsset()); });
    if (dynamic_cast<const AmmoItemAsset*>(&asset) && std::ranges::none_of(there, [&](const ItemPtr& item) {
            auto* weapon = dynamic_cast<const WeaponItemAsset*>(&item->ItemAsset());
            return weapon && weapon->IsAmmoRequired() && weapon->AmmoAsset().GetId() == asset.GetId();
        }))
        return false;
    return !dynamic_cast<const ResourceItemAsset*>(&asset) && Amount(there, asset) < Enough(asset);
}

// ---------------------------------------------------------------- what belongs in the bag
// How much of a whole stomach, a whole throat and a whole body it gives back.
static std::array<float, 3> Restores(const ItemAsset& asset)
{
    auto all = [&](const auto& food) { return std::array{food.HungerRestore(), food.ThirstRestore(), IsMedicine(asset) ? float(food.HealthRestore()) / 100 : 0}; };
    if (auto* food = dynamic_cast<const ConsumableItemAsset*>(&asset))
        return all(*food);
    auto* bottle = dynamic_cast<const FoodTransmuteItemAsset*>(&asset);
    return bottle ? all(*bottle) : std::array<float, 3>{};
}
// Whoever eats doesn't ask what it is: half a stomach's worth is to be there, not some of each kind. Of what heals, a whole body's worth.
static bool IsProvision(const ItemAsset& asset, const std::vector<ItemPtr>& others)
{
    const std::array<float, 3> gives = Restores(asset);
    for (size_t need = 0; need < gives.size(); need++)
    {
        float there = 0;
        for (const ItemPtr& item : others)
            there += Restores(item->ItemAsset())[need] * float(item->Amount());
        if (gives[need] > 0 && there < (need == 2 ? 1 : 0.5f))
            return true;
    }
    return false;
}
// Whether he would miss it on a trip, with these others in his bag.
static bool IsForTrips(const ItemAsset& asset, const std::vector<ItemPtr>& others)
{
    if (dynamic_cast<const ConsumableItemAsset*>(&asset))
        return IsProvision(asset, others);
    return !dynamic_cast<const TrapItemAsset*>(&asset) && IsWanted(asset, others);
}

// ---------------------------------------------------------------- boxes
static int Room(const StorageInteractionController& box) { return box.Container() ? int(box.Container()->GetEmptyCells().size()) : 0; }
static bool IsSpare(const ItemPtr& item);
// What is free in all boxes once he has put his things away; below 0: they don't take all of them.
static int RoomLeft()
{
    int room = -int(std::ranges::count_if(Carried(), IsSpare));
    for (const auto& box : FindAll<StorageInteractionController>())
        room += Room(*box);
    return room;
}
bool IsShortOfRoom() { return RoomLeft() < 10; }
// One that couldn't be reached is left alone for a while: others will do.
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
// As much as there is room for.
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
// What would be missed stays at hand: enough food and medicine, and the best tools.
static bool IsSpare(const ItemPtr& item)
{
    if (dynamic_cast<const ResourceItemAsset*>(&item->ItemAsset()))
        return true;
    if (std::ranges::count(The<PlayerManager>().Inventory().Equipment().GetItems(), item))
        return false;
    if (FreeCells() == 0 && dynamic_cast<const ConsumableItemAsset*>(&item->ItemAsset()))
        return true;                                     // a full bag brings nothing home
    return !IsForTrips(item->ItemAsset(), Without(Carried(), item));
}
bool HasSpare() { return std::ranges::any_of(Carried(), IsSpare); }
// What the lift gets stays in his hands, unless they are full.
static bool IsForBox(const ItemPtr& item) { return IsSpare(item) && (FreeCells() == 0 || !IsGift(item->ItemAsset())); }
static bool HasTooMuch(Life& life)
{
    if (!IsAtHome())
        return false;
    const auto things = std::ranges::count_if(Carried(), IsForBox);
    return (things >= 4 || (FreeCells() < 4 && things > 0)) && EmptiestBox(life);
}
static Routine PutAway(Life& life)
{
    Ref<StorageInteractionController> box = EmptiestBox(life);
    co_await OpenBox(life, box, "btnGiveAll");
    const std::vector<ItemPtr> things = Carried();
    for (const ItemPtr& item : things)
        if (IsForBox(item) && box->Container()->GetEmptyCell() >= 0)
            co_await TapCell(item, 2);
    life.diary.Note("puts things away");
    co_await CloseWindow();
}

// ---------------------------------------------------------------- throwing things away
// How much more of a material there is than anything needs; of other things there is never any.
static int Surplus(const ItemPtr& item)
{
    static std::map<const ItemAsset*, int> known;
    static int counted = -1;                             // in this frame
    if (std::exchange(counted, FrameCount()) != FrameCount())
        known.clear();
    const ItemAsset& asset = item->ItemAsset();
    if (!dynamic_cast<const ResourceItemAsset*>(&asset))
        return std::numeric_limits<int>::min();
    if (auto found = known.find(&asset); found != known.end())
        return found->second;
    return known[&asset] = Amount(Owned(), asset) - Needed(asset) - (IsLacked(asset) ? 40 : 0);
}
// A thing beside which there is a better one, two stacks of a material that nothing takes, and when the boxes don't take all, what there is most of.
static bool IsUseless(const ItemPtr& item)
{
    if (!dynamic_cast<const ResourceItemAsset*>(&item->ItemAsset()))
        return !IsWanted(item->ItemAsset(), Without(Lasting(), item));
    return Surplus(item) >= 40 || (RoomLeft() < 0 && Surplus(item) == Surplus(*std::ranges::max_element(Owned(), {}, Surplus)));
}
// When no box takes anything any more and his hands are full, one has to go that he would rather keep.
static ItemPtr Ballast(Life& life)
{
    Toll::Thinking thinking;
    std::vector<ItemPtr> spare = Carried();
    std::erase_if(spare, [](const ItemPtr& item) { return !IsSpare(item); });
    if (auto useless = std::ranges::find_if(spare, IsUseless); useless != spare.end())
        return *useless;
    return FreeCells() == 0 && !EmptiestBox(life) && !spare.empty() ? *std::ranges::max_element(spare, {}, Surplus) : nullptr;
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

// What lies in the boxes for nothing has to go through his hands. What he would take along stays.
static bool IsClutter(const ItemPtr& item) { return IsUseless(item) && !IsForTrips(item->ItemAsset(), Carried()); }
static bool IsCluttered(Life& life) { return IsAtHome() && IsShortOfRoom() && FreeCells() > 0 && BoxWith(life, IsClutter); }
static Routine ClearOut(Life& life)
{
    co_await TakeOut(life, IsClutter);
    for (size_t things = Carried().size(); things > 0 && HasBallast(life); things--)
        co_await ThrowAway(life);
}

// ---------------------------------------------------------------- taking things along
static bool IsMissed(const ItemPtr& item) { return !item->IsBroken() && IsForTrips(item->ItemAsset(), Carried()); }
static bool MissesSomething(Life& life) { return IsAtHome() && FreeCells() > 1 && BoxWith(life, IsMissed); }
static Routine TakeAlong(Life& life) { return TakeOut(life, IsMissed); }

static bool IsForLift(const ItemPtr& item) { return IsGift(item->ItemAsset()) && LiftLacks(item->ItemAsset()) > Amount(Carried(), item->ItemAsset()); }
static bool CanFetchForLift(Life& life) { return IsAtHome() && FreeCells() > 1 && BoxWith(life, IsForLift); }
static Routine FetchForLift(Life& life) { return TakeOut(life, IsForLift); }

const std::vector<Habit> Storing = {
    {"fetches for the lift", CanFetchForLift, FetchForLift},
    {"throws away", HasBallast, ThrowAway},
    {"clears out", IsCluttered, ClearOut},
    {"puts away", HasTooMuch, PutAway},
    {"takes along", MissesSomething, TakeAlong}};

}
