#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "engine/canvas/widgets/Toggle.h"
#include "engine/canvas/widgets/TouchRoom.h"
#include "engine/frame/Clock.h"
#include "engine/input/Device.h"
#include "engine/script/Script.h"
#include "game/ui/toasts/NotificationBase.h"
#include "game/windows/map/BaseMapManager.h"

// Checks on phones and tablets that no texts lie over each other, and that a thumb can hit every button.
namespace debug {

struct Seen : SeenWidget
{
    Area words;                                          // in pixels
};
static std::string Describe(const SeenWidget& widget) { return widget.path + (widget.text.empty() ? "" : " \"" + widget.text + "\""); }

static Area OnScreen(const Rect& rect, Area area)
{
    const Area whole = rect.OnCanvas();
    const Vector2 from = rect.ToScreen({area.x - whole.x, area.y - whole.y}), to = rect.ToScreen({area.Right() - whole.x, area.Bottom() - whole.y});
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}
// Whether an open window lies over it: such texts needn't be readable.
static bool IsCovered(const SeenWidget& widget)
{
    const Ref<Canvas> own = widget.object->GetInParents<Canvas>();
    return std::ranges::any_of(WidgetsUnder(widget.area.Middle()), [&](Rect* over) { return over->Canvas()->Order() > own->Order(); });
}
// Whether it hides all texts that were drawn before it.
static bool IsWholeFace(const SeenWidget& widget)
{
    const Plate* plate = Part<Plate>(*widget.object);
    return plate && plate->Fill().a >= 1 && plate->Rect().Opacity() >= 1;
}
static std::vector<Seen> WhatIsSeen()
{
    std::vector<Seen> all;
    for (const SeenWidget& widget : SeenWidgets())
        if (!IsCovered(widget) && !widget.object->GetInParents<ui::NotificationBase>() && !widget.object->GetInParents<windows::BaseMapManager>()) // messages disappear soon, and the map can be moved
        {
            if (IsWholeFace(widget))
                std::erase_if(all, [&](const Seen& below) { return below.words.width > 0 && widget.area.Contains(below.words.Middle()); });
            Label* label = widget.text.empty() ? nullptr : Part<Label>(*widget.object);
            all.push_back({widget, label ? Overlap(OnScreen(label->Rect(), label->Words()), widget.area) : Area()});
        }
    return all;
}

// ---- words
static bool AreOverlapping(const Seen& one, const Seen& other)
{
    const Area both = Overlap(one.words, other.words);
    return both.width > 2 && both.height > 4;            // pixels; lines may touch
}
static std::vector<std::string> WordsOverWords(const std::vector<Seen>& all)
{
    std::vector<std::string> found;
    for (size_t i = 0; i < all.size(); i++)
        for (size_t j = i + 1; j < all.size(); j++)
            if (AreOverlapping(all[i], all[j]))
                found.push_back(Describe(all[i]) + " lies under " + Describe(all[j]));
    return found;
}

// Whether a task's arrow lies over the other widget. Its picture has an empty margin.
static bool IsArrowOver(const Seen& one, const Seen& other)
{
    const float margin = one.area.width / 7;
    const Area both = Overlap(one.area.Inside(margin), other.words);
    return one.path.ends_with("quest-arrow/picture") && both.width > 2 && both.height > 2;
}

// ---- touches
// Whether a list shows only a part of it.
static bool IsCutOff(const SeenWidget& widget)
{
    const Rect& rect = *Part<Rect>(*widget.object);
    const Area whole = OnScreen(rect, rect.OnCanvas());
    return widget.area.width < whole.width - 1 || widget.area.height < whole.height - 1;
}
static bool IsButton(const SeenWidget& widget) { return widget.object->Get<Button>() || widget.object->Get<Toggle>(); }

// How long the button is for a thumb along that direction, on both sides of its middle together.
static float TouchLength(const SeenWidget& button, Vector2 way)
{
    constexpr float Step = 4, Far = 60;                  // units
    float length = 0;
    for (float side : {-1.f, 1.f})
        for (float at = 0; at < Far; at += Step, length += Step)
        {
            const std::vector<Rect*> under = WidgetsUnder(button.area.Middle() + way * (side * at * Canvas::PixelsPerUnit()));
            if (under.empty() || Above<IClick>(&under[0]->Object()).Get() != Part<IClick>(*button.object))
                break;
        }
    return length;
}
static bool IsHardToTouch(const SeenWidget& button)
{
    constexpr float Least = 64;                          // units, over 5 mm on a phone
    return !IsCutOff(button) && std::min(TouchLength(button, {1, 0}), TouchLength(button, {0, 1})) < Least;
}

static std::string FindFaults()
{
    std::string faults;
    const std::vector<Seen> all = WhatIsSeen();
    for (const std::string& fault : WordsOverWords(all))
        faults += "\n  " + fault;
    for (const Seen& seen : all)
    {
        if (IsButton(seen) && IsHardToTouch(seen))
            faults += "\n  " + Describe(seen) + " is hard to touch";
        for (const Seen& words : all)
            if (IsArrowOver(seen, words))
                faults += "\n  an arrow lies over " + Describe(words);
    }
    return faults;
}
static Routine ExpectReadable(ScriptWords)
{
    const std::pair own{ThisDevice().width, ThisDevice().height};
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {2340, 1080}, {960, 540}, own})
    {
        co_await ScriptLine(Format("screen {0} {1}", width, height));
        co_await ScriptLine("wait 0.3");
        if (const std::string faults = FindFaults(); !faults.empty())
            throw std::runtime_error(Format("on a screen of {0} x {1}:", width, height) + faults);
    }
}

// ---- all the while
// Looks again and again. Texts that lie over others only for a moment are no fault.
static Routine ReadAlong()
{
    constexpr double Pause = 0.5;                        // seconds between two looks
    std::vector<std::string> before;
    while (true)
    {
        co_await Until([next = UnscaledTime() + Pause] { return UnscaledTime() >= next; }); // also while the game stands still
        std::vector<std::string> now = WordsOverWords(WhatIsSeen());
        for (const std::string& fault : now)
            if (std::ranges::find(before, fault) != before.end())
                LogError(fault);
        before = std::move(now);
    }
}
static Routine BeginToRead(ScriptWords)
{
    Find<ScriptRunner>()->Start(ReadAlong());
    co_await NextFrame();
}

static const bool added = (AddScriptStep("read-along", BeginToRead), AddScriptStep("readable", ExpectReadable), true);

}
