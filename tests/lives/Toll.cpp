#include "tests/lives/Toll.h"
#include "benches/ProcessorTime.h"
#include "engine/frame/Clock.h"
#include "engine/object/Class.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include "game/save/SaveFile.h"
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace lives {

using bench::ProcessorTime;

COMPONENT(Toll)

static double thinking = 0;
static int depth = 0;                                    // one may write his diary while he decides: that counts once
static int Megabytes()
{
    size_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return int(resident * size_t(sysconf(_SC_PAGESIZE)) >> 20);
}

Toll::Thinking::Thinking() : begin(ProcessorTime()) { depth++; }
Toll::Thinking::~Thinking()
{
    if (--depth == 0)
        thinking += ProcessorTime() - begin;
}

// Measures what doesn't count as the game's own time: writing the save, since that depends on the disk, and waiting for other threads between frames.
// For this, the save is written here, a little earlier than usual.
class Aside : public Component
{
public:
    double longestWrite = 0;                             // seconds

private:
    double ended = 0;                                    // when the last frame ended; 0: that was counted

    void Enabled() override { Start(NoteEnds()); }
    Routine NoteEnds()
    {
        while (true)
        {
            co_await EndOfFrame();
            ended = ProcessorTime();
        }
    }
    void FixedUpdate() override
    {
        if (double before = std::exchange(ended, 0); before > 0)
            thinking += ProcessorTime() - before;
    }
    void LateUpdate() override
    {
        const double begin = ProcessorTime();
        The<save::DataBaseManager>().OnLateUpdate();
        const double took = ProcessorTime() - begin;
        thinking += took;
        longestWrite = std::max(longestWrite, took);
    }
};
COMPONENT(Aside)

void Toll::Enabled()
{
    aside = Object().Add<Aside>();
    last = ProcessorTime();
    thought = thinking;
}
// Measures the time since the last Update, which is a whole frame. Frames in which places are switched don't count: nothing can be touched then.
void Toll::Update()
{
    constexpr double Calm = 1;                           // seconds after a switch
    const double now = ProcessorTime(), took = now - last - (thinking - thought);
    last = now;
    thought = thinking;
    if (!AreTouchesOn())
        seen = UnscaledTime();
    if (UnscaledTime() - seen > Calm && took > longest.back().seconds)
    {
        longest.back() = {took, UnscaledTime() / 60};
        std::ranges::sort(longest, std::greater(), &LongFrame::seconds);
    }
    if (UnscaledTime() >= nextLook)
        Look();
}
// Large places take more than small ones. What has grown is seen when the least is needed, and once most places and creatures are known.
void Toll::Look()
{
    constexpr double Often = 10, Long = 1800, Known = 5 * 3600;              // seconds
    nextLook = UnscaledTime() + Often;
    if (UnscaledTime() >= begun + Long)
    {
        before = std::exchange(least, 0);
        begun = UnscaledTime();
        if (first == 0 && begun >= Known)
            first = before;
    }
    const int now = Megabytes();
    least = least ? std::min(least, now) : now;
    most = std::max(most, now);
}
void Toll::Print(double minutes) const
{
    std::printf("toll after %.0f minutes: %d MB of memory, %d after five hours; %.2f MB saved; tenth longest frame %.1f ms, in minute %.1f; %d MB at most; longest write %.1f ms\n", minutes, before ? before : least, first,
                double(std::filesystem::file_size(save::SavePath())) / 1e6, longest.back().seconds * 1000, longest.back().minute, most, aside->longestWrite * 1000);
    std::fflush(stdout);
}

}
