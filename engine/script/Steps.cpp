#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Photo.h"
#include "engine/frame/Clock.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Surroundings.h"
#include "engine/script/Script.h"
#include "engine/window/Display.h"
#include "engine/window/Fingers.h"
#include "engine/window/SecondTap.h"
#include <cstdio>
#include <filesystem>

// The steps of scripts. They only do what a player can do. The game can add others.
namespace engine {

static Routine Wait(ScriptWords), Say(ScriptWords), End(ScriptWords), WaitForWidget(ScriptWords), ExpectWidget(ScriptWords), PrintWidgets(ScriptWords), TapWidget(ScriptWords),
    DragWidget(ScriptWords), TypeWords(ScriptWords), PutFinger(ScriptWords), HoldWidget(ScriptWords), LiftFinger(ScriptWords), PressButton(ScriptWords), MoveStick(ScriptWords), SavePicture(ScriptWords),
    ChangeScreen(ScriptWords), HideEdges(ScriptWords), ExpectInside(ScriptWords);

static const bool added = [] {
    AddScriptStep("wait SECONDS", Wait);
    AddScriptStep("log TEXT", Say);
    AddScriptStep("quit", End);

    // A widget is named by the end of its path or by the text that it shows; "btnTake#2" is the second of several.
    AddScriptStep("until WIDGET [SECONDS]", WaitForWidget);          // waits until it can be touched, at most 5 seconds by default; fails when it isn't visible then
    AddScriptStep("expect WIDGET [TEXT]", ExpectWidget);
    AddScriptStep("widgets", PrintWidgets);
    AddScriptStep("tap WIDGET", TapWidget);
    AddScriptStep("drag WIDGET WIDGET", DragWidget);
    AddScriptStep("type TEXT", TypeWords);                           // replaces the text of the field that was tapped

    // Puts finger 1, 2 … on the screen, where 0 0 is the upper left corner and 1 1 the lower right one. A finger that is already down slides there.
    AddScriptStep("finger NUMBER X Y [SECONDS]", PutFinger);
    AddScriptStep("touch NUMBER WIDGET [SECONDS]", HoldWidget);      // puts that finger on a widget until it is lifted
    AddScriptStep("lift NUMBER", LiftFinger);

    AddScriptStep("press BUTTON [SECONDS]", PressButton);            // by its name in the content file with the controls
    AddScriptStep("stick X Y SECONDS", MoveStick);                   // -1…1; X: to the right, Y: up

    AddScriptStep("picture FILE", SavePicture);
    AddScriptStep("screen WIDTH HEIGHT", ChangeScreen);              // sets the size of the screen in pixels
    AddScriptStep("notch LEFT TOP RIGHT BOTTOM", HideEdges);         // hides so many pixels at the edges
    AddScriptStep("inside", ExpectInside);                           // fails when a text or a button is hidden there
    return true;
}();

static std::string Joined(const ScriptWords& words, size_t from)
{
    std::string text;
    for (size_t i = from; i < words.size(); i++) text += (i > from ? " " : "") + words[i];
    return text;
}
static Routine Pass(float seconds)
{
    double end = UnscaledTime() + seconds;
    co_await Until([end] { return UnscaledTime() >= end; });
}

static Routine Wait(ScriptWords words) { co_await Pass(ScriptNumber(words[0])); }
static Routine Say(ScriptWords words)
{
    std::printf("%s\n", Joined(words, 0).c_str());
    std::fflush(stdout);
    co_return;
}
static Routine End(ScriptWords)
{
    ScriptRunner::Quit();
    co_return;
}

// ---- widgets
// Whether touches go through an object, as with messages.
static bool LetsTouchesThrough(SceneObject& object)
{
    const Rect* rect = Part<Rect>(object);
    return (rect && !rect->IsTouchable()) || (object.Parent() && LetsTouchesThrough(*object.Parent()));
}
bool IsWithinReach(const std::string& name)
{
    try
    {
        SeenWidget widget = FindWidget(name);
        bool isTouched = Above<IClick>(widget.object.Get()) || Above<IPress>(widget.object.Get()); // other widgets only have to be visible
        if (!isTouched && LetsTouchesThrough(*widget.object)) return AreTouchesOn();
        if (const Rect* rect = isTouched ? Part<Rect>(*widget.object) : nullptr; rect && rect->IsLocked()) return false;
        if (isTouched || !WidgetsUnder(widget.area.Middle()).empty()) TouchPoint(widget);
    }
    catch (const std::exception&) { return false; }
    return AreTouchesOn();
}
static Routine WaitForWidget(ScriptWords words)
{
    double end = UnscaledTime() + (words.size() > 1 ? ScriptNumber(words[1]) : 5);
    while (!IsWithinReach(words[0]) && UnscaledTime() < end) co_await NextFrame();
    FindWidget(words[0]);
}
static Routine ExpectWidget(ScriptWords words)
{
    SeenWidget widget = FindWidget(words[0]);
    std::string wanted = Joined(words, 1);
    if (words.size() > 1 && widget.text != wanted) throw std::runtime_error("it says \"" + widget.text + "\"");
    co_return;
}
static Routine PrintWidgets(ScriptWords)
{
    std::fputs(ListWidgets().c_str(), stdout);
    std::fflush(stdout);
    co_return;
}
static Routine TapWidget(ScriptWords words)
{
    constexpr double Longest = 1;                // seconds: after that, a player has seen what is there, and taps it
    for (const double end = UnscaledTime() + Longest; UnscaledTime() < end && (!AreTouchesOn() || HasJustCome(TouchPoint(FindWidget(words[0]))));) co_await NextFrame();
    FingerDown(0, TouchPoint(FindWidget(words[0])));
    co_await NextFrame();
    FingerUp(0);
    co_await NextFrame();
}
static Routine DragWidget(ScriptWords words)
{
    constexpr int steps = 12;
    Vector2 from = TouchPoint(FindWidget(words[0])), to = FindWidget(words[1]).area.Middle();
    FingerDown(0, from);
    for (int i = 1; i <= steps; i++)
    {
        co_await NextFrame();
        FingerMoved(0, from + (to - from) * (float(i) / steps));
    }
    co_await NextFrame();
    FingerUp(0);
    co_await NextFrame();
}
static Routine TypeWords(ScriptWords words)
{
    Ref<InputField> field = FocusedField();
    if (!field) throw std::runtime_error("no field was tapped to write in");
    TypeKey(TypedKey::End);
    while (field && !field->Text().empty())
    {
        std::string before = field->Text();
        TypeKey(TypedKey::Back);
        if (field->Text() == before) break;
    }
    TypeText(Joined(words, 0));
    co_await NextFrame();
    TypeKey(TypedKey::Enter);
    co_await NextFrame();
}

// ---- fingers
static int FingerNumber(const std::string& word)
{
    int finger = ParseInt(word).value_or(0);             // 0 is the mouse, with which `tap` works
    if (finger < 1) throw std::runtime_error("fingers are 1, 2 …");
    return finger;
}
static Routine PutFinger(ScriptWords words)
{
    int finger = FingerNumber(words[0]);
    Vector2 screen = Canvas::Screen(), to{ScriptNumber(words[1]) * screen.x, ScriptNumber(words[2]) * screen.y};
    float seconds = words.size() > 3 ? ScriptNumber(words[3]) : 0.2f;
    std::optional<Vector2> from = FingerAt(finger);
    if (!from) FingerDown(finger, to);
    double start = UnscaledTime();
    for (float share = 0; share < 1;)
    {
        co_await NextFrame();
        share = seconds > 0 ? Clamp01(float(UnscaledTime() - start) / seconds) : 1;
        if (from) FingerMoved(finger, Lerp(*from, to, share));
    }
    co_await NextFrame();
}
static Routine HoldWidget(ScriptWords words)
{
    FingerDown(FingerNumber(words[0]), TouchPoint(FindWidget(words[1])));
    co_await Pass(words.size() > 2 ? ScriptNumber(words[2]) : 0.2f);
}
static Routine LiftFinger(ScriptWords words)
{
    FingerUp(FingerNumber(words[0]));
    co_await NextFrame();
}

// ---- buttons and the stick
static Routine PressButton(ScriptWords words)
{
    if (const std::vector<std::string> names = ButtonNames(); std::ranges::find(names, words[0]) == names.end())
        throw std::runtime_error("there is no such button, but " + Join(names, ", "));
    HoldButton(words[0], true);
    co_await Pass(words.size() > 1 ? ScriptNumber(words[1]) : 0.1f);
    HoldButton(words[0], false);
}
static Routine MoveStick(ScriptWords words)
{
    HoldAxis("Horizontal", ScriptNumber(words[0]));
    HoldAxis("Vertical", ScriptNumber(words[1]));
    co_await Pass(ScriptNumber(words[2]));
    HoldAxis("Horizontal", {});
    HoldAxis("Vertical", {});
}

// ---- the screen
static void ShowPicture()
{
    if (IsPictureSeen()) return;
    SetPictureSeen(true);
    for (const Ref<Particles>& particles : FindAll<Particles>()) particles->CatchUp();
    for (const Ref<Photo>& photo : FindAll<Photo>()) photo->CatchUp();
}
// Saves what the player sees. Without a window, it draws this one picture in memory.
static Routine SavePicture(ScriptWords words)
{
    co_await EndOfFrame();                               // when everything has moved in this frame
    ShowPicture();
    std::unique_ptr<Display> own;
    if (!Display::Current()) own = std::make_unique<Display>(Display::Wish{.width = ThisDevice().width, .height = ThisDevice().height, .offscreen = true});
    if (std::filesystem::path folder = std::filesystem::path(words[0]).parent_path(); !folder.empty()) std::filesystem::create_directories(folder);
    std::shared_ptr<Texture> picture = Display::Current()->Picture();
    const std::vector<uint32_t>& texels = picture->Texels();
    if (std::all_of(texels.begin(), texels.end(), [&](uint32_t texel) { return texel == texels[0]; })) throw std::runtime_error("there is nothing to see");
    if (!WritePicture(*picture, words[0])) throw std::runtime_error("it can't be written");
}
static Routine ChangeScreen(ScriptWords words)
{
    int width = int(ScriptNumber(words[0])), height = int(ScriptNumber(words[1]));
    if (width < 1 || height < 1) throw std::runtime_error("a screen has more pixels");
    if (Display* display = Display::Current()) display->SetSize(width, height);
    else
    {
        ThisDevice().width = width;
        ThisDevice().height = height;
        Canvas::SetScreen(width, height);
    }
    co_await NextFrame();
}

static Routine HideEdges(ScriptWords words)
{
    ThisDevice().unsafe = {ScriptNumber(words[0]), ScriptNumber(words[1]), ScriptNumber(words[2]), ScriptNumber(words[3])};
    Canvas::SetScreen(ThisDevice().width, ThisDevice().height);
    co_await NextFrame();
}
static Routine ExpectInside(ScriptWords)
{
    const auto& hidden = ThisDevice().unsafe;
    Vector2 end = Canvas::Screen() - Vector2{hidden.right, hidden.bottom};
    std::string outside;
    for (const SeenWidget& widget : SeenWidgets())
        if (const Area& a = widget.area; (!widget.text.empty() || widget.kind == "Button") && (a.x < hidden.left - 1 || a.y < hidden.top - 1 || a.x + a.width > end.x + 1 || a.y + a.height > end.y + 1))
            outside += "\n" + widget.path + " " + widget.text;
    if (!outside.empty()) throw std::runtime_error("can't be seen whole:" + outside);
    co_return;
}

}
