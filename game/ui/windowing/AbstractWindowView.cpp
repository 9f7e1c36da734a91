/*
 * Shows, hides and stacks the view of a window. Init finds the animations and the parent on which
 * the other methods rely. Show and Hide run ShowLogic or HideLogic directly, or hand it to an
 * animation. Run directly, the logic calls onComplete itself; an animation gets it with an empty
 * handler and calls onComplete on its own, so that it isn't called twice.
 */
#include "game/ui/windowing/AbstractWindowView.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Dropdown.h"
#include "engine/canvas/widgets/Slider.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/widgets/SafeZoneWatcher.h"

namespace ui {

void AbstractWindowView::Init()
{
    _canvas = Object().Get<Canvas>();
    if (!_canvas)
        _canvas = Object().Add<Canvas>();
    // A watcher that is already there keeps its own alignment.
    if (!Object().Get<SafeZoneWatcher>())
        Object().Add<SafeZoneWatcher>().Keep(ScreenEdge::All);
    _showAnimation = Object().Get<IShowAnimation>();
    _hideAnimation = Object().Get<IHideAnimation>();
    _parent = Object().Parent();
}

void AbstractWindowView::Show(bool playAnimation, Handler<> onComplete)
{
    if (playAnimation && _showAnimation)
        _showAnimation->PlayShow({this, &AbstractWindowView::ShowNow}, onComplete);
    else
        ShowLogic(onComplete);
}
void AbstractWindowView::Hide(bool playAnimation, Handler<> onComplete)
{
    if (playAnimation && _hideAnimation)
        _hideAnimation->PlayHide({this, &AbstractWindowView::HideNow}, onComplete);
    else
        HideLogic(onComplete);
}

void AbstractWindowView::ShowLogic(Handler<> onComplete)
{
    Object().SetActive(true);
    Raise();
    // The window moves up a little while it appears. It can be used at once.
    constexpr float way = 24, seconds = 0.15f;
    Animate(Object().Get<Rect>(), &Rect::SetContentShift, {0, way}, {0, 0}, seconds).SetEase(Ease::Out).SetUnscaled();
    // Doesn't wait for the animation above, so the caller goes on while the window still moves.
    onComplete();
}
void AbstractWindowView::Raise()
{
    if (!_parent)
        return;
    // The last child gets the highest order. All canvases are numbered anew from 1, so of three
    // windows this one gets 3.
    Object().SetIndex(int(_parent->Children().size()) - 1);
    int order = 0;
    for (SceneObject* window : _parent->Children())
        if (auto* canvas = Part<Canvas>(*window))
            canvas->SetOrder(++order);
}
void AbstractWindowView::HideLogic(Handler<> onComplete)
{
    Object().SetActive(false);
    onComplete();
}

void AbstractWindowView::Unsubscribe()
{
    // Both steps are needed: a SimpleButton keeps operations of its own, which clearing the Button
    // wouldn't remove, and a plain widget may have no IUnsubscribe beside it.
    ForParts<IUnsubscribe>(*this, [](IUnsubscribe& part) { part.UnsubscribeAll(); });
    ForParts<Button>(*this, [](Button& part) { part.OnClick.RemoveAll(); });
    ForParts<Toggle>(*this, [](Toggle& part) { part.OnChange.RemoveAll(); });
    ForParts<Slider>(*this, [](Slider& part) { part.OnChange.RemoveAll(); });
    ForParts<Dropdown>(*this, [](Dropdown& part) { part.OnChange.RemoveAll(); });
}
void AbstractWindowView::PressClose()
{
    // Stops at the first match, so one call clicks at most one button.
    for (const Ref<Button>& button : Object().GetAllInChildren<Button>())
        if (button.Object().Name() == "btnClose" && !Part<Rect>(button.Object())->IsLocked())
            return button->Click();
}

}
