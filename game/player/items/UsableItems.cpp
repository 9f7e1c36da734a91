/*
 * Carries out the use of food, bottles and traps. GetUseAction supplies the action to perform,
 * while Use and OnUse bring about the effect. Food and full bottles are first turned into a Meal,
 * which Consume tests with HelpsNow, applies to the player, reports and takes from the stack. A
 * full bottle then leaves its target item behind, in the bags, the old container or the mail; a
 * bottle without food is left to its behaviour.
 */
#include "game/player/items/UsableItems.h"
#include "engine/base/Numbers.h"
#include "game/actors/actions/WorkActions.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/settings/ActionPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/use/OnBottleUseBahaviour.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace player {

namespace Report = services::AnalyticsHelper::Player;

static PlayerManager& Player() { return The<PlayerManager>(); }

// ---------------------------------------------------------------- eating and drinking
namespace {

struct Meal
{
    int heals;                              // 0: not meant for healing
    int energy;
    float hunger, thirst;
};

// Whether the meal would improve anything now.
bool HelpsNow(const Meal& meal)
{
    // 0.996 rounds to 100 and counts as full; 0.994 gives 99 and still lacks something.
    auto lacks = [](const LimitedFloatValueAttribute& value) { return RoundToInt(value.NormalizedValue() * 100) < 100; }; // rounded as the player sees it
    // Energy counts as a help even when the player has plenty; health is compared without
    // rounding.
    return meal.energy > 0 || (meal.heals > 0 && Player().HealthAttribute().NormalizedValue() < 1) || (meal.hunger > 0 && lacks(Player().HungerAttribute()))
        || (meal.thirst > 0 && lacks(Player().ThirstAttribute()));
}

// Changes hunger or thirst. Returns by how many hundredths the value has risen.
int Fill(LimitedFloatValueAttribute& value, float amount) { return RoundToInt(-value.ChangeCurrentValue(amount) * 100); }
// Heals the player's body, if he has one, so that this is shown there.
void Heal(int amount, InventoryItem& with)
{
    HealthAttributive& health = Player().HealthAttribute();
    const std::string name = with.ItemAsset().GetElementName();
    // Kept so that the report tells the real gain, not the amount offered.
    const int before = health.CurrentValue();
    // False means that no body was healed, so the attribute must be changed here; doing both would
    // heal twice.
    if (!Player().Heal(amount, name, with.shared_from_this()))
        health.ChangeCurrentValue(amount);
    Report::player_heal(name, health.CurrentValue() - before);
}

// False when it wouldn't help: then the item isn't used up.
bool Consume(InventoryItem& item, const Meal& meal)
{
    // Comes before any change, so a refused meal leaves the player and the stack untouched.
    if (!HelpsNow(meal))
    {
        ui::NotificationHelper::PushInfoUI("notify.ui.not_needed");
        return false;
    }
    const ItemAsset& asset = item.ItemAsset();
    // Equal hunger and thirst above 0 count as eating; with neither, it is a bandage.
    core::SrvLogger::PostSoundEventGlobal(meal.thirst > meal.hunger ? "Player_Drink" : meal.hunger > 0 ? "Player_Eat" : "Player_Bandage");
    if (meal.heals > 0)
        Heal(meal.heals, item);
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::ItemUse, {.Id = asset.GetId()});
    if (meal.energy)
        Player().EnergyAttribute().ChangeCurrentValue(meal.energy);
    // Fill counts in hundredths: a rise of 0.25 is reported as 25.
    int eaten = Fill(Player().HungerAttribute(), meal.hunger), drunk = Fill(Player().ThirstAttribute(), meal.thirst);
    Report::player_eat(asset.GetElementName(), eaten);
    Report::player_drink(asset.GetElementName(), drunk);
    // Comes last, since the stack may be empty afterwards.
    item.SetAmount(item.Amount() - 1);
    return true;
}

// The values of food, with those that the player's perks add.
Meal MealOf(const config::FoodModel& food, const PropertyFilterSet& itemId)
{
    auto bonus = [&](ActorPropertyType property) { return RoundToInt(Player().Properties()[property].GetValue(itemId)); };
    // The healing bonus is added just to food that heals: 20 with a bonus of 5 gives 25, but 0
    // stays 0, so a perk can't make medicine of other food. The energy bonus has no such
    // condition.
    return {food.heals > 0 ? bonus(ActorPropertyType::HealthRestoreBonusValue) + food.heals : 0, bonus(ActorPropertyType::EnergyRestoreBonusValue) + food.energy, food.hunger, food.thirst};
}
// Drinks from bottles get no perk bonuses and no energy.
Meal MealOf(const config::FoodModel& drink) { return {drink.heals, 0, drink.hunger, drink.thirst}; }

std::shared_ptr<actors::ActorAction> ConsumeAction(InventoryItem& item)
{
    // The item must already be held by a shared pointer, or shared_from_this throws.
    return std::make_shared<actors::UseConsumableAction>(nullptr, core::ActorActionInfo{.Priority = 15}, WorkAnimationType::None, item.shared_from_this());
}

}

ConsumableItemAsset::ConsumableItemAsset(const config::FoodModel& model)
    : InteractableItemAsset(&model), _item(model), _itemIdFilterSet(PropertyFilterKey::ITEM_ID, model.id) {}
std::shared_ptr<actors::ActorAction> ConsumableItemAsset::GetUseAction(InventoryItem& item) const { return ConsumeAction(item); }
bool ConsumableItemAsset::IsNeeded() const { return HelpsNow(MealOf(_item, _itemIdFilterSet)); }
void ConsumableItemAsset::OnUse(InventoryItem& item) const { Consume(item, MealOf(_item, _itemIdFilterSet)); }

// ---------------------------------------------------------------- bottles
const ItemAsset& TransmuteItemAsset::Target() const { return The<ItemsDatabase>().ItemOf(_item.targetItem); }
bool TransmuteItemAsset::CanUse() const { return _onUseBahaviour && _onUseBahaviour->CanUse(); }
void TransmuteItemAsset::Use(InventoryItem& item) const
{
    // Unlike ItemAsset::Use, this doesn't fall back to OnUse when the behaviour can't act.
    if (IsUsable() && CanUse())
        _onUseBahaviour->OnUse(item);
}
void TransmuteItemAsset::OnUse(InventoryItem& item) const
{
    if (_onUseBahaviour)
        _onUseBahaviour->OnUse(item);
}

// _food is null when the model names no use, or one that isn't food; the methods below choose
// their path by it.
FoodTransmuteItemAsset::FoodTransmuteItemAsset(const config::TransmuteModel& model) : TransmuteItemAsset(model), _food(dynamic_cast<const config::FoodModel*>(model.Use))
{
    _onUseBahaviour = std::make_unique<OnBottleUseBahaviour>(*this);
}
std::shared_ptr<actors::ActorAction> FoodTransmuteItemAsset::GetUseAction(InventoryItem& item) const
{
    return _food ? ConsumeAction(item) : _onUseBahaviour->GetUseAction(item);
}
bool FoodTransmuteItemAsset::IsNeeded() const { return _food && HelpsNow(MealOf(*_food)); }
void FoodTransmuteItemAsset::Use(InventoryItem& item) const
{
    // A full bottle skips IsUsable and CanUse; Consume decides whether drinking helps.
    if (_food)
        OnUse(item);
    else
        TransmuteItemAsset::Use(item);
}
void FoodTransmuteItemAsset::OnUse(InventoryItem& item) const
{
    player::Inventory& bags = Player().Inventory();
    // Must be looked up before Consume, which may empty the stack and so free its cell.
    const ItemLocation place = bags.PlaceOf(item);
    const Ref<ContainerModel> container = place.Container;
    // The order matters: nothing is given back unless something was consumed, and a result of 0
    // means that the bags took the target.
    if (!_food || !Consume(item, MealOf(*_food)) || bags.InstantiateItem(Target(), 1, 1, true) == 0)
        return;
    // The bags are full: the empty one stays where the full one was, or beside it. When there is no room either, it comes by mail.
    if (container && !container->InstantiateItem(container->IsCellEmpty(place.CellId) ? place.CellId : container->GetEmptyCell(), Target())->IsEmpty())
        return;
    // The last resort, so that the player still gets the item.
    bags.Mail().AddResources(Target());
    ui::NotificationHelper::PushNewsUI("notify.ui.things_to_mail", Target().GetLocalizedName());
}

// ---------------------------------------------------------------- traps
core::ActorActionInfo TrapItemAsset::GetAttackAction() const
{
    const config::BaseAttack& attack = _trap.attack;
    // Critical values stay at their defaults; damage 50 with a factor of 0.9 gives a power of 45.
    return {.PowerMin = RoundToInt(attack.damage * attack.minFactor), .PowerMax = RoundToInt(attack.damage * attack.maxFactor),
            .Distance = attack.distance, .Interval = attack.baseTime, .Noise = attack.noise};
}
std::shared_ptr<actors::ActorAction> TrapItemAsset::GetUseAction(InventoryItem& item) const
{
    return std::make_shared<actors::InstallAction>(nullptr, core::Game().Presets().ActionPresets->installTrapActionInfo, WorkAnimationType::InteractLowerContinuous, item.shared_from_this());
}

}
