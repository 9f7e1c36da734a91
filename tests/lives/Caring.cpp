#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "tests/steps/Walking.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/windows/craft/SkillGetPopupController.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/lives/Life.h"

// Habits that keep him alive, in all places.
namespace lives {

using namespace player;

static float HealthShare() { return The<PlayerManager>().HealthAttribute().NormalizedValue(); }

// ---------------------------------------------------------------- windows that nobody asked for
static const char* WayOn()
{
    if (IsWithinReach("btnRefresh") && IsWithinReach("btnClose"))
        return "btnClose";                               // there is no perk to choose
    for (const char* button : {"btnSkip", "btnShow", "_okButton", "okButton", "btnConfirm", "btnNo", "btnClose"})
        if (IsWithinReach(button))
            return button;
    return nullptr;
}
static bool IsSomethingInTheWay(Life&) { return !IsWithinReach("btnInventory") && WayOn(); }
static Routine GetOn(Life&)
{
    std::string button = WayOn();
    Routine tap = Tap(button);
    co_await tap;
}

// After a night that he has won.
static bool IsOfferedPerks(Life&) { return Find<windows::SkillItem>() && IsWithinReach("btnConfirm"); }
static Routine ChoosePerk(Life& life)
{
    life.diary.Note("chooses a perk");
    Routine choose = Tap("items/labelTitle");
    co_await choose;
    Routine confirm = Tap("btnConfirm");
    co_await confirm;
}

// ---------------------------------------------------------------- foes
static Ref<actors::EnemyController> Attacker()
{
    const bool isNight = PlaceHere() == "night";         // at night he goes to foes, wherever the radar shows one
    const float Near = isNight ? 60 : 10;                // metres
    Ref<actors::EnemyController> nearest;
    for (const Ref<actors::EnemyController>& each : FindAll<actors::EnemyController>())
        if (!each->IsDead() && (each->Target() || isNight) && !dynamic_cast<actors::RunningAwayEnemyController*>(each.Get()) && Distance(each.Object().Position(), Here()) < Near &&
            (!nearest || Distance(each.Object().Position(), Here()) < Distance(nearest.Object().Position(), Here())))
            nearest = each;
    return nearest;
}
bool IsAttacked(Life&) { return IsPlaying() && Attacker(); }
static bool CanHeal(Life& life);
static Routine Fight(Life& life)
{
    const Ref<actors::EnemyController> foe = Attacker();
    const int before = foe->Model()->Health()->CurrentValue();
    const float mine = HealthShare();
    for (double end = Time() + 4; Time() < end && IsAttacked(life) && !CanHeal(life);)
    {
        StrikeAt(Attacker().Object().Position());
        co_await NextFrame();
    }
    HoldButton("Jump", false);
    debug::LetGoOfStick();
    const bool isHurt = !foe || foe->IsDead() || foe->Model()->Health()->CurrentValue() != before || HealthShare() != mine;
    life.standoffs = isHurt ? 0 : life.standoffs + 1;
    if (life.standoffs >= Life::MostStandoffs)
        throw std::runtime_error("nobody hurts anybody");
}
// Whether he should flee: he is weak, and wasn't already when he came; or the fight goes on without result, perhaps since a wall is in between.
static bool IsBeaten(Life& life)
{
    const bool isWeak = HealthShare() < life.character.fleesAt && life.arrivedWith > life.character.fleesAt;
    return IsAttacked(life) && (isWeak || life.standoffs >= Life::MostStandoffs) && PlaceHere() != "home" && PlaceHere() != "night";
}
static Routine Flee(Life& life)
{
    life.diary.Note("flees");
    life.feared[PlaceHere()] = Time() + Life::Fear;
    life.standoffs = 0;
    Routine walk = WalkTo(core::Game().Enviropment->GetNearestExitPoint(Here()), 0);
    co_await walk;
}

// ---------------------------------------------------------------- what is used and worn
// The first thing in his bags that helps; empty when there is none.
template<class F> static ItemPtr Find(F helps)
{
    for (const ItemPtr& item : Carried())
        if (helps(item->ItemAsset()))
            return item;
    return nullptr;
}
// The first food or drink in his bags that helps, also in bottles.
template<class F> static ItemPtr FindFood(F gives)
{
    return Find([&](const ItemAsset& asset) {
        if (auto* food = dynamic_cast<const ConsumableItemAsset*>(&asset))
            return gives(*food);
        auto* bottle = dynamic_cast<const FoodTransmuteItemAsset*>(&asset);
        return bottle && gives(*bottle);
    });
}
static Routine TakeFromBag(ItemPtr item)
{
    Routine open = Tap("btnInventory");
    co_await open;
    Routine use = TapCell(item, 2);
    co_await use;
    co_await Seconds(0.5f);
    Routine back = ScriptLine("press Back");
    co_await back;
    co_await Seconds(1.5f);                              // eating takes a moment
}

// Meals heal a little, too, but are no medicine.
bool IsMedicine(const ItemAsset& asset)
{
    constexpr int MostOfAMeal = 10;
    auto heals = [](auto* food) { return food && food->HealthRestore() > MostOfAMeal; };
    return heals(dynamic_cast<const ConsumableItemAsset*>(&asset)) || heals(dynamic_cast<const FoodTransmuteItemAsset*>(&asset));
}
static bool IsOnBelt(const ItemPtr& item)
{
    Ref<ContainerModel> belt = The<PlayerManager>().Inventory().Belt();
    return belt && belt->GetCell(*item) >= 0;
}
// Medicine in his bags, if possible on the belt.
static ItemPtr Medicine()
{
    ItemPtr first;
    for (const ItemPtr& item : Carried())
        if (IsMedicine(item->ItemAsset()) && (!first || IsOnBelt(item)))
            first = item;
    return first;
}
// In a fight he only takes medicine from the belt: while the bag is open, he can't defend himself.
static bool CanHeal(Life& life)
{
    const ItemPtr medicine = HealthShare() < life.character.healsAt && IsAtEase() ? Medicine() : nullptr;
    return medicine && (IsOnBelt(medicine) || !IsAttacked(life));
}
// Needs one touch, without the bag, so that he can go on fighting.
static Routine TakeFromBelt(ItemPtr item, Life& life)
{
    Routine use = TapCell(item, 1);
    co_await use;
    for (double end = Time() + 1.2; Time() < end; co_await NextFrame())
        if (IsAttacked(life))
            StrikeAt(Attacker().Object().Position());
    HoldButton("Jump", false);
    debug::LetGoOfStick();
}
Routine Heal(Life& life)
{
    ItemPtr medicine = Medicine();
    return IsOnBelt(medicine) ? TakeFromBelt(medicine, life) : TakeFromBag(medicine);
}

static bool IsForBelt(const ItemPtr& item) { return IsMedicine(item->ItemAsset()); }
static bool CanFillBelt(Life&)
{
    Ref<ContainerModel> belt = The<PlayerManager>().Inventory().Belt();
    return IsAtEase() && belt && Medicine() && std::ranges::none_of(belt->GetItems(), IsForBelt);
}
static Routine FillBelt(Life&)
{
    Routine open = Tap("btnInventory");
    co_await open;
    ItemPtr medicine = Medicine();
    Routine drag = DragToCell(medicine, *The<PlayerManager>().Inventory().Belt(), 0);
    co_await drag;
    Routine back = ScriptLine("press Back");
    co_await back;
    co_await Seconds(0.3f);
    if (!IsOnBelt(medicine))
        throw std::runtime_error("the belt doesn't take it");
}

static ItemPtr Meal(const Life& life)
{
    PlayerManager& me = The<PlayerManager>();
    if (me.HungerAttribute().NormalizedValue() < life.character.eatsAt)
        if (ItemPtr food = FindFood([](const auto& each) { return each.HungerRestore() > 0; }))
            return food;
    if (me.ThirstAttribute().NormalizedValue() < life.character.eatsAt)
        if (ItemPtr drink = FindFood([](const auto& each) { return each.ThirstRestore() > 0; }))
            return drink;
    constexpr float Tired = 0.15f;                       // with less energy he would have to walk all the way
    if (me.EnergyAttribute().NormalizedValue() < Tired)
        return Find([](const ItemAsset& asset) {
            auto* tea = dynamic_cast<const ConsumableItemAsset*>(&asset);
            return tea && tea->EnergyRestore() > 0;
        });
    return nullptr;
}
static bool CanEat(Life& life) { return IsAtEase() && Meal(life); }
static Routine Eat(Life& life)
{
    ItemPtr meal = Meal(life);
    return TakeFromBag(meal);
}

// How good it is among things for the same slot. A firearm without ammunition is worth nothing.
static float Worth(const ItemAsset& asset)
{
    if (auto* weapon = dynamic_cast<const WeaponItemAsset*>(&asset))
        return weapon->IsAmmoRequired() && The<PlayerManager>().Inventory().FindCompatableAmmo(*weapon).empty() ? 0 : weapon->Power();
    if (auto* armour = dynamic_cast<const EquipmentItemAsset*>(&asset))
        return armour->Armor();
    auto* pack = dynamic_cast<const ContainerItemAsset*>(&asset);
    return pack ? float(pack->CellsCount()) : 0;
}
// The same, but nearly worn-out things count for little.
static float WorthNow(const ItemPtr& item) { return Worth(item->ItemAsset()) * (IsLasting(*item) ? 1 : 0.1f); }
static ItemPtr BetterGear()
{
    const Equipment& worn = The<PlayerManager>().Inventory().Equipment();
    for (const ItemPtr& item : Carried())
        if (auto* gear = dynamic_cast<const EquipableItemAsset*>(&item->ItemAsset()); gear && !item->IsBroken())
            if (ItemPtr now = worn[gear->EquipmentSlot()]; now && now != item && WorthNow(item) > (now->IsEmpty() ? 0 : WorthNow(now)))
                return item;
    return nullptr;
}
static bool HasBetterGear(Life&) { return IsAtEase() && BetterGear(); }
static Routine Dress(Life&)
{
    ItemPtr gear = BetterGear();
    return TakeFromBag(gear);
}

const std::vector<Habit> Caring = {
    {"chooses a perk", IsOfferedPerks, ChoosePerk},
    {"gets on", IsSomethingInTheWay, GetOn},
    {"heals", CanHeal, Heal},
    {"flees", IsBeaten, Flee},
    {"fights", IsAttacked, Fight},
    {"eats", CanEat, Eat},
    {"fills his belt", CanFillBelt, FillBelt},
    {"dresses", HasBetterGear, Dress}};

}
