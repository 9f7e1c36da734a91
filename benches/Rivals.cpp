#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/object/Class.h"
#include "game/config/remote/RemoteConfig.h"
#include "tests/game/player/Living.h"
#include "tests/game/quests/Haunt.h"

using namespace bench;
using quests::EnemyFakePvpController;
using quests::Haunt;

static constexpr int Count = 20;

static size_t ObjectsAlive()
{
    size_t all = 0;
    for (ClassInfo* info : Classes())
        all += size_t(std::ranges::count_if(info->all.items, [](Component* each) { return each; }));
    return all;
}
static std::vector<Ref<actors::ITarget>> Targets(const std::vector<Ref<EnemyFakePvpController>>& people)
{
    std::vector<Ref<actors::ITarget>> targets;
    for (const Ref<EnemyFakePvpController>& each : people)
        targets.push_back(each->Target());
    return targets;
}

// Other people on the way, as many as no place has.
BENCH(rivals)
{
    OwnSave save("rivals");
    player::Living life;
    life.hasInterface = true;
    life.Begin();
    Haunt haunt;
    haunt.Build(60);
    life.Embody().Warp({0, 0, -25}, {0, 0, 1});
    Haunt::SetOnline();

    quests::PvpManager shipped(*The<config::RemoteConfig>().Pvp.Get());
    Measure("making up 20 ghosts", 10, "ms", Milliseconds([&] {
        for (int i = 0; i < Count; i++)
            Use(shipped.GenerateGhost(core::StageIDs::Settlement));
    }));

    // Each has a chest of his own to look through, and then the next one's.
    for (int i = 0; i < Count; i++)
        Haunt::Put("chest", {float(i % 5) * 9 - 18, 0, float(i / 5) * 9 - 10});
    haunt.Open(Count, "", 0.1f);
    for (int i = 0; i < 300; i++)
        RunFrame(1 / 60.f);
    std::vector<Ref<EnemyFakePvpController>> people = haunt.Others().Everybody();
    double longest = 0;
    size_t calm = 0, allocations = 0;
    std::vector<double> frames;
    for (int i = 0; i < 600; i++)
    {
        std::vector<Ref<actors::ITarget>> before = Targets(people);
        size_t asked = Allocations();
        double begin = Now();
        RunFrame(1 / 60.f);
        frames.push_back(Now() - begin);
        asked = Allocations() - asked;
        if (Targets(people) != before)
            continue;
        calm++;
        allocations = std::max(allocations, asked);
    }
    std::ranges::sort(frames);
    longest = frames[frames.size() * 9 / 10];            // the rest tells what else this machine had to do
    std::printf("%d are here, %d frames without news\n", haunt.Others().SpawnAmountAlive(), int(calm));
    Measure("20 at work, a frame without its drawing", 3, "ms", longest * 1000);
    Measure("the same, allocations while nobody changes his target", 0, "allocations", double(allocations));

    size_t first = 0;
    for (int visit = 0; visit < 10; visit++)
    {
        haunt.Others().OnStageSceneUnload();
        haunt.Open(Count, "", 0.1f);
        for (int i = 0; i < 200; i++)
            RunFrame(1 / 60.f);
        haunt.Others().OnStageSceneUnload();
        RunFrame(0);
        if (visit == 0)
            first = ObjectsAlive();
    }
    Measure("objects alive after ten visits, against after the first", 1, "x", double(ObjectsAlive()) / double(first));
}
