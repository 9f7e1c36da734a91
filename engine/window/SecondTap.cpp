#include "engine/window/SecondTap.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"

namespace engine {

namespace {
constexpr float Thumb = 60;                      // units of the canvas round a point that belong to it

struct Tap
{
    Vector2 at;
    Ref<SceneObject> taker;                      // what gets touches there now; none: the world
    std::string path;                            // its path
    double changed = -100, watched = -100;       // when something else has appeared there; until when that is watched
    double missed = -100;                        // when a touch there was last meant for what is gone
} tap;

Ref<SceneObject> TakerAt(Vector2 pixel)
{
    const std::vector<Rect*> under = WidgetsUnder(pixel);
    for (SceneObject* each = under.empty() ? nullptr : &under[0]->Object(); each; each = each->Parent())
        if (Part<IClick>(*each) || Part<IPress>(*each)) return each;
    return nullptr;
}
std::string PathOf(const Ref<SceneObject>& taker) { return taker ? taker->Path() : ""; }
// Whether an object is another one or lies in it, by their paths.
bool IsWithin(const std::string& part, const std::string& whole) { return part == whole || (!whole.empty() && part.starts_with(whole + "/")); }
void Watch()
{
    if (UnscaledTime() > tap.watched) return;
    const Ref<SceneObject> now = TakerAt(tap.at);
    if (now && now == tap.taker) return;
    tap.taker = now;
    std::string path = PathOf(now);
    if (!IsWithin(path, tap.path) && !IsWithin(tap.path, path)) tap.changed = UnscaledTime();
    tap.path = std::move(path);
}
const bool inFrame = [] { AddToPhase(Phase::Navigation, Watch); return true; }();
}

void WatchTap(Vector2 pixel)
{
    constexpr double Slow = 2;                   // seconds in which what the tap opens appears
    const Ref<SceneObject> taker = TakerAt(pixel);
    if (std::string path = PathOf(taker); path != tap.path || Distance(pixel, tap.at) > Thumb * Canvas::PixelsPerUnit()) tap = {.at = pixel, .taker = taker, .path = std::move(path)};
    tap.watched = UnscaledTime() + Slow;
}
// Whether what is at that point has appeared within the last seconds.
static bool HasComeWithin(double seconds, Vector2 pixel)
{
    Watch();
    return UnscaledTime() - tap.changed < seconds && Distance(pixel, tap.at) < Thumb * Canvas::PixelsPerUnit() && PathOf(TakerAt(pixel)) == tap.path;
}
bool HasJustCome(Vector2 pixel)
{
    constexpr double Blink = 0.25;               // seconds: nobody reacts faster to what he sees
    return HasComeWithin(Blink, pixel);
}
bool IsMeantForOther(Vector2 pixel)
{
    constexpr double Rhythm = 0.4, Longest = 1.5; // seconds between two taps, and until what has come counts in any case
    const bool isMissed = HasJustCome(pixel) || (UnscaledTime() - tap.missed < Rhythm && HasComeWithin(Longest, pixel));
    if (isMissed) tap.missed = UnscaledTime();
    return isMissed;
}

}
