#include "engine/base/Random.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/ui/windowing/WindowsManager.h"
#include "tests/lives/Life.h"
#include <cstdio>

// A child has got hold of the phone: it touches whatever it sees, slides things about, runs, and presses the back key. Nothing may break by that,
// and no window may keep it for ever.
namespace lives {

static std::string TopWindow()
{
    Ref<ui::IWindowController> window = ui::WindowsManager::GetCurrentWindow();
    return window ? window->GetScreenId() : "";
}
static std::vector<SeenWidget> Touchable()
{
    std::vector<SeenWidget> found = SeenWidgets();
    std::erase_if(found, [](const SeenWidget& widget) {
        SceneObject* object = widget.object.Get();
        return !Above<IClick>(object) && !Above<IPress>(object) && !Above<IDrag>(object);
    });
    return found;
}

// ---- what it does
static Routine PressBack()
{
    HoldButton("Back", true);
    co_await NextFrame();
    HoldButton("Back", false);
}
static Routine Run(Vector2 way, float seconds)
{
    HoldAxis("Horizontal", way.x);
    HoldAxis("Vertical", way.y);
    co_await Pause(seconds);
    HoldAxis("Horizontal", {});
    HoldAxis("Vertical", {});
}

static Routine DoAnything(Random& dice, const std::vector<SeenWidget>& seen)
{
    auto any = [&]() -> const SeenWidget& { return seen[size_t(dice.Range(0, int(seen.size())))]; };
    const SeenWidget &one = any(), &other = any();
    auto told = [](const std::string& deed, Routine act) {
        std::printf("%.1f %s: %s\n", Time(), TopWindow().c_str(), deed.c_str());
        return act;
    };
    const float wish = dice.Value();
    if (wish < 0.12f)
        return told("back", PressBack());
    if (wish < 0.25f)
        return told("run", Run({dice.Range(-1.f, 1.f), dice.Range(-1.f, 1.f)}, dice.Range(0.2f, 3.f)));
    if (wish < 0.35f)
        return told("slide " + one.path, Slide(one.area.Middle(), other.area.Middle(), dice.Range(2, 15)));
    if (wish < 0.5f)
        return told("hold " + one.path, TapAt(one.area.Middle(), dice.Range(0.3f, 1.5f)));
    return told("tap " + one.path, TapAt(one.area.Middle()));
}
static Routine Play(ScriptWords words)
{
    constexpr int Many = 400;
    Random dice(int(ScriptNumber(words[1])));
    std::string window;
    int deeds = 0;                                       // how many things in a row the child has done in that window
    for (double end = UnscaledTime() + ScriptNumber(words[0]) * 60; UnscaledTime() < end;)
    {
        const std::vector<SeenWidget> seen = Touchable();
        if (!seen.empty() && AreTouchesOn())
        {
            deeds = std::exchange(window, TopWindow()) == TopWindow() ? deeds + 1 : 0;
            if (deeds > Many && window != "game")
                throw std::runtime_error("nobody gets out of the window " + window);
            co_await DoAnything(dice, seen);
        }
        co_await NextFrame();
        co_await Pause(dice.Range(0.f, 0.5f));
    }
}
static const bool added = (AddScriptStep("child MINUTES SEED", Play), true);

}
