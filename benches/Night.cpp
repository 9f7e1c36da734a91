/*
 * Measures nights at home: the cost of a crowd before closed walls, whether objects pile up over
 * ten nights, and the longest frames of the largest night. Houses are written to the save as rows,
 * so they must be there before the trip that shows them. Trips owns the way there and back and
 * waits for arrivals. While isSeen is false, it hurries through with fixed steps; the last part
 * switches to real time, because the frame times that Trips returns mean something only then.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/object/Class.h"
#include "game/actors/ActorController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/building/BuildingManager.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/home/BunkerManager.h"
#include "game/home/NightStageManager.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/run/GameEngine.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PP.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/BuildingDb.h"

using namespace bench;
using save::PP;

namespace {

home::BunkerManager& Bunker() { return *The<run::GameEngine>().BunkerManager(); }
actors::EnemyManager& Enemies() { return *core::Game().Enemys; }

// ---------------------------------------------------------------- the house, as it is saved

constexpr int Floor = 110030, Wall = 110130, Door = 110330, Chair = 110690;

void Fill(const std::string& statement) { The<save::DataBaseManager>().ExecuteCommandImmediate(statement); }
void AddWall(int x, int y, int nextX, int nextY, int kind = Wall)
{
    // The wall stands between the two cells. Cells with the same x lie north and south of each
    // other and give angle 0, others 90: from 0:-4 to 0:-5 it is 0.
    Fill(Format("INSERT INTO BuildingWall (BuildID, Angle, Cell_0, Cell_1, Heals) VALUES ({0}, {1}, '{2}:{3}', '{4}:{5}', 130)", kind, x == nextX ? 0 : 90, x, y, nextX, nextY));
}
// Saves a house with walls round the lift and the cells beside it, up to the hill. One of the southern walls can be a door.
void BuildWalls(int half, int south, int north, bool hasDoor)
{
    save::BuildingDataDb();
    // Empties the tables first, so that a second house doesn't add to the former one.
    for (const char* table : {"Floor", "Wall", "Furniture"})
        Fill(Format("DELETE FROM Building{0}", table));
    // One wall for each cell of the southern row; only the one at x = 0 can be the door.
    for (int x = -half; x <= half; x++)
        AddWall(x, south, x, south - 1, hasDoor && x == 0 ? Door : Wall);
    for (int y = south; y <= north; y++)
        for (int side : {-1, 1})
            AddWall(side * half, y, side * (half + 1), y);
    // Starts at 1, so the column of the lift stays open to the north. With half = 1, south = -1
    // and north = 1, there are 3 southern walls, 6 at the sides and 2 here.
    for (int x = 1; x <= half; x++)
        for (int side : {-1, 1})
            AddWall(side * x, north, side * x, north + 1);
}
void BuildAll()
{
    constexpr int half = 4, south = -4, north = 1;
    BuildWalls(half, south, north, true);
    for (int x = -half; x <= half; x++)
        for (int y = south; y <= north; y++)
        {
            if (x == 0 && y >= 0)
                continue;                                // the exit of the lift
            // Of 9 x 6 cells, 52 get a floor.
            Fill(Format("INSERT INTO BuildingFloor (BuildID, Angle, Cell) VALUES ({0}, 0, '{1}:{2}')", Floor, x, y));
            // Every second cell outside the middle column gets furniture, 24 in all. For negative
            // sums the remainder is -1, which counts as true as well. x & 3 stays between 0 and 3
            // for negative x too, so x = -1 gives Chair + 30.
            if (x != 0 && (x + y) % 2)
                Fill(Format("INSERT INTO BuildingFurniture (BuildID, Angle, Cell, Heals, Guid) VALUES ({0}, 0, '{1}:{2}', 100, '{3}')", Chair + 10 * (x & 3), x, y, Guid::New().ToText()));
        }
}

// ---------------------------------------------------------------- the way there and back

class Trips : public Mortal
{
public:
    bool isSeen = false;                                 // otherwise frames run as fast as possible

    Trips()
    {
        LoadObjects("/main");
        Until([] { return IsWithinReach("btnStart"); });
        // Added before the game starts, so that the first arrival is counted.
        The<run::Runner>().StageActivatedEvent.Add({this, [this](Ref<world::StageManager>) { arrivals++; }});
        Go([] { The<run::Runner>().StartGame(); });
    }
    // When seen, the player waits in real time, and the loop below then finds the condition met.
    // So a condition must stay true once it is. Otherwise each frame moves the game by 0.05 s
    // however long it takes, and the player's longest frame isn't touched.
    template<class F> void Until(F condition)
    {
        if (isSeen)
            player.Until(condition);
        while (!condition())
            RunFrame(0.05f);
    }
    // The end is fixed at the call and measured by Time(), not by Now().
    void Pass(double seconds) { Until([end = Time() + seconds] { return Time() >= end; }); }
    double Longest() const { return player.longest; }
    // Both return the seconds of the longest frame.
    double ToNight(int level)
    {
        Bunker().LevelAttribute().SetCurrentValue(level);
        // The bunker begins each night with its health reset, whatever the former night did to it.
        Bunker().HealthAttribute().Reset(true);
        return Go([] { Bunker().StartNight(); });
    }
    // Goes home without winning or losing the night.
    double Home()
    {
        // These go before the stage is left, so that no trace of the unfinished night remains
        // under these keys.
        for (const char* key : {PP::NIGHT_FINISHED, PP::NIGHT_ENEMY_AMOUNT, PP::NIGHT_ENEMY_TOTAL_HP})
            The<save::PlayerDataDb>().Delete(key);
        return Go([] { The<run::Runner>().ExitStage(); });
    }

private:
    template<class F> double Go(F begin)
    {
        // Read before begin(), which may itself bring the arrival.
        const size_t before = arrivals;
        ui::WindowsManager::Unload();
        begin();
        Until([&] { return arrivals > before; });
        return player.longest;
    }
    Player player;
    size_t arrivals = 0;
};

void KeepWhole(player::HealthAttributive& health, Mortal& listener)
{
    // Raises the value again as soon as it falls: a wall of 130 that is hit for 10 goes from 120
    // back to 130. When the value is full, nothing is set, so the handler doesn't set off itself
    // forever. It keeps a reference to health, which must outlive its calls.
    health.OnValueChangedEvent.Add({&listener, [&health](int, int current, int most, float) {
        if (current < most)
            health.SetCurrentValue(most);
    }});
}
void KeepAllWhole(Mortal& listener)
{
    KeepWhole(Bunker().HealthAttribute(), listener);
    KeepWhole(The<player::PlayerManager>().HealthAttribute(), listener);
    // Covers just the bricks that are active now, so it must be called after the arrival in the
    // night. Bricks without a model or without an element that can be damaged are passed over.
    for (building::BrickBase& brick : core::Game().GetStage<home::HomeStageManagerBase>()->Buildings()->Pool().Object().Get<core::PoolMonitor>()->GetActiveObjects<building::BrickBase>())
        if (auto* element = brick.Model() ? brick.Model()->GetElement<interaction::IDamageableInteractionModelElement>() : nullptr)
            KeepWhole(element->Health(), listener);
}
void KillAll()
{
    // Goes through a copy, since a death may change the list of spawns during the loop.
    for (const Ref<actors::Spawn>& foe : std::vector(Enemies().Spawns()))
        foe->Controller()->Model()->Health()->SetCurrentValue(0);
}

// ---------------------------------------------------------------- what is measured

// Measures a crowd that attacks walls which never break.
void ClosedWalls(Trips& trips)
{
    constexpr int crowd = 30, frames = 300;
    BuildWalls(1, -1, 1, false);
    trips.ToNight(1);
    // Removes the foes that the night itself brought, so that the crowd is exactly the 30 added
    // below.
    Enemies().ReleaseAll();
    Mortal listener;
    KeepAllWhole(listener);
    // Three rows of ten, 1.5 apart: number 13 stands at x = -2.5 and z = -9.5.
    for (int i = 0; i < crowd; i++)
        Enemies().Pop(core::StringPoolIdentifier("walker-1"), {float(i % 10) * 1.5f - 7, 0, -8 - float(i / 10) * 1.5f}, {});
    // Time for the crowd to reach the walls, before anything is measured.
    trips.Pass(20);
    double least = 1e9;
    for (int round = 0; round < 3; round++)              // the best round counts, since in the others this machine may have had other work
    {
        const double begin = Now();
        for (int i = 0; i < frames; i++)
            RunFrame(1 / 60.f);
        // The average of a round's 300 frames, not the longest one.
        least = std::min(least, (Now() - begin) / frames);
    }
    Measure("30 foes before closed walls: a frame without its drawing", 4, "ms", least * 1000);
    Enemies().ReleaseAll();
    trips.Home();
}

// How many components there are, without those of dust and blood, whose pools keep as many as were ever needed at once.
size_t ObjectsAlive()
{
    size_t all = 0;
    // The list can hold empty entries, which are skipped.
    for (ClassInfo* info : Classes())
        all += size_t(std::ranges::count_if(info->all.items, [](Component* each) { return each && !each->Object().GetInParents<core::ParticleEffect>(); }));
    return all;
}
void TenNights(Trips& trips)
{
    size_t first = 0;
    for (int night = 0; night < 10; night++)
    {
        trips.ToNight(1);
        // Waits until some foes are there, so that each night really uses them.
        trips.Until([] { return Enemies().SpawnAmountAlive() >= 3; });
        KillAll();
        trips.Pass(1);
        trips.Home();
        trips.Pass(10);
        // The first night is the base, because it creates what later nights can use again. With
        // 1,000 objects then and 1,050 at the end, the result is 1.05.
        if (night == 0)
            first = ObjectsAlive();
    }
    Measure("objects alive after ten nights, against after the first", 1, "x", double(ObjectsAlive()) / double(first));
}

void LargestNight(Trips& trips)
{
    constexpr int largest = 39;
    constexpr double fight = 12;                         // seconds
    BuildAll();
    double longest = 1e9, way = 1e9;
    for (int round = 0; round < 3; round++)
    {
        const double there = trips.ToNight(largest);
        // A new listener for each round, since each night is entered anew; it goes at the end of
        // the round.
        Mortal listener;
        KeepAllWhole(listener);
        HoldButton("Jump", true);
        trips.Until([] { return Enemies().SpawnAmountAlive() > 0; });
        double frame = trips.Longest();
        trips.Pass(fight);
        // Longest() is read after each wait and the larger value kept, so that no stretch of the
        // night is missed.
        frame = std::max(frame, trips.Longest());
        KillAll();
        trips.Pass(2);
        // Dying foes count too, as this includes the two seconds after KillAll. The worst frame of
        // a round is taken first, then the best round.
        longest = std::min(longest, std::max(frame, trips.Longest()));
        HoldButton("Jump", false);
        // The trip home happens inside this expression, so it must stay even if its time isn't
        // wanted.
        way = std::min(way, std::max(there, trips.Home()));
    }
    Measure("the longest frame of the largest night at a fully built home", 50, "ms", longest * 1000);
    Measure("the longest frame on the way into the night and home again", 100, "ms", way * 1000);
}

}

BENCH(night)
{
    OwnSave own("night");
    Trips trips;
    ClosedWalls(trips);
    TenNights(trips);
    // Created after the first two parts, which are meant to run without drawing, and before isSeen
    // makes the waits real.
    Display display({.width = 640, .height = 360, .offscreen = true});
    trips.isSeen = true;
    LargestNight(trips);
}
