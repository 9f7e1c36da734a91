/*
 * Builds the models of living creatures and of their corpses, and gives back the values to save
 * for them. A living one is stored as health share and loot id, a corpse as creature id and loot
 * id, so each GetParams and its CreateModel must keep the same order. Both look the creature up in
 * the game's data and fail if it isn't there. For a living one, MakeActor turns that data into
 * health and combat properties, and its loot is reserved once and then found by the saved id.
 */
#include "game/actors/watchdogs/EnemyWatchdogClient.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/player/numbers/CombatantProperties.h"
#include "game/save/DataBaseManager.h"

namespace actors {

using namespace interaction;
using namespace player;
using core::Game;
using save::DataBaseManager;

COMPONENT(EnemyWatchdogClient, _enemyCongigId, _lootListAlias, _hideIfEmpty)
COMPONENT(EnemyCorpWatchdogClient, _hideIfEmpty)

static const config::EnemyModel& FindEnemy(int id, const SceneObject& asking)
{
    // The result refers into the database itself and isn't a copy.
    for (const config::EnemyModel& enemy : The<ItemsDatabase>().Source().Enemies)
        if (enemy.id == id)
            return enemy;
    throw std::runtime_error(Format("{0}: the game's data has no creature {1}", asking.Path(), id));
}
// A value of another type gives an empty text instead of an error.
static std::string Text(const Value& value) { return value.As<std::string>().value_or(""); }

Value::List EnemyWatchdogClient::GetParams()
{
    auto* damageable = Model()->GetElement<IDamageableInteractionModelElement>();
    auto* loot = Model()->GetElement<ReservableContainerInteractionModelElement>();
    return {DataBaseManager::FloatToString(damageable ? damageable->Health().NormalizedValue() : 0), loot ? loot->UUID() : Guid()};
}

ModelContainer EnemyWatchdogClient::CreateModel(const Value::List* data)
{
    const config::EnemyModel& config = FindEnemy(_enemyCongigId, Object());
    // No data means a new creature. If there are any, both values must be present, as at() throws
    // otherwise.
    Guid loot = data ? Guid::TryParse(Text(data->at(1))).value_or(Guid()) : Guid();
    // Also true for a saved creature whose loot id is empty or can't be read: it gets a new
    // reservation. If that yields nothing, the id stays empty and the model gets no container
    // below.
    if (loot.IsEmpty())
        if (Ref<ContainerModel> reserved = Game().LootManager().ReserveLootContainer(_lootListAlias, config.getLocalizedDescription(), _hideIfEmpty))
            loot = reserved->UUID();

    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    model->UpdateLocalizationKey(config.getNameKey());
    // New creatures start at full health. A saved share is held between 0 and 1, so 1.3 counts as
    // 1.
    std::shared_ptr<EnemyModelBase> actor = MakeActor(config, data ? std::clamp(DataBaseManager::StringToFloat(Text(data->front())), 0.f, 1.f) : 1);
    model->AddElement(std::make_shared<ActorInteractionModelElement<EnemyModelBase>>(actor));
    // This pointer leads to the health but shares ownership of the whole actor, so the health
    // can't vanish while the element holds it.
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::shared_ptr<HealthAttributive>(actor, actor->Health())));
    model->AddElement(std::make_shared<EnemyConfigProviderInteractionModelElement>(config));
    if (!loot.IsEmpty())
        model->AddElement(std::make_shared<ReservableContainerInteractionModelElement>(loot, config.getNameKey(), _hideIfEmpty));
    return model;
}

std::shared_ptr<EnemyModelBase> EnemyWatchdogClient::MakeActor(const config::EnemyModel& config, float healthShare)
{
    using enum ActorPropertyType;
    // The data give the speed as a percentage of the player's: with a maximum of 5, a moveSpeed of
    // 80 makes 4.
    ActorPropertyContainer properties = CombatantProperties(Game().Settings().Get<float>("PlayerMaxSpeed") * config.moveSpeed / 100);

    // These values are for usual attacks; special attacks have their own.
    const config::BaseCriticalAttack& blow = config.baseAttack;
    // A creature without a special attack takes its critical values from the usual blow.
    const config::BaseCriticalAttack& critical = config.specialAttack ? *config.specialAttack : blow;
    // Each value becomes a modifier that is filtered to IS_SPECIAL being false. The scatter is the
    // width of the range, so factors from 0.8 to 1.2 give 0.4, and a critical chance of 25 becomes
    // 0.25.
    for (auto [type, value] : {
             std::pair{DamagePower, blow.damage},
             {DamagePowerScatterFactor, blow.maxFactor - blow.minFactor},
             {AttackActionDistanceValue, blow.distance},
             {ActionSpeedFactor, blow.baseTime},
             {CriticalHitChance, critical.criticalChance * 0.01f},
             {CriticalHitPowerFactor, critical.criticalFactorBase}})
        properties[type].AddModifier(std::make_shared<ActorPropertyModifier>(value, nullptr, PropertyFilterKey::IS_SPECIAL, std::vector<PropertyFilterValue>{false}));

    ActorAttributeContainer attributes;
    // With 200 hp a share of 0.5 gives 100, while 0.001 makes 0.2, is rounded to 0 and raised to
    // 1.
    int health = std::max(RoundToInt(healthShare * float(config.hp)), 1);   // at least 1, since only living creatures are saved
    attributes.AddAttribute(ActorAttributeType::Health, std::make_shared<HealthAttributive>(health, config.hp));
    return std::make_shared<EnemyModelBase>(config.id, config.getLocalizedDescription(), std::move(attributes), std::move(properties));
}

// ---- its corpse
Value::List EnemyCorpWatchdogClient::GetParams()
{
    auto* enemy = Model()->GetElement<EnemyConfigProviderInteractionModelElement>();
    auto* loot = Model()->GetElement<ReservableContainerInteractionModelElement>();
    // The third value isn't written, so a corpse that is loaded from these two gets the default in
    // CreateModel.
    return {enemy ? enemy->ConfigModel.id : 0, loot ? loot->UUID().ToText() : ""};
}
ModelContainer EnemyCorpWatchdogClient::CreateModel(const Value::List* data)
{
    // Unlike a living creature, a corpse can't be made from nothing: only its data say whose it
    // is.
    if (!data || data->size() < 2)
        throw std::runtime_error(Object().Path() + " needs a creature and its loot");
    // Going through text accepts the id both as a number and as a string. An unreadable one
    // becomes 0 and is looked up like any other.
    const config::EnemyModel& config = FindEnemy(ParseInt(data->front().ToText()).value_or(0), Object());
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    model->UpdateLocalizationKey(config.getNameKey());
    model->AddElement(std::make_shared<EnemyConfigProviderInteractionModelElement>(config));
    // Added even when the id is empty, whereas a living creature then goes without a container.
    model->AddElement(std::make_shared<ReservableContainerInteractionModelElement>(Guid::TryParse(data->at(1).ToText()).value_or(Guid()), config.getNameKey(), _hideIfEmpty));
    // Only an explicit false leaves the element out. A missing third value, or one that isn't a
    // bool, counts as true.
    if (data->size() < 3 || data->at(2).As<bool>().value_or(true))
        model->AddElement(std::make_shared<EnemyCorpCreationTypeInteractionModelElement>(true));
    return model;
}

}
