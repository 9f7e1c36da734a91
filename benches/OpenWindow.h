#pragma once
#include "benches/Compare.h"
#include "engine/canvas/Canvas.h"
#include "engine/frame/Frame.h"
#include "game/ui/windowing/WindowsManager.h"
#include <algorithm>
#include <chrono>
#include <vector>

// Measures open windows.
namespace bench {

// Lays out and draws what has changed in a window. Throws when nothing has.
inline void Draw(const engine::Component& window)
{
    if (!window.Object().IsActive() || !engine::Part<engine::Canvas>(window.Object())->Prepare())
        throw std::runtime_error("nothing is drawn");
}
// The same for a window that was just opened, until it can be touched.
inline void DrawOpened(const engine::Component& window)
{
    Draw(window);
    engine::RunFrame(0.2f);                              // it has faded in
    if (!ui::WindowsManager::GetCurrentWindow()->IsActive())
        throw std::runtime_error("it can't be touched");
}
inline void CloseWindow()
{
    ui::WindowsManager::Back();
    engine::RunFrame(0.2f);
}
// The median time of a piece, in milliseconds, without what is done after it. The first round only warms up.
inline double MillisecondsOf(const Piece& piece, const Piece& after)
{
    std::vector<double> times;
    for (int i = 0; i <= 21; i++)
    {
        auto start = std::chrono::steady_clock::now();
        piece();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        after();
    }
    times.erase(times.begin());
    std::sort(times.begin(), times.end());
    return times[times.size() / 2];
}

// How often memory is allocated in a frame while nobody touches anything. The highest tenth isn't counted, since countdowns write a new text once a second.
inline double IdleAllocations()
{
    std::vector<size_t> counts;
    for (int i = 0; i < 200; i++)
    {
        size_t before = Allocations();
        engine::RunFrame(1 / 60.f);
        counts.push_back(Allocations() - before);
    }
    std::sort(counts.begin(), counts.end());
    return double(counts[counts.size() * 9 / 10]);
}

}
