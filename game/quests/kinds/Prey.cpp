/*
 * Works out where the player can get something that creatures carry. WhoHas turns an item into the
 * creatures sure to drop it, and AllOf finds those around him. For other places, CountIn and
 * CountCarriedIn take the saved spawns while a place stays as it was left, and otherwise an
 * average from its spawn settings. BestPlace weighs such counts against the way on the map, and
 * StageIDs::Main stands for no place.
 */
#include "game/quests/kinds/Prey.h"
#include "game/config/balance/DataBase.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/times/TimeManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/run/Runner.h"
#include "game/save/Whereabouts.h"
#include "game/save/tables/LocationsDb.h"
#include "game/save/tables/SpawnDb.h"
#include "game/ui/languages/Localization.h"
#include "game/world/Here.h"
#include "game/world/LocationStageManagers.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/map/StageSettings.h"

namespace quests {

using core::StageIDs;

static bool IsAmong(const Creatures& creatures, const core::IPoolIdentifier& one) { return std::ranges::find(creatures, one) != creatures.end(); }

// Pieces, on average. 0: he may have none.
static float CarriedBy(const std::string& creature, const player::ItemAsset& thing)
{
    constexpr int Certain = 1000;                        // a weight beside which the others don't count
    const auto& lists = core::Game().LootManager().LootListMap;
    // The first certain entry for the item decides: 2 to 4 pieces count as 3. A creature without a
    // loot list has nothing.
    if (const auto left = lists.find(creature); left != lists.end())
        for (const player::LootListElement& each : left->second.LootArray)
            if (each.ItemID == thing.GetId() && each.Weight > Certain)
                return float(each.MinAmount + each.MaxAmount) / 2;
    return 0;
}
Creatures WhoHas(const player::ItemAsset& thing)
{
    Creatures creatures;
    for (const config::EnemyModel& each : The<player::ItemsDatabase>().Source().Enemies)
        if (CarriedBy(each.prefabId, thing) > 0)
            creatures.push_back(core::StringPoolIdentifier(each.prefabId));
    return creatures;
}
static std::vector<Ref<SceneObject>> AllAround(const Creatures& creatures)
{
    std::vector<Ref<SceneObject>> all;
    // Enemys can be null, and so can single spawns; both simply add nothing.
    if (core::Game().Enemys)
        for (const Ref<world::Spawn>& each : core::Game().Enemys->Spawns())
            if (each && IsAmong(creatures, each->GetPrefabPoolIdentifier()))
                all.push_back(each.Object());
    return all;
}
std::vector<Ref<SceneObject>> AllOf(const Creatures& creatures)
{
    const bool isNobodyHunted = world::IsIn(world::StageType::Map) || world::IsIn(world::StageType::Night); // who comes for the lift carries nothing
    return isNobodyHunted ? std::vector<Ref<SceneObject>>() : AllAround(creatures);
}
// Unlike AllOf this also looks on the map, where IsEmptyOf asks it about the place he has just
// come from.
bool IsAnyAround(const Creatures& creatures) { return !AllAround(creatures).empty(); }

// ---------------------------------------------------------------- elsewhere

static int SavedAs(const Place& place) { return int(ParseEnum<save::DatabaseLocation>(NameOf(StageIDs(place.StageId))).value_or(save::DatabaseLocation())); }
static std::optional<save::LocationDataRecord> RecordOf(const Place& place)
{
    std::optional<save::LocationDataRecord> record;
    // The callback overwrites the record each time, so the last one read counts. Without any, the
    // result stays empty.
    save::LocationsDb::GetRecords([&](const std::string&, int seed, int64_t time) { record = {seed, DateTime::FromFileTime(time)}; }, SavedAs(place));
    return record;
}
// Else it is new when one comes.
static bool IsAsLeft(const Place& place)
{
    const std::optional<save::LocationDataRecord> record = RecordOf(place);
    // A seed of 0 counts as nothing saved. The gas station must also have time left until it is
    // new.
    return record && record->RandomSeed != 0 && (StageIDs(place.StageId) != StageIDs::GasStation || world::GasStationStageManager::UntilNew() > TimeSpan());
}
// What each creature counts for, by its name.
using Worth = std::function<float(const std::string&)>;
static float CountLeftIn(const Place& place, const Worth& worth)
{
    float count = 0;
    save::SpawnDb::GetRecords([&](const std::string& name, int, Vector3, Vector3, const Value::List&) { count += worth(name); }, SavedAs(place));
    return count;
}
// Some always live there; of the others, each as often as its weight says.
static float CountLivingIn(const Place& place, const Worth& worth)
{
    // This key is what links a place to its spawn settings. The first model that has it decides,
    // and a place without one counts 0.
    const std::string name = "place." + core::PlaceName(StageIDs(place.StageId));
    for (const config::LocationSpawnModel& model : The<player::ItemsDatabase>().Source().LocationSpawns)
    {
        if (model.localizationKey != name)
            continue;
        float certain = 0, all = 0, mass = 0, allMass = 0;
        for (const config::EnemyParam& each : model.enemies)
        {
            const float one = worth(each.enemy->prefabId);
            certain += one * float(each.count), all += float(each.count);
            mass += one * float(each.mass), allMass += float(each.mass);
        }
        // The average total less the fixed ones is shared out by weight. With 4 to 8 creatures, 2
        // fixed wolves of weight 1, and bears of weight 3 with none fixed, wolves count 2 + (6 -
        // 2) * 1 / 4 = 3.
        return certain + (allMass > 0 ? (float(model.minCount + model.maxCount) / 2 - all) * mass / allMass : 0);
    }
    return 0;
}
static float CountIn(const Place& place, const Worth& worth)
{
    const float count = CountLivingIn(place, worth);
    // Where none of them live by the settings, the saved records aren't even read. Saved spawns
    // can still bring the count down to 0 when all are gone.
    return count > 0 && IsAsLeft(place) ? CountLeftIn(place, worth) : count;
}
float CountIn(const Place& place, const Creatures& creatures)
{
    // Each creature sought is worth 1, so this counts heads, while CountCarriedIn counts pieces.
    return creatures.empty() ? 0 : CountIn(place, [&](const std::string& name) { return IsAmong(creatures, core::StringPoolIdentifier(name)) ? 1.f : 0.f; });
}
float CountCarriedIn(const Place& place, const player::ItemAsset& thing)
{
    // The stage he has just left is still there while he looks at the map, so its own spawns are
    // counted instead of saved or average ones.
    if (IsAsItWas(StageIDs(place.StageId)) && core::Game().Enemys)
    {
        float count = 0;
        for (const Ref<world::Spawn>& each : core::Game().Enemys->Spawns())
            count += each ? CarriedBy(each->GetPrefabPoolIdentifier().ToString(), thing) : 0;
        return count;
    }
    return CountIn(place, [&](const std::string& name) { return CarriedBy(name, thing); });
}

// A passing place comes as soon as he looks at the map, unless one has just gone.
static bool IsThere(const Place& place)
{
    const std::optional<save::LocationDataRecord> record = place.OpenTimer > 0 ? RecordOf(place) : std::nullopt;
    const double age = record ? (The<core::TimeManager>().Time(true) - record->CreationTime).TotalSeconds() : 0;
    // With an OpenTimer of 600 and a cooldown of 300, the place is there at an age of 500 s, gone
    // at 700 and back at 901. A place that is always open has no record here and an age of 0,
    // which only the last test lets through.
    return age < place.OpenTimer || age > place.OpenTimer + place.CooldownTimer || !record;
}
bool IsHere(StageIDs place)
{
    const Ref<world::StageManager> here = core::Game().StageManager;
    return here && here->StageID() == int(place);
}
bool IsElsewhere(StageIDs place) { return place != StageIDs::Main && place != StageIDs::Map && !IsHere(place); }
bool IsJustLeft(StageIDs place) { return world::IsIn(world::StageType::Map) && The<save::Whereabouts>().Left() == place; }
bool IsBefore(StageIDs place)
{
    const save::Whereabouts& player = The<save::Whereabouts>();
    // Having come out of the place rules this out, so it never holds together with IsJustLeft.
    return world::IsIn(world::StageType::Map) && player.Destination() == StageIDs::Map && player.Place() == place && player.Left() != place;
}
bool IsAsItWas(StageIDs place)
{
    // Null anywhere but on the map, and then no place is as it was.
    const Ref<world::StageManager> left = world::IsIn(world::StageType::Map) ? core::Game().Runner->Left() : nullptr;
    return left && left->StageID() == int(place);
}
// False also for places that are neither here nor just left, as their creatures can't be looked
// at.
bool IsEmptyOf(StageIDs place, const Creatures& creatures) { return (IsHere(place) || IsAsItWas(place)) && !IsAnyAround(creatures); }
static float WayBetween(const Place* from, const Place* to)
{
    // An unknown way counts as none: IsFar then says no, and BestPlace takes nothing off for it.
    if (!from || !to || from->Points.empty() || to->Points.empty())
        return 0;
    const auto &a = from->Points.front(), &b = to->Points.front();
    return std::hypot(a.x - b.x, a.y - b.y);
}
bool IsFar(StageIDs place)
{
    constexpr float Far = 250;                           // on the map
    return WayBetween(world::BaseStageSettings::EntryOf(StageIDs::Home), world::BaseStageSettings::EntryOf(place)) >= Far;
}
StageIDs BestPlace(const std::function<float(const Place&)>& count, StageIDs told)
{
    constexpr float Stay = 100;                          // as far one would walk on the map meanwhile
    constexpr float WorthAStop = 0.4f;                   // of what he needs
    const int level = The<player::PlayerManager>().LevelAttribute().CurrentValue();
    const Place* here = world::BaseStageSettings::EntryOf(The<save::Whereabouts>().Place());
    StageIDs best = StageIDs::Main;
    // Compared from left to right, so each flag outweighs all that follows it, and the last number
    // only decides between places whose flags are equal.
    std::tuple<bool, bool, bool, bool, float> most;
    for (const Place& place : The<config::RemoteConfig>().Map.Get()->Locations)
    {
        const StageIDs stage = StageIDs(place.StageId);
        if (place.Disabled || stage == StageIDs::Home || place.Level > level)
            continue;
        // The count is a share of what he needs; more than enough makes a place no better.
        const float found = std::min(count(place), 1.f);
        // First comes a place he stands before, if it has enough, then the one he was told, then
        // any he isn't in or just out of, then those that are always open. Last is the yield for
        // the way: all of it 300 away gives 1 / 400, half of it 50 away gives 0.5 / 150 and wins.
        const std::tuple worth(IsBefore(stage) && found >= WorthAStop, stage == told, !IsHere(stage) && !IsJustLeft(stage), place.OpenTimer <= 0, found / (Stay + WayBetween(here, &place)));
        // IsThere may have to read saved records, so it is asked last, only for a place that would
        // win. On a tie the earlier one stays.
        if (found > 0 && (best == StageIDs::Main || worth > most) && IsThere(place))
            best = stage, most = worth;
    }
    return best;
}
std::string SayPlace(StageIDs place, bool isEmpty)
{
    return isEmpty || IsHere(place) ? ui::Localization::Get("notify.ui.task.again") : Format(ui::Localization::Get("notify.ui.task.on_map"), ui::Localization::Get(Format("place.{0}.name", core::PlaceName(place))));
}

}
