#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/object/Class.h"
#include "game/actors/actions/ActionController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/pools/ParticleEffect.h"
#include "tests/game/actors/Haunt.h"

using namespace bench;
using actors::EnemyFakePvpController;
using actors::Haunt;

static constexpr int Count = 20;

// How many components there are, without those of dust and blood, whose pools keep as many as were ever needed at once.
static size_t ObjectsAlive()
{
    size_t all = 0;
    for (ClassInfo* info : Classes())
        all += size_t(std::ranges::count_if(info->all.items, [](Component* each) { return each && !each->Object().GetInParents<core::ParticleEffect>(); }));
    return all;
}
static int AtWork(const std::vector<Ref<EnemyFakePvpController>>& people)
{
    return int(std::ranges::count_if(people, [](const auto& each) { return each->ActionController() && each->ActionController()->IsActing(); }));
}
static void Pass(int frames) { for (int i = 0; i < frames; i++) RunFrame(1 / 60.f); }

// Measures other raiders, more of them than any place has.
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

    actors::PvpManager shipped(*The<config::RemoteConfig>().Pvp.Get());
    Measure("making up 20 ghosts", 10, "ms", Milliseconds([&] {
        for (int i = 0; i < Count; i++)
            Use(shipped.GenerateGhost(core::StageIDs::Settlement));
    }));

    // Each raider arrives beside his own chest.
    haunt.Open(Count, "", 3600, 120);
    for (int i = 0; i < Count; i++)
    {
        Vector3 chest{float(i % 5) * 8 - 16, 0, float(i / 5) * 8 - 12};
        Haunt::Put("chest", chest);
        haunt.Others().Pop(core::IntPoolIdentifier(i), chest + Vector3{0, 0, 2.5f});
    }
    std::vector<double> times, allocations;
    auto measure = [&](int count) {
        times.clear(), allocations.clear();
        for (int i = 0; i < count; i++)
        {
            size_t before = Allocations();
            double begin = Now();
            RunFrame(1 / 60.f);
            double took = Now() - begin;
            allocations.push_back(double(Allocations() - before));
            times.push_back(took * 1000);
        }
    };
    // The longest of the best nine tenths of all frames, since the others may contain other work.
    auto most = [](std::vector<double> values) {
        std::ranges::sort(values);
        return values[values.size() * 9 / 10];
    };
    measure(300);
    Measure("20 ghosts at work, a frame without its drawing", 3, "ms", most(times));
    measure(300);
    std::printf("%d of %d at work\n", AtWork(haunt.Others().Everybody()), haunt.Others().SpawnAmountAlive());
    Measure("the same, allocations while nobody changes his target", 0, "allocations", most(allocations));

    size_t first = 0;
    for (int visit = 0; visit < 10; visit++)
    {
        haunt.Others().OnStageSceneUnload();
        SetDeviceTime(DateTime::Of(2031, 4, 5));         // so that the same raiders come, with the same things
        haunt.Open(Count, "", 0);
        Pass(200);
        haunt.Others().OnStageSceneUnload();
        RunFrame(0);
        if (visit == 0)
            first = ObjectsAlive();
    }
    SetDeviceTime({});
    Measure("objects alive after ten visits, against after the first", 1, "x", double(ObjectsAlive()) / double(first));
}
