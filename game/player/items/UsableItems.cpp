#include "game/player/items/UsableItems.h"
#include "engine/base/Numbers.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/ActionPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/use/IItemUser.h"
#include "game/player/items/use/OnBottleUseBahaviour.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace player {

namespace Report = services::AnalyticsHelper::Player;

static IItemUser& Player() { return The<IItemUser>(); }
static int Bonus(ActorPropertyType property, const PropertyFilterSet& filter) { return RoundToInt(Player().Properties()[property].GetValue(filter)); }

// ---------------------------------------------------------------- eating and drinking
namespace {

struct Meal
{
    int heals;                              // 0: it is no medicine
    int energy;
    float hunger, thirst;
};

// Changes hunger or thirst, and gives by how many hundredths it went up.
int Fill(ActorAttributeType type, float amount)
{
    auto& attribute = *Player().Attributes().GetAttribute<LimitedFloatValueAttribute>(type);
    float before = attribute.CurrentValue();
    attribute.ChangeCurrentValue(amount);
    return RoundToInt((attribute.CurrentValue() - before) * 100);
}

// Whether anything would get better by it, or a wound of that size.
bool HelpsNow(const Meal& meal, int wound = 1)
{
    const auto& health = *Player().Attributes().GetAttribute<HealthAttributive>(ActorAttributeType::Health);
    auto lacks = [](ActorAttributeType type) { return RoundToInt(Player().Attributes().GetAttribute<LimitedFloatValueAttribute>(type)->NormalizedValue() * 100) < 100; }; // as he reads it
    return meal.energy > 0 || (meal.heals > 0 && health.MaxValue() - health.CurrentValue() >= wound)
        || (meal.hunger > 0 && lacks(ActorAttributeType::Hunger)) || (meal.thirst > 0 && lacks(ActorAttributeType::Thirst));
}

// False: he keeps it, and has eaten nothing.
bool Consume(const ItemAsset& asset, InventoryItem& item, const Meal& meal)
{
    if (!HelpsNow(meal))
    {
        Player().OnItemNotNeeded();
        return false;
    }
    const std::string name = asset.GetElementName();
    core::SrvLogger::PostSoundEventGlobal(meal.thirst > meal.hunger ? "Player_Drink" : meal.hunger > 0 ? "Player_Eat" : "Player_Bandage");
    if (meal.heals > 0)
    {
        auto& health = *Player().Attributes().GetAttribute<HealthAttributive>(ActorAttributeType::Health);
        int before = health.CurrentValue();
        Player().Heal(meal.heals, item);
        Report::player_heal(name, health.CurrentValue() - before);
    }
    Player().OnItemUsed(asset.GetId());
    if (meal.energy)
        Player().Attributes().GetAttribute<WeakLimitedIntValueAttribute>(ActorAttributeType::Energy)->ChangeCurrentValue(meal.energy);
    int eaten = Fill(ActorAttributeType::Hunger, meal.hunger), drunk = Fill(ActorAttributeType::Thirst, meal.thirst);
    Report::player_eat(name, eaten);
    Report::player_drink(name, drunk);
    Player().TakeOne(item);
    return true;
}

std::shared_ptr<actors::ActorAction> ConsumeAction(InventoryItem& item)
{
    return Player().MakeAction({UseKind::Consume, {.Priority = 15}, WorkAnimationType::None, item});
}

}

ConsumableItemAsset::ConsumableItemAsset(const config::FoodModel& model)
    : InteractableItemAsset(&model), _item(model), _itemIdFilterSet(PropertyFilterKey::ITEM_ID, model.id) {}
std::shared_ptr<actors::ActorAction> ConsumableItemAsset::GetUseAction(InventoryItem& item) const { return ConsumeAction(item); }
bool ConsumableItemAsset::IsNeeded() const { return HelpsNow({_item.heals, _item.energy, _item.hunger, _item.thirst}, (_item.heals + 1) / 2); }
void ConsumableItemAsset::OnUse(InventoryItem& item) const
{
    int healing = Bonus(ActorPropertyType::HealthRestoreBonusValue, _itemIdFilterSet), energy = Bonus(ActorPropertyType::EnergyRestoreBonusValue, _itemIdFilterSet);
    Consume(*this, item, {_item.heals > 0 ? healing + _item.heals : 0, energy + _item.energy, _item.hunger, _item.thirst});
}

// ---------------------------------------------------------------- bottles
const ItemAsset& TransmuteItemAsset::Target() const { return *The<ItemsDatabase>().Items().at(_item.targetItem); }
bool TransmuteItemAsset::CanUse() const { return _onUseBahaviour && _onUseBahaviour->CanUse(); }
void TransmuteItemAsset::Use(InventoryItem& item) const
{
    if (IsUsable() && CanUse())
        _onUseBahaviour->OnUse(item);
}
void TransmuteItemAsset::OnUse(InventoryItem& item) const
{
    if (_onUseBahaviour)
        _onUseBahaviour->OnUse(item);
}

static const config::FoodModel* DrinkIn(const config::TransmuteModel& bottle)
{
    auto* drink = dynamic_cast<const config::FoodModel*>(bottle.Use);
    return drink || !bottle.Use ? drink : throw std::invalid_argument("what is in it is no food");
}
FoodTransmuteItemAsset::FoodTransmuteItemAsset(const config::TransmuteModel& model) : TransmuteItemAsset(model), _food(DrinkIn(model))
{
    _onUseBahaviour = std::make_unique<OnBottleUseBahaviour>(*this);
}
std::shared_ptr<actors::ActorAction> FoodTransmuteItemAsset::GetUseAction(InventoryItem& item) const
{
    return _food ? ConsumeAction(item) : _onUseBahaviour->GetUseAction(item);
}
bool FoodTransmuteItemAsset::IsNeeded() const { return _food && HelpsNow({_food->heals, 0, _food->hunger, _food->thirst}, (_food->heals + 1) / 2); }
void FoodTransmuteItemAsset::Use(InventoryItem& item) const
{
    if (_food)
        OnUse(item);
    else
        TransmuteItemAsset::Use(item);
}
void FoodTransmuteItemAsset::OnUse(InventoryItem& item) const
{
    if (_food && Consume(*this, item, {_food->heals, 0, _food->hunger, _food->thirst}))
        Player().Give(Target());
}

// ---------------------------------------------------------------- traps
actors::ActorActionInfo TrapItemAsset::GetAttackAction() const
{
    const config::BaseAttack& attack = _trap.attack;
    return {.PowerMin = RoundToInt(attack.damage * attack.minFactor), .PowerMax = RoundToInt(attack.damage * attack.maxFactor),
            .Distance = attack.distance, .Interval = attack.baseTime, .Noise = attack.noise};
}
std::shared_ptr<actors::ActorAction> TrapItemAsset::GetUseAction(InventoryItem& item) const
{
    return Player().MakeAction({UseKind::Install, core::Game().Presets().ActionPresets->installTrapActionInfo, WorkAnimationType::InteractLowerContinuous, item});
}

}
