/*
 * Measures what fighting costs in time and what it leaves behind. In a small meadow, a crowd of
 * creatures first suffers blasts and then lasting influences, and the median of many timed frames
 * or updates is reported. A long series of single fights follows, in which the objects in use are
 * counted near the beginning and at the end, so a leak shows as a difference. The last measurement
 * leaves the meadow for a real forest with drawn pictures. Creatures come from the pool through
 * Meet, and the meadow's benchmarks release them when they are done.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/health/Influences.h"
#include "game/actors/targets/TargetBase.h"
#include "game/actors/traps/ExplosionController.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/loot/LootManager.h"
#include "tests/game/player/Living.h"

using namespace bench;
using actors::EnemyController;
using core::StringPoolIdentifier;

namespace {

// A meadow with a fighter, and all object pools that a fight needs.
class FightingPit : public player::Living
{
public:
    FightingPit()
    {
        hasInterface = true;
        Begin();
        // The ground is a box 1 high with its centre at -0.5, so its top lies at height 0, and it
        // reaches 30 to each side of the origin.
        meadow = LoadObjectsFrom(R"({ "name": "Meadow", "NavigationSurface": { "_layers": ["ground"] }, "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [60, 60] } } }, "children": [
            { "name": "Ground", "position": [0, -0.5, 0], "BoxCollider": { "_size": [60, 1, 60] } }, { "like": "/effects" }, { "like": "/marks" }, { "like": "/enemies" },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": "/everywhere" }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {}, "PrefabScatterer": {} } ] })", "/bench-pit");
        // The surface is built as soon as the ground is loaded, before the fighter or any creature
        // stands on it.
        meadow->Get<NavigationSurface>()->BuildNow();
        fighter = Embody();
        fighter->Warp({25, 0, 25}, {0, 0, 1});           // away from the others, until he is needed
        core::Game().InputManager->SetIsGameInputEnable(true);
    }
    ~FightingPit() { DestroyNow(*meadow); }

    // Takes a creature from the pool and turns it towards the origin of the world. The caller
    // gives it back through PObject()->Release().
    static Ref<EnemyController> Meet(const char* creature, Vector3 place)
    {
        return core::Game().Enemys->Pop(StringPoolIdentifier(creature), place, LookRotation(-place))->Get<EnemyController>();
    }
    static void Frames(int count, float seconds = 1 / 60.f) { for (int i = 0; i < count; i++) RunFrame(seconds); }

    Ref<actors::PlayerController> fighter;

private:
    SceneObject* meadow;
};

// Runs the piece once and returns its time in milliseconds.
double Cost(auto piece)
{
    double start = Now();
    piece();
    return (Now() - start) * 1000;
}
// Takes a copy, so sorting leaves the caller's order alone. The list must not be empty. Of 15
// values it returns index 7, and a few disturbed frames hardly move it.
double Median(std::vector<double> values)
{
    std::ranges::sort(values);
    return values[values.size() / 2];
}

// ---- many at once
constexpr int Crowd = 50;
std::vector<Ref<EnemyController>> Gather()
{
    std::vector<Ref<EnemyController>> crowd;
    for (int i = 0; i < Crowd; i++)
    {
        // The creatures stand in a spiral, each turned 57 degrees further and 0.1 further out than
        // the one before. The last is 1 + 49 * 0.1 = 5.9 from the middle, well within the blast's
        // radius of 8.
        crowd.push_back(FightingPit::Meet("venom-bear-5", Rotation(0, float(i) * 57, 0) * Vector3{0, 0, 1 + float(i) * 0.1f}));
        crowd.back()->SetActive(false);
    }
    return crowd;
}
void Blast()
{
    std::vector<Ref<EnemyController>> crowd = Gather();
    Ref<core::EffectsPool> effects = The<core::PoolsManager>().GetPool<core::EffectsPool>();
    std::vector<double> costs;
    for (int round = 0; round < 15; round++)
    {
        // 90 frames are 1.5 seconds between two blasts. The frame after them is timed as the calm
        // one, and its time is taken off, so 5 ms with a blast and 3 ms without count as 2 ms.
        FightingPit::Frames(90);
        double calm = Cost([] { RunFrame(1 / 60.f); });
        auto blast = effects->Pop<actors::ExplosionController>(StringPoolIdentifier("blast"), {0, 0.5f, 0}, {});
        blast->Radius = 8;
        blast->Power = 20;
        // The curve has the value 1 at both ends, so distance doesn't weaken the blast.
        blast->DistanceInterpolation = {{0, 1}, {1, 1}};
        costs.push_back(Cost([] { RunFrame(1 / 60.f); }) - calm);
    }
    // A blast that misses creatures would look cheap. The figure is therefore reported only if
    // each of the 50 has lost health.
    int hurt = int(std::ranges::count_if(crowd, [](const Ref<EnemyController>& each) { return each->Model()->Health()->NormalizedValue() < 1; }));
    if (hurt < Crowd)
        throw std::logic_error("the blast didn't reach everybody");
    Measure("a blast over 50 creatures", 3, "ms", Median(costs));
    for (const Ref<EnemyController>& each : crowd)
        each->PObject()->Release();
}
void Influences()
{
    std::vector<Ref<EnemyController>> crowd = Gather();
    std::vector<Ref<actors::InfluencesContainer>> bodies;
    for (const Ref<EnemyController>& each : crowd)
    {
        bodies.push_back(each.Object().Get<actors::InfluencesContainer>());
        for (int influence : {150002, 150003, 150007})   // influences that last for some time
            bodies.back()->AddInfluence(std::make_shared<actors::InfluenceBase>(influence), nullptr);
    }
    std::vector<double> costs;
    for (int frame = 0; frame < 600; frame++)
    {
        RunFrame(1 / 60.f);
        // Only the explicit updates are timed, 50 bodies with three influences each. The frame
        // before them stays outside the figure.
        costs.push_back(Cost([&] { for (const auto& body : bodies) body->InfluencesUpdate(); }));
    }
    Measure("three influences on each of 50 creatures, a frame", 0.1, "ms", Median(costs));
    for (const Ref<EnemyController>& each : crowd)
        each->PObject()->Release();
}

// ---- one after another
struct Sockets : actors::TargetBase
{
    // The pointer to the member is formed through Sockets, as access to a protected member
    // requires, but its type belongs to TargetBase. It can therefore be applied to a target that
    // is no Sockets at all. Empty holders are not counted.
    static int Taken(const TargetBase& target) { return int(std::ranges::count_if(target.*&Sockets::_preferedSockets, [](const auto& holder) { return bool(holder); })); }
};
template<class Pool> int Out() { return int(The<core::PoolsManager>().GetPool<Pool>().Object().template Get<core::PoolMonitor>()->GetActiveObjects().Copy().size()); }
// Adds up the active objects of four pools and the fighter's taken sockets. The number means
// something only in comparison with an earlier one.
int LeftOver(actors::PlayerController& fighter)
{
    return Out<core::PropsPool>() + Out<core::EffectsPool>() + Out<core::DecalsPool>() + Out<core::EnviropmentPool>()
           + Sockets::Taken(dynamic_cast<actors::TargetBase&>(*fighter.SelfTargetComponent()));
}
// Empties the weapon slot before it puts the new weapon there. The dot before the name keeps "bow"
// from matching a name that merely ends in those letters. With an empty name, only an item whose
// name ends in a dot would match.
void Hold(const std::string& weapon)
{
    player::Equipment& worn = player::Living::Player().Inventory().Equipment();
    if (player::ItemPtr former = worn[player::EquipmentSlot::Weapon]; !former->IsEmpty())
        former->SetAmount(0);
    for (const auto& [id, asset] : player::Living::Items().Items())
        if (asset->GetElementName().ends_with("." + weapon))
            worn.ContainerModel::InstantiateItem(int(player::EquipmentSlot::Weapon), *asset, 1, 1);
}
void FightOnAndOn(FightingPit& pit)
{
    constexpr int fights = 1000;
    static constexpr const char *weapons[] = {"", "machete", "spear", "iron-maul", "bow", "pistol", "shotgun"},
                                *foes[] = {"boar-1", "wolf-2", "walker-1", "venom-deer-3", "screamer-3", "archer-3", "runner-2", "hare-1"};
    player::HealthAttributive& health = player::Living::Player().HealthAttribute();
    pit.fighter->Warp({}, {0, 0, 1});
    int before = -1, undecided = 0;
    for (int fight = 0; fight < fights; fight++)
    {
        // The weapon changes every 20 fights and ammunition is added with it, while the foe
        // changes with each fight. Fight 140 is back at the first entry, since 140 / 20 % 7 = 0.
        if (fight % 20 == 0)
        {
            Hold(weapons[fight / 20 % std::size(weapons)]);
            for (int round : {80001, 80002})
                player::Living::Player().Inventory().InstantiateItem(*player::Living::Items().Items().at(round), 60, 1, true);
        }
        // The count to compare with is taken after the first 20 fights and 700 * 0.1 = 70 quiet
        // seconds. Things that the first fights bring in and that stay for good are thus not taken
        // for a leak.
        if (fight == 20)
        {
            FightingPit::Frames(700, 0.1f);
            before = LeftOver(*pit.fighter);
        }
        Vector3 here = pit.fighter.Object().Position();
        // Each foe appears 2 away from the fighter, 77 degrees further round than the last one.
        Ref<EnemyController> foe = FightingPit::Meet(foes[size_t(fight) % std::size(foes)], here + Rotation(0, float(fight) * 77, 0) * Vector3{0, 0, 2});
        foe->Model()->Health()->SetCurrentValue(20);
        foe->SetActive(true);
        HoldButton("Jump", true);
        // A fight ends with the foe's death or after 400 * 0.05 = 20 seconds.
        for (int frame = 0; frame < 400 && !foe->IsDead(); frame++)
        {
            RunFrame(0.05f);
            // Refilled after each frame, so that wounds don't add up over the fights.
            health.SetCurrentValue(health.MaxValue());
        }
        HoldButton("Jump", false);
        undecided += !foe->IsDead();
        FightingPit::Frames(30, 0.05f);
        foe->PObject()->Release();
        // Chasing foes carries the fighter away. He is put back long before he reaches the edge,
        // which is 30 from the middle.
        if (Length(pit.fighter.Object().Position()) > 15)
            pit.fighter->Warp({}, {0, 0, 1});
    }
    FightingPit::Frames(700, 0.1f);                      // arrows that have hit somebody stay for a minute
    // If more than 100 of the 1,000 foes survive, the fights were not real ones and the count of
    // leftovers would prove nothing.
    if (undecided > fights / 10)
        throw std::logic_error("nobody fights");
    // The same 70 seconds have passed as before the first count. The absolute value also reports a
    // count that has fallen.
    Measure("what 1,000 fights leave out of its pool", 0, "things", std::abs(LeftOver(*pit.fighter) - before));
}

// ---- in the forest: six enemies attack, and every picture is drawn
void FightInTheForest()
{
    constexpr int forest = 5;
    Player player;
    Display display({.width = 640, .height = 360, .offscreen = true});
    Visit(player, forest);
    Vector3 here = actors::PlayerController::Current().Object().Position();
    int i = 0;
    // Six foes at steps of 60 degrees form a full ring around the player, 4 away.
    for (const char* foe : {"boar-1", "wolf-2", "walker-1", "screamer-3", "warrior-4", "archer-3"})
        FightingPit::Meet(foe, here + Rotation(0, float(i++) * 60, 0) * Vector3{0, 0, 4})->SetActive(true);
    player::HealthAttributive& health = The<player::PlayerManager>().HealthAttribute();
    Mortal listener;
    // Refills the health whenever it drops, but not once it has reached 0. The test against the
    // maximum also ends the chain if setting the value raises the event again.
    health.OnValueChangedEvent.Add({&listener, [&](int, int current, int most, float) { if (current > 0 && current < most) health.SetCurrentValue(most); }});
    double longest = 1e9;
    HoldButton("Jump", true);
    for (int round = 0; round < 3; round++)
        longest = std::min(longest, player.LongestOf(2));
    HoldButton("Jump", false);
    Measure("the longest frame in the forest while six foes attack", 50, "ms", longest * 1000);
}

}

BENCH(fighting)
{
    OwnSave own("fighting");
    SetContentFolders({"content", "build/made"});
    {
        // The block destroys the pit and its meadow before the forest is visited.
        FightingPit pit;
        Blast();
        Influences();
        FightOnAndOn(pit);
    }
    FightInTheForest();
}
