/*
 * Works through the testers' window as a finger would, by touching widgets and typing keys.
 * TurnPage picks a page on the slider; UseRows then goes through the rows of the window and has
 * Choose, Write or Tap deal with each widget by its kind. All touches but the camera's drag go
 * through Tap, which fails if something else stays on top. Widgets are looked up by row and
 * number, because using one may replace the others.
 */
#include "engine/canvas/lists/ScrollView.h"
#include "engine/canvas/Canvas.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/debug/DebugWindowController.h"
#include "game/debug/cells/DebugCells.h"
#include "game/debug/panels/CommonPanel.h"

// Steps of scripts for the testers' window. They only use a finger.
namespace debug {

// Taps on the widget, at that share of its width from the left. Scrolls there first, and waits until no message lies over it.
static Routine Tap(SceneObject& widget, float across = 0.5f)
{
    constexpr float Patience = 8;                                // seconds
    Rect& rect = *Part<Rect>(widget);
    if (Ref<ScrollView> list = widget.GetInParents<ScrollView>())
        list->Center(rect);
    // Scrolling has just moved the widget, so the canvas is brought up to date before the point is
    // worked out.
    rect.Canvas()->Prepare();
    Vector2 point = rect.ToScreen({rect.Box().width * across, rect.Box().height / 2});
    for (double end = UnscaledTime() + Patience;; co_await NextFrame())
    {
        std::vector<Rect*> under = WidgetsUnder(point);
        // A label or picture inside the widget may be what the finger meets first; that counts as
        // the widget.
        if (!under.empty() && under[0]->Object().IsPartOf(widget))
            break;
        if (UnscaledTime() > end)
            throw std::runtime_error("\"" + widget.Path() + "\" can't be touched");
    }
    FingerDown(0, point);
    FingerUp(0);
    // Callers rely on this frame: they look for the effect of the tap right after it.
    co_await NextFrame();
}

// Throws instead of returning null, so callers can use the result unchecked.
static Ref<DebugWindowView> Window()
{
    Ref<DebugWindowView> window = Find<DebugWindowView>();
    return window ? window : throw std::runtime_error("testers' window isn't open");
}
static Routine TurnPage(ScriptWords words)
{
    const std::vector<Ref<BaseDebugPanel>>& pages = Window()->Panels();
    auto page = std::ranges::find(pages, words[0], [](const Ref<BaseDebugPanel>& each) { return each->PanelName(); });
    if (page == pages.end())
        throw std::invalid_argument("there is no page \"" + words[0] + "\"");
    constexpr float knob = 20;
    SceneObject& slider = Window()->sliderDebugPanel.Object();
    float end = knob / Part<Rect>(slider)->Box().width;
    // The knob's middle can't reach the slider's ends, so 20 units are left out at both. On a
    // slider 400 wide with 5 pages, the third is at 0.05 + 0.9 * 2 / 4 = 0.5. There must be at
    // least two pages, as it divides by one less than their number.
    co_await Tap(slider, end + (1 - 2 * end) * float(page - pages.begin()) / float(pages.size() - 1));
    if (!(*page).Object().IsActive())
        throw std::runtime_error("it stays on another page");
}

// The widget with that number in a row. It has to be looked for each time, since using one may have made all rows anew.
static Ref<Component> WidgetOf(size_t row, size_t number)
{
    std::vector<Ref<BaseDebug>> rows = Window().Object().GetAllInChildren<BaseDebug>();
    if (row >= rows.size())
        return nullptr;
    // The number is counted down only at parts that can be used, since it stands last in the
    // condition. With 1, the first such part lowers it to 0 and the second is returned.
    for (const Ref<Component>& part : rows[row].Object().GetAllInChildren<Component>())
        if ((part.Object().Get<ui::SimpleButton>().Get() == part.Get() || dynamic_cast<Toggle*>(part.Get()) || dynamic_cast<Dropdown*>(part.Get()) || dynamic_cast<InputField*>(part.Get()))
            && number-- == 0)
            return part;
    return nullptr;
}
// Chooses another entry, and then the first one again.
static Routine Choose(size_t row, size_t number)
{
    std::optional<int> first;
    for (int times = 0; times < 2; times++)
    {
        auto* list = dynamic_cast<Dropdown*>(WidgetOf(row, number).Get());
        if (!list || list->Options().size() < 2)
            co_return;
        // In the first round this is entry 0, or 1 if 0 is already chosen. In the second it is the
        // value remembered from the first: from 2 it goes to 0 and back to 2.
        size_t wanted = size_t(first.value_or(list->Value() == 0));
        first = list->Value();
        co_await Tap(list->Object());
        std::vector<Ref<DropdownRow>> choices = FindAll<DropdownRow>();
        co_await Tap(choices.at(wanted).Object());
    }
}
static Routine Write(InputField& field)
{
    std::string text = field.Text();
    co_await Tap(field.Object());
    TypeKey(TypedKey::End);
    // One key for each byte, which is enough to empty the field whatever letters are in it.
    for (size_t i = 0; i < text.size(); i++)
        TypeKey(TypedKey::Back);
    // A zero becomes a one; any other text is entered again as it was.
    TypeText(text == "0" ? "1" : text);
    TypeKey(TypedKey::Enter);
    co_await NextFrame();
}
static Routine LookRound(FreeCamera& camera)
{
    constexpr int steps = 10;
    Vector2 screen = Canvas::Screen();
    FingerDown(0, screen / 2);
    for (int i = 1; i <= steps; i++)
    {
        co_await NextFrame();
        // Moves a little in each frame, from the middle of the screen to 0.9 of its width and
        // height, so that it arrives as a drag.
        FingerMoved(0, screen * (0.5f + 0.04f * float(i)));
    }
    FingerUp(0);
    co_await NextFrame();
    co_await Tap(*camera.Object().Parent()->FindPart("btnCloseFreeCamera"));
}

// Uses everything in these rows. Switches are switched back; sliders stay at their upper end.
static Routine UseRows(ScriptWords words)
{
    size_t count = 0;
    // The rows are counted again each time, as they may have become more or fewer. A row is done
    // when it has no widget with the next number.
    for (; count < Window().Object().GetAllInChildren<BaseDebug>().size(); count++)
        for (size_t i = 0; Ref<Component> widget = WidgetOf(count, i); i++)
        {
            if (dynamic_cast<Dropdown*>(widget.Get()))
                co_await Choose(count, i);
            else if (auto* field = dynamic_cast<InputField*>(widget.Get()))
                co_await Write(*field);
            else
                co_await Tap(widget.Object());
            if (dynamic_cast<Toggle*>(widget.Get()))
                co_await Tap(widget.Object());
            // Any widget may have opened the camera, so it is looked for after each and closed
            // before the next is touched.
            if (Ref<FreeCamera> camera = Find<FreeCamera>())
                co_await LookRound(*camera);
        }
    for (const Ref<ScrollView>& list : Window().Object().GetAllInChildren<ScrollView>())
        list->SetPosition({0, 1});
    LogInfo(Format("{0} rows", count));
    if (!words.empty() && float(count) < ScriptNumber(words[0]))
        throw std::runtime_error(Format("there are only {0} rows", count));
}

static const bool added = (AddScriptStep("page NAME", TurnPage), AddScriptStep("rows [LEAST]", UseRows), true);

}
