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
static Routine GetOn(Life&) { return Tap(WayOn()); }

// Whether he can choose a perk, as after a night that he has won.
static bool IsOfferedPerks(Life&) { return Find<windows::SkillItem>() && IsWithinReach("btnConfirm"); }
static Routine ChoosePerk(Life& life)
{
    life.diary.Note("chooses a perk");
    co_await Tap("items/labelTitle");
    co_await Tap("btnConfirm");
}

// ---------------------------------------------------------------- foes
static Ref<actors::EnemyController> Attacker()
{
    const bool isNight = PlaceHere() == "night";         // then he attacks enemies himself, also those that only the radar shows
    return Nearest<actors::EnemyController>(isNight ? 60 : 10, [&](actors::EnemyController& each) {
        return !each.IsDead() && (each.Target() || isNight) && !dynamic_cast<actors::RunningAwayEnemyController*>(&each);
    });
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
    life.avoided[PlaceHere()] = Time() + Life::Fear;
    life.standoffs = 0;
    co_await WalkTo(core::Game().Enviropment->GetNearestExitPoint(Here()), 0);
}

// ---------------------------------------------------------------- what is used and worn
static Routine TakeFromBag(ItemPtr item)
{
    co_await Tap("btnInventory");
    co_await TapCell(item, 2);
    co_await Seconds(0.5f);
    co_await GoBack();
    co_await Seconds(1.5f);                              // eating takes a moment
}

std::array<float, 4> Restores(const ItemAsset& asset)
{
    constexpr int MostOfAMeal = 10;                      // points of health: food that heals no more isn't medicine
    auto all = [](const auto& food, int energy) { return std::array{food.HungerRestore(), food.ThirstRestore(), float(energy) / 100, food.HealthRestore() > MostOfAMeal ? float(food.HealthRestore()) / 100 : 0}; };
    if (auto* food = dynamic_cast<const ConsumableItemAsset*>(&asset))
        return all(*food, food->EnergyRestore());
    auto* bottle = dynamic_cast<const FoodTransmuteItemAsset*>(&asset);
    return bottle ? all(*bottle, 0) : std::array<float, 4>{};
}
bool IsMedicine(const ItemAsset& asset) { return Restores(asset).back() > 0; }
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
    co_await TapCell(item, 1);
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
    co_await Tap("btnInventory");
    ItemPtr medicine = Medicine();
    co_await DragToCell(medicine, *The<PlayerManager>().Inventory().Belt(), 0);
    co_await GoBack();
    if (!IsOnBelt(medicine))
        throw std::runtime_error("the belt doesn't take it");
}

static ItemPtr Meal(const Life& life)
{
    constexpr float Tired = 0.15f;                       // the share of energy below which he could only walk on the map
    PlayerManager& me = The<PlayerManager>();
    const bool needs[] = {me.HungerAttribute().NormalizedValue() < life.character.eatsAt, me.ThirstAttribute().NormalizedValue() < life.character.eatsAt, me.EnergyAttribute().NormalizedValue() < Tired};
    for (size_t need = 0; need < std::size(needs); need++)
        for (const ItemPtr& item : Carried())
            if (needs[need] && Restores(item->ItemAsset())[need] > 0)
                return item;
    return nullptr;
}
static bool CanEat(Life& life) { return IsAtEase() && Meal(life); }
static Routine Eat(Life& life) { return TakeFromBag(Meal(life)); }

// What an item is worth to him now: a gun without ammunition is worth nothing.
static float WorthNow(const ItemPtr& item)
{
    auto* gun = dynamic_cast<const WeaponItemAsset*>(&item->ItemAsset());
    const bool isEmpty = gun && gun->IsAmmoRequired() && The<PlayerManager>().Inventory().FindCompatableAmmo(*gun).empty();
    return isEmpty ? 0 : Worth(item->ItemAsset()) * Lasts(*item);
}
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
static Routine Dress(Life&) { return TakeFromBag(BetterGear()); }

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
