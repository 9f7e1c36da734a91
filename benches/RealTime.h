#pragma once
#include "engine/frame/Frame.h"
#include "game/core/Dependency.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include <algorithm>
#include <chrono>
#include <thread>

// The game as a player lives it: in real time, with every picture drawn.
namespace bench {

using Clock = std::chrono::steady_clock;
inline double Now() { return std::chrono::duration<double>(Clock::now().time_since_epoch()).count(); }

struct Player
{
    double last = Now(), longest = 0;

    void Frame()
    {
        double now = Now();
        engine::RunFrame(float(std::min(now - last, 0.1)));
        last = now;
        double took = Now() - now;
        longest = std::max(longest, took);
        if (took < 1 / 60.0) std::this_thread::sleep_for(std::chrono::duration<double>(1 / 60.0 - took));
    }
    template<class F> double Until(F condition)
    {
        double begin = Now();
        longest = 0;
        while (!condition()) Frame();
        return Now() - begin;
    }
    // Of a few seconds the calmest one: the others tell what else this machine had to do.
    double LongestOf(int seconds)
    {
        double least = 1e9;
        for (int i = 0; i < seconds; i++)
        {
            double end = Now() + 1;
            Until([&] { return Now() >= end; });
            least = std::min(least, longest);
        }
        return least;
    }
};

// Leaves for a place, by its number.
inline void GoTo(int stage, bool anew)
{
    run::Runner& runner = The<run::Runner>();
    if (anew) runner.ResetCurrentScene();
    The<save::PlayerDataDb>().SetInt(save::PP::STAGE_CURRENT, stage);
    The<save::PlayerDataDb>().SetInt(save::PP::STAGE_NEXT, stage);
    runner.ExitStage();
}

}
