/*
 * Walks the player to random goals on three screen sizes and looks in each frame of the walk
 * whether the signs over the world are hidden. WhatHangsOverTheWorld collects the signs shown at
 * that moment, and FindFault names the first thing wrong with one of them, or returns an empty
 * string. ExpectSignsSeen steers with WalkTowards, counts the faults by screen, sign and kind,
 * then restores the screen's own size and fails if there was any fault.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Device.h"
#include "engine/navigation/Navigation.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "tests/steps/Walking.h"
#include "game/ui/UIManager.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"

// Whether signs and words over the world can be seen, wherever he walks.
namespace debug {

struct Sign
{
    std::string name;
    Area area;                                           // without its tip
    std::vector<Vector2> tip;                            // what one sees of it
};
static std::vector<Sign> WhatHangsOverTheWorld()
{
    constexpr float Step = 8, Faint = 0.5f;              // units of the canvas; opacity
    std::vector<Sign> signs;
    for (const Ref<windows::BubbleTip>& tip : FindAll<windows::BubbleTip>())
    {
        const Ref<ui::InworldTransformFollower> follower = tip.Object().GetInParents<ui::InworldTransformFollower>();
        const Rect& bubble = *Part<Rect>(*tip.Object().Parent());
        // The follower and its target must be tested before the opacities, since these are read
        // through the follower. Signs that are half faded or more are left out, as nobody is
        // expected to read them.
        if (!follower || !follower->Target() || std::min(Part<Rect>(follower.Object())->Opacity(), bubble.Opacity()) < Faint)
            continue;
        Sign sign{follower.Object().Name() + " of " + follower->Target()->Parent()->Name(), bubble.OnCanvas(), {}};
        // The way is the tip's own upward direction as it lies on the screen, so a turned tip is
        // followed too. Only the start needs dividing into canvas units, because the way is
        // normalized.
        const Vector2 from = tip->Rect().ToScreen({1, 1}) / Canvas::PixelsPerUnit(), way = Normalized(tip->Rect().ToScreen({1, 2}) - tip->Rect().ToScreen({1, 1}));
        // A tip 20 units long is tried at 0, 8 and 16. Points within the bubble are dropped, so
        // the tip is judged by what sticks out of it.
        for (float at = 0; at < tip->Length(); at += Step)
            if (const Vector2 point = from + way * at; !sign.area.Contains(point))
                sign.tip.push_back(point);
        signs.push_back(sign);
    }
    return signs;
}
// The sign has to be an element of that same list, not a copy: it is told from the others by its
// address, and a copy would be found lying over itself. The tests run in order, so a sign gets one
// fault per look, even if several apply.
static std::string FindFault(const Sign& sign, const std::vector<Sign>& all)
{
    constexpr float Edge = 2, Most = 14;                 // units of the canvas; so far two may lie over each other
    const Area seen = sign.area.Inside(Edge);
    const Vector2 screen = ui::UIManager::ScreenSize();
    if (!windows::IsCovering(seen, {{0, 0, screen.x, screen.y}}))
        return {};                                       // it has left the picture with its thing
    if (seen.x < 0 || seen.y < 0 || seen.Right() > screen.x || seen.Bottom() > screen.y)
        return "cut off";
    if (windows::IsCovering(seen, windows::WhereButtonsAre()))
        return "under a button";
    if (std::ranges::any_of(all, [&](const Sign& other) { return &other != &sign && windows::IsCovering(sign.area.Inside(Most), {other.area}); }))
        return "over another";
    const std::vector<Area> hidden = windows::WhatHidesTips();
    if (std::ranges::any_of(sign.tip, [&](Vector2 point) { return windows::IsCovering({point.x, point.y, 1, 1}, hidden); }))
        return "with its tip under a button";
    return {};
}
static Routine ExpectSignsSeen(ScriptWords words)
{
    constexpr float Edge = 25, There = 1;                // metres
    constexpr double Patience = 15;                      // seconds for each way
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    if (!person)
        throw std::runtime_error("nobody is here");
    const std::pair own{ThisDevice().width, ThisDevice().height};
    int looks = 0, hidden = 0;
    std::map<std::string, std::pair<int, std::string>> faults;
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {2340, 1080}})
    {
        co_await ScriptLine(Format("screen {0} {1}", width, height));
        co_await ScriptLine("wait 0.5");
        // The same seed for each screen gives the same row of goals, so the sizes can be compared.
        Random random(1);
        for (const double end = Time() + ScriptNumber(words[0]); Time() < end;)
        {
            const Vector3 goal = NearestOnMesh({random.Range(-Edge, Edge), 0, random.Range(-Edge, Edge)}, Edge).value_or(person.Object().Position());
            // A goal that isn't reached within 15 seconds is given up for another. The signs are
            // gathered anew for each frame, since they move with the picture.
            for (const double late = std::min(end, Time() + Patience); Time() < late && WalkTowards(goal) > There; co_await NextFrame())
                for (const std::vector<Sign> signs = WhatHangsOverTheWorld(); const Sign& sign : signs)
                {
                    looks++;
                    const std::string fault = FindFault(sign, signs);
                    if (fault.empty())
                        continue;
                    hidden++;
                    // A new entry starts with a count of zero, so the place is noted at the first
                    // fault only.
                    auto& [count, where] = faults[Format("{0} x {1}: {2} {3}", width, height, sign.name, fault)];
                    const Vector3 here = person.Object().Position();
                    if (count++ == 0)
                        where = Format("{0:0.0} {1:0.0}", here.x, here.z);
                }
            // Needed when a goal is already within a metre: the inner loop then never waits, and
            // without this the time would stand still and the outer loop never end.
            co_await NextFrame();
        }
    }
    LetGoOfStick();
    co_await ScriptLine(Format("screen {0} {1}", own.first, own.second));
    LogInfo(Format("{0} looks at signs, {1} of them hidden", looks, hidden));
    std::string list;
    for (const auto& [what, times] : faults)
        list += Format("\n  {0}, {1} times, first at {2}", what, times.first, times.second);
    if (hidden > 0)
        throw std::runtime_error("one doesn't see all of them:" + list);
}

static const bool added = (AddScriptStep("signs-seen SECONDS", ExpectSignsSeen), true);

}
