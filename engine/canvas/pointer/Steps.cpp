/*
 * Registers the script steps that look for widgets, tap, drag and type. Each step is a routine
 * that runs over several frames: it finds its widget by name, then drives finger 0 or the keyboard
 * through the calls that take input, so the widgets answer with their usual events. A step fails
 * by throwing, mostly from FindWidget or TouchPoint.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Fingers.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/frame/Clock.h"
#include "engine/script/Script.h"

// What scripts do with widgets: what a finger can, and no more.
namespace engine {

static std::string Joined(const ScriptWords& words, size_t from)
{
    std::string text;
    for (size_t i = from; i < words.size(); i++) text += (i > from ? " " : "") + words[i];
    return text;
}
// In view, with nothing over it, while touches count.
static bool IsWithinReach(const std::string& name)
{
    try
    {
        SeenWidget widget = FindWidget(name);
        // When nothing at that point takes touches, nothing can cover the widget either.
        // TouchPoint would throw then, so it is left out, and a plain label can be waited for.
        if (!WidgetsUnder(widget.area.Middle()).empty()) TouchPoint(widget);
    }
    catch (const std::exception&) { return false; }
    return AreTouchesOn();
}

// The words are taken by value, here and in the other steps: a coroutine keeps its own copy, while
// a reference could dangle after the first co_await.
static Routine WaitForWidget(ScriptWords words)
{
    double end = UnscaledTime() + (words.size() > 1 ? ScriptNumber(words[1]) : 5);
    while (!IsWithinReach(words[0]) && UnscaledTime() < end) co_await NextFrame();
    FindWidget(words[0]);
}
static Routine TapWidget(ScriptWords words)
{
    // TouchPoint throws before the finger goes down, so a failed tap leaves no finger pressed.
    FingerDown(0, TouchPoint(FindWidget(words[0])));
    co_await NextFrame();
    FingerUp(0);
    co_await NextFrame();
}
static Routine DragWidget(ScriptWords words)
{
    constexpr int steps = 12;
    // Both points are fixed before the press; a target that moves during the drag isn't followed.
    // Only the start must be free to touch, the target just has to be visible.
    Vector2 from = TouchPoint(FindWidget(words[0])), to = FindWidget(words[1]).area.Middle();
    FingerDown(0, from);
    for (int i = 1; i <= steps; i++)
    {
        co_await NextFrame();
        // From x = 100 to 220, step 3 of 12 is at 130, and the last one is at the target.
        FingerMoved(0, from + (to - from) * (float(i) / steps));
    }
    co_await NextFrame();
    FingerUp(0);
    co_await NextFrame();
}
// Instead of what stands in the field.
static Routine TypeWords(ScriptWords words)
{
    Ref<InputField> field = FocusedField();
    if (!field) throw std::runtime_error("no field was tapped to write in");
    // Back deletes before the caret, so the caret must be at the end for the loop to empty the
    // field.
    TypeKey(TypedKey::End);
    while (field && !field->Text().empty())
    {
        std::string before = field->Text();
        TypeKey(TypedKey::Back);
        // Ends the loop when Back had no effect, for example because a handler of OnChange put the
        // text back; otherwise it would never end.
        if (field->Text() == before) break;
    }
    TypeText(Joined(words, 0));
    co_await NextFrame();
    TypeKey(TypedKey::Enter);
    co_await NextFrame();
}
static Routine PrintWidgets(ScriptWords)
{
    std::fputs(ListWidgets().c_str(), stdout);
    std::fflush(stdout);
    co_return;
}
static Routine ExpectWidget(ScriptWords words)
{
    SeenWidget widget = FindWidget(words[0]);
    std::string wanted = Joined(words, 1);
    // With only a name, being in view is enough. The remaining words are joined by single spaces
    // and must equal the whole text.
    if (words.size() > 1 && widget.text != wanted) throw std::runtime_error("it says \"" + widget.text + "\"");
    co_return;
}

static std::string Witness() { return "In view:\n" + ListWidgets(); }
// The variable exists only for its initializer, which registers the steps during static
// initialization.
static const bool added = [] {
    AddScriptStep("until WIDGET [SECONDS]", WaitForWidget);
    AddScriptStep("tap WIDGET", TapWidget);
    AddScriptStep("drag WIDGET WIDGET", DragWidget);
    AddScriptStep("type TEXT", TypeWords);
    AddScriptStep("widgets", PrintWidgets);
    AddScriptStep("expect WIDGET [TEXT]", ExpectWidget);
    SetScriptWitness(Witness);
    return true;
}();

}
