#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/run/GameEngine.h"
#include "game/save/DataBaseManager.h"
#include "game/save/tables/BuildingDb.h"
#include "game/world/NightStageManager.h"
#include "game/world/enemies/EnemyManager.h"
#include <set>

using namespace bench;
using core::StageIDs;

namespace {

player::BunkerManager& Bunker() { return *The<run::GameEngine>().BunkerManager(); }
world::EnemyManager& Enemies() { return *core::Game().Enemys; }

// ---- the house, as it is saved: cells before the lift
void Fill(const std::string& statement) { The<save::DataBaseManager>().ExecuteCommandImmediate(statement); }
void Wall(int x, int y, int besideX, int besideY, int kind = 110130)
{
    Fill(Format("INSERT INTO BuildingWall (BuildID, Angle, Cell_0, Cell_1, Heals) VALUES ({0}, {1}, '{2}:{3}', '{4}:{5}', 130)", kind, x == besideX ? 0 : 90, x, y, besideX, besideY));
}
void WallsAround(int left, int right, int low, int high, int door = 99)
{
    for (int x = left; x <= right; x++)
    {
        Wall(x, low, x, low - 1, x == door ? 110330 : 110130);
        if (high < 0) Wall(x, high, x, high + 1);
    }
    for (int y = low; y <= high; y++) Wall(left, y, left - 1, y), Wall(right, y, right + 1, y);
}
void EmptyHouse()
{
    save::BuildingDataDb();
    for (const char* table : {"Floor", "Wall", "Furniture"}) Fill(Format("DELETE FROM Building{0}", table));
}
// A floor everywhere, walls all round, and something on every second floor.
void BuildAll()
{
    constexpr int width = 4;
    EmptyHouse();
    for (int x = -width; x <= width; x++)
        for (int y = -width; y <= 0; y++)
        {
            if (x != 0 || y != 0) Fill(Format("INSERT INTO BuildingFloor (BuildID, Angle, Cell) VALUES (110030, 0, '{0}:{1}')", x, y));
            if ((x + y) % 2 && x != 0) Fill(Format("INSERT INTO BuildingFurniture (BuildID, Angle, Cell, Heals, Guid) VALUES ({0}, 0, '{1}:{2}', 100, '{3}')", 110690 + 10 * (x & 3), x, y, Guid::New().ToText()));
        }
    WallsAround(-width, width, -width, 0, 0);
}

// ---- the way there and back
struct Trip
{
    Player& player;
    bool isSeen = true;                                  // or else time flies
    size_t arrivals = 0;
    Mortal listener;

    explicit Trip(Player& player) : player(player)
    {
        LoadObjects("/main");
        player.Until([] { return Answers("btnStart"); });
        The<run::Runner>().StageActivatedEvent.Add({&listener, [this](Ref<world::StageManager>) { arrivals++; }});
        ui::WindowsManager::Unload();
        Go([] { The<run::Runner>().StartGame(); });
    }
    void Until(auto condition)
    {
        if (isSeen) player.Until(condition);
        while (!condition()) RunFrame(0.05f);
    }
    // Gives the longest frame.
    double Go(auto begin)
    {
        size_t before = arrivals;
        begin();
        Until([&] { return arrivals > before; });
        return player.longest;
    }
    double ToNight(int level)
    {
        Bunker().LevelAttribute().SetCurrentValue(level);
        Bunker().HealthAttribute().Reset(true);
        return Go([] { Bunker().StartNight(); });
    }
    double Home()
    {
        The<save::PlayerDataDb>().Delete(save::PP::NIGHT_FINISHED);
        ui::WindowsManager::Unload();
        return Go([] { GoTo(int(StageIDs::Home), true); });
    }
};
// Whoever is hurt is whole at once.
void KeepWhole(player::HealthAttributive& health, Mortal& listener)
{
    health.OnValueChangedEvent.Add({&listener, [&health](int, int current, int most, float) { if (current > 0 && current < most) health.SetCurrentValue(most); }});
}
void KillAll()
{
    for (const Ref<world::Spawn>& foe : std::vector(Enemies().Spawns())) foe->Controller()->Model()->Health()->SetCurrentValue(0);
}

void LargestNight(Trip& trip)
{
    constexpr int largest = 39, waves = 2;
    double fight = 1e9, way = 1e9;
    for (int round = 0; round < 3; round++)              // the calmest: the others tell what else this machine had to do
    {
        double there = trip.ToNight(largest), longest = 0;
        Mortal listener;
        KeepWhole(Bunker().HealthAttribute(), listener);
        KeepWhole(The<player::PlayerManager>().HealthAttribute(), listener);
        HoldButton("Jump", true);
        for (int wave = 0; wave < waves; wave++)
        {
            trip.Until([] { return Enemies().SpawnAmountAlive() >= 5; });
            longest = std::max(longest, trip.player.longest);
            double end = Now() + 10;
            trip.Until([&] { return Now() > end; });
            longest = std::max(longest, trip.player.longest);
            KillAll();
        }
        HoldButton("Jump", false);
        fight = std::min(fight, longest);
        way = std::min(way, std::max(there, trip.Home()));
    }
    Measure("the longest frame of the largest night at a fully built home", 50, "ms", fight * 1000);
    Measure("the longest frame on the way into the night and home again", 100, "ms", way * 1000);
}

// They are shut in, and nobody draws.
void ClosedWalls(Trip& trip)
{
    constexpr int crowd = 30, frames = 600;
    EmptyHouse();
    WallsAround(-1, 1, -4, -2);
    trip.Home();
    trip.ToNight(1);
    Enemies().ReleaseAll();
    for (int i = 0; i < crowd; i++)
        Enemies().Pop(core::StringPoolIdentifier("walker-1"), {float(i % 6) - 2.5f, 0, -9.5f + float(i / 6)}, {});
    Mortal listener;
    KeepWhole(Bunker().HealthAttribute(), listener);
    for (int i = 0; i < 200; i++) RunFrame(1 / 60.f);
    double begin = Now();
    for (int i = 0; i < frames; i++) RunFrame(1 / 60.f);
    Measure("30 foes before closed walls: a frame without its drawing", 4, "ms", (Now() - begin) / frames * 1000);
    trip.Home();
}

size_t Count(const SceneObject& object)
{
    size_t count = 1;
    for (SceneObject* child : object.Children()) count += Count(*child);
    return count;
}
size_t ObjectsAlive()
{
    std::set<const SceneObject*> roots;
    for (const Ref<Component>& each : FindAll<Component>())
    {
        const SceneObject* root = &each->Object();
        while (root->Parent()) root = root->Parent();
        roots.insert(root);
    }
    size_t count = 0;
    for (const SceneObject* root : roots) count += Count(*root);
    return count;
}
void TenNights(Trip& trip)
{
    size_t first = 0, now = 0;
    for (int night = 0; night < 10; night++)
    {
        trip.ToNight(1);
        trip.Until([] { return Enemies().SpawnAmountAlive() >= 3; });
        KillAll();
        trip.Home();
        now = ObjectsAlive();
        if (night == 0) first = now;
    }
    Measure("objects alive after ten nights, against after the first", 1, "x", double(now) / double(first));
}

}

BENCH(night)
{
    OwnSave own("night");
    Player player;
    std::optional<Display> display;
    display.emplace(Display::Wish{.width = 640, .height = 360, .offscreen = true});
    Trip trip(player);
    BuildAll();
    trip.Home();
    LargestNight(trip);
    display.reset();
    ClosedWalls(trip);
    TenNights(trip);
}
