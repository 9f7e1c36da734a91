#include "engine/window/Fingers.h"
#include "engine/base/Handler.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/window/Answers.h"
#include "engine/window/SecondTap.h"

namespace engine {

namespace {
struct Finger
{
    Pointer pointer;
    std::vector<Ref<SceneObject>> entered;
    Ref<SceneObject> clicked;                    // the object that gets the click if the finger is lifted now
    Vector2 met;                                 // the place on that object where it went down
};
using FingerRef = std::shared_ptr<Finger>;       // shared, since a handler may end the touch that it is told about
std::map<int, FingerRef> fingers;
int threshold = 12;
bool touchesOn = true, multiTouch = true, isAnswering = false;
double pausedUntil = -100;
std::map<int, Vector2> waiting;                  // fingers whose touch didn't count when they went down

// Calls a handler. An exception in it is logged, and the other handlers are still called.
template<class Interface, class... Args> void Tell(const Ref<Interface>& taker, void (Interface::*operation)(Args...), std::type_identity_t<Args>... args)
{
    if (!taker) return;
    const bool before = std::exchange(isAnswering, true);
    try { ((*taker).*operation)(std::forward<Args>(args)...); }
    catch (...) { LogFailure(taker.Life(), "touch"); }
    isAnswering = before;
}
// Calls all components on an object that take such events. There can be several, such as a button and a list's cell.
template<class Interface> void TellAll(Ref<SceneObject> on, void (Interface::*event)(Pointer&), Pointer& p)
{
    if (on)
        for (const Ref<Interface>& taker : on->GetAll<Interface>()) Tell(taker, event, p);
}
bool IsUsable(SceneObject& object)
{
    Rect* rect = Part<Rect>(object);
    return !rect || !rect->IsLocked();
}
template<class Interface> Ref<Interface> TakerAbove(const Ref<SceneObject>& from)
{
    Ref<Interface> taker = Above<Interface>(from.Get());
    return taker && IsUsable(taker.Object()) ? taker : nullptr;
}
Ref<SceneObject> ObjectOf(auto&& taker) { return taker ? Ref<SceneObject>(taker.Object()) : nullptr; }

Canvas* CanvasOf(const Pointer& pointer)
{
    Ref<Rect> rect = pointer.dragged ? pointer.dragged->Get<Rect>() : pointer.target ? pointer.target->Get<Rect>() : nullptr;
    if (rect && rect->Canvas()) return rect->Canvas();
    Ref<Canvas> any = Find<Canvas>();
    return any.Get();
}
void Put(Finger& finger, Vector2 pixel)
{
    Pointer& p = finger.pointer;
    p.screen = pixel;
    Canvas* canvas = CanvasOf(p);
    Vector2 now = canvas ? canvas->FromScreen(pixel) : pixel;
    p.delta = now - p.position;
    p.position = now;
}
// Finds the widgets that are under the finger now.
void Look(Finger& finger)
{
    Pointer& p = finger.pointer;
    std::vector<Rect*> under = WidgetsUnder(p.screen);
    p.target = under.empty() ? nullptr : Ref<SceneObject>(under[0]->Object());
    std::vector<Ref<SceneObject>> now;
    for (SceneObject* o = p.target.Get(); o; o = o->Parent())
        if (Part<IHover>(*o)) now.push_back(o);
    std::vector<Ref<SceneObject>> before = std::exchange(finger.entered, now);
    auto in = [](const Ref<SceneObject>& o, const std::vector<Ref<SceneObject>>& list) { return std::find(list.begin(), list.end(), o) != list.end(); };
    for (auto& o : before)
        if (!in(o, now)) TellAll(o, &IHover::OnPointerExit, p);
    for (auto& o : now)
        if (!in(o, before)) TellAll(o, &IHover::OnPointerEnter, p);
}
bool IsDraggedByOther(const Finger& finger, const Ref<SceneObject>& object)
{
    for (auto& [id, other] : fingers)
        if (other.get() != &finger && other->pointer.isDown && other->pointer.dragged == object) return true;
    return false;
}
// Whether a button has moved away from under a finger that lies still, as in a window that slides in.
bool HasSlidAway(const Finger& finger)
{
    const Pointer& p = finger.pointer;
    const Ref<Rect> button = finger.clicked ? finger.clicked->Get<Rect>() : nullptr;
    if (!button || !button->Canvas() || p.isDragging || Distance(p.position, p.start) * button->Canvas()->Scale() >= float(threshold)) return false;
    const std::vector<Rect*> there = WidgetsUnder(button->ToScreen(finger.met));
    return !there.empty() && ObjectOf(TakerAbove<IClick>(there[0]->Object())) == finger.clicked;
}
// Calls all components on the dragged object, until one of them passes the drag on to another object.
void TellDragged(void (IDrag::*event)(Pointer&), Pointer& p)
{
    Ref<SceneObject> on = p.dragged;
    if (!on) return;
    for (const Ref<IDrag>& taker : on->GetAll<IDrag>())
        if (p.dragged == on) Tell(taker, event, p);
}
void BeginDrag(Pointer& p)
{
    p.isDragging = true;
    for (int handed = 0; handed < 8 && p.dragged; handed++)
    {
        Ref<SceneObject> before = p.dragged;
        TellDragged(&IDrag::OnBeginDrag, p);
        if (p.dragged == before) return;
        p.dragged = ObjectOf(TakerAbove<IDrag>(p.dragged));
    }
}
void Rest(Finger& finger)
{
    Pointer& p = finger.pointer;
    p.pressed = p.dragged = nullptr;
    p.isDown = p.isDragging = false;
    if (p.finger == 0) return;                   // the mouse is still there after its button is released
    for (auto& o : std::exchange(finger.entered, {})) TellAll(o, &IHover::OnPointerExit, p);
    fingers.erase(p.finger);
}
FingerRef Known(int id)
{
    auto found = fingers.find(id);
    return found == fingers.end() ? nullptr : found->second;
}
FingerRef KnownOrNew(int id)
{
    FingerRef& finger = fingers[id];
    if (!finger) finger = std::make_shared<Finger>();
    return finger;
}
// Ends the touch of a finger, and returns that; a null pointer when it wasn't down.
FingerRef Lift(int id)
{
    FingerRef finger = Known(id);
    return finger && std::exchange(finger->pointer.isDown, false) ? finger : nullptr;
}
}

void FingerMoved(int id, Vector2 pixel)
{
    if (auto late = waiting.find(id); late != waiting.end()) late->second = pixel;
    if (!touchesOn) return;
    FingerRef finger = id == 0 ? KnownOrNew(0) : Known(id);
    if (!finger) return;
    Put(*finger, pixel);
    Look(*finger);
    Pointer& p = finger->pointer;
    if (!p.dragged) return;
    if (!p.isDragging && Distance(p.position, p.start) * CanvasOf(p)->Scale() >= float(threshold)) BeginDrag(p);
    if (p.isDragging) TellDragged(&IDrag::OnDrag, p);
}
// Lets two fingers on one surface drag it at once, also when one of them doesn't move. Neither of them clicks.
static void BeginPinch(const Ref<SceneObject>& surface)
{
    std::vector<FingerRef> both;
    for (auto& [id, finger] : fingers)
        if (finger->pointer.isDown && finger->pointer.dragged == surface) both.push_back(finger);
    for (const FingerRef& finger : both)
        if (both.size() > 1 && !finger->pointer.isDragging) BeginDrag(finger->pointer);
}
// Stops whatever moves by itself under a finger. True when the player could see it move.
static bool Catch(const Ref<SceneObject>& touched)
{
    bool isCaught = false;
    for (SceneObject* o = touched.Get(); o; o = o->Parent())
        if (IDrag* drag = Part<IDrag>(*o)) isCaught |= drag->Catch();
    return isCaught;
}
// Starts a touch. With `isLate`, it was probably meant for something that isn't there any more, and clicks nothing.
static void Begin(int id, Vector2 pixel, bool isLate)
{
    if (!multiTouch)
        for (auto& [other, finger] : fingers)
            if (other != id && finger->pointer.isDown) return;
    FingerRef down = KnownOrNew(id);
    Finger& finger = *down;
    Pointer& p = finger.pointer;
    p.finger = id;
    Put(finger, pixel);
    Look(finger);
    Put(finger, pixel);                        // again, since Look has found the canvas
    p.start = p.position;
    p.delta = {};
    p.since = UnscaledTime();
    p.isDown = true;
    if (Ref<InputField> field = FocusedField(); field && !(p.target && p.target->IsPartOf(field.Object()))) EndTyping();
    Ref<IDrag> drag = TakerAbove<IDrag>(p.target);
    Ref<SceneObject> dragged = ObjectOf(drag);
    p.dragged = drag && !drag->TakesMoreFingers() && IsDraggedByOther(finger, dragged) ? nullptr : dragged;
    Ref<SceneObject> press = ObjectOf(TakerAbove<IPress>(p.target));
    finger.clicked = Catch(p.target) || isLate ? nullptr : ObjectOf(TakerAbove<IClick>(p.target));
    if (const Ref<Rect> button = finger.clicked ? finger.clicked->Get<Rect>() : nullptr) finger.met = button->FromScreen(pixel);
    p.pressed = press ? press : finger.clicked;
    TellAll(press, &IPress::OnPointerDown, p);
    if (drag && drag->TakesMoreFingers()) BeginPinch(dragged);
}
static bool Counts(Vector2 pixel) { return AreTouchesOn() && !HasJustCome(pixel); }
void FingerDown(int id, Vector2 pixel)
{
    FingerLost(id);                              // in case its end wasn't reported
    const bool isLate = IsMeantForOther(pixel);
    if (Counts(pixel)) Begin(id, pixel, isLate);
    else waiting[id] = pixel;
}
static const bool inFrame = [] {
    AddToPhase(Phase::Navigation, [] {
        for (auto [id, pixel] : std::map(waiting))
            if (Counts(pixel)) waiting.erase(id), Begin(id, pixel, true);
    });
    return true;
}();
void FingerUp(int id)
{
    waiting.erase(id);
    FingerRef finger = Lift(id);
    if (!finger) return;
    Pointer& p = finger->pointer;
    Look(*finger);
    Ref<SceneObject> click = p.isDragging ? nullptr : ObjectOf(TakerAbove<IClick>(p.target));
    if (click != finger->clicked) click = HasSlidAway(*finger) ? finger->clicked : nullptr;
    if (p.pressed && !p.isDragging) WatchTap(p.screen);
    TellAll(p.pressed, &IPress::OnPointerUp, p);
    TellAll(click, &IClick::OnPointerClick, p);
    if (p.isDragging)
    {
        Look(*finger);
        Tell(TakerAbove<IDrop>(p.target), &IDrop::OnDrop, p);
        TellDragged(&IDrag::OnEndDrag, p);
    }
    if (Known(id) == finger) Rest(*finger);
}
void FingerLost(int id)
{
    waiting.erase(id);
    FingerRef finger = Lift(id);
    if (!finger) return;
    Pointer& p = finger->pointer;
    bool wasDragging = p.isDragging;
    p.target = nullptr;
    TellAll(p.pressed, &IPress::OnPointerUp, p);
    if (wasDragging) TellDragged(&IDrag::OnEndDrag, p);
    if (Known(id) == finger) Rest(*finger);
}
std::optional<Vector2> FingerAt(int id)
{
    FingerRef finger = Known(id);
    return finger && finger->pointer.isDown ? std::optional(finger->pointer.screen) : std::nullopt;
}
void AllFingersLost()
{
    waiting.clear();
    std::vector<int> down;
    for (auto& [id, finger] : fingers) down.push_back(id);
    for (int id : down) FingerLost(id);
}
void WheelTurned(float lines)
{
    if (!touchesOn) return;
    FingerRef finger = KnownOrNew(0);
    Look(*finger);
    Tell(TakerAbove<IScroll>(finger->pointer.target), &IScroll::OnScroll, finger->pointer, lines);
}

int DragThreshold() { return threshold; }
void SetDragThreshold(int pixels) { threshold = std::max(0, pixels); }
bool IsAnsweringFinger() { return isAnswering; }
bool IsAnyFingerDown() { return std::ranges::any_of(fingers, [](const auto& each) { return each.second->pointer.isDown; }); }
bool AreTouchesOn() { return touchesOn && UnscaledTime() >= pausedUntil; }
void PauseTouches(double seconds) { pausedUntil = UnscaledTime() + seconds; }
void SetTouchesOn(bool value)
{
    if (!value) AllFingersLost();
    touchesOn = value;
    pausedUntil = -100;
}
void SetMultiTouch(bool value) { multiTouch = value; }

}
