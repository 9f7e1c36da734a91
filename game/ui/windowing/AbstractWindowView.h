#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace ui {

// Parts of a view from which AbstractWindowView::Unsubscribe removes all subscribers: buttons, toggles, panels.
struct IUnsubscribe
{
    virtual ~IUnsubscribe() = default;
    virtual void UnsubscribeAll() = 0;
};

// Optional components beside a view, which animate it. They call the logic that shows or hides it, and onComplete at the end.
struct IShowAnimation
{
    virtual ~IShowAnimation() = default;
    virtual void PlayShow(Handler<> showLogic, Handler<> onComplete) = 0;
};
struct IHideAnimation
{
    virtual ~IHideAnimation() = default;
    virtual void PlayHide(Handler<> hideLogic, Handler<> onComplete) = 0;
};

// Base of all window views, which hold the widgets. The fields are found by the names of the window's parts. Each view has a canvas of its own under the UiRoot.
class AbstractWindowView : public View
{
public:
    // Called once, after the view was made.
    virtual void Init();
    // Shows it above all other windows; at once, unless there is an IShowAnimation.
    void Show(bool playAnimation, Handler<> onComplete);
    void Hide(bool playAnimation, Handler<> onComplete);
    // Removes the subscribers of all widgets and panels that its fields refer to.
    virtual void Unsubscribe();
    // Brings the view above all other windows.
    void Raise();
    const std::string& GetScreenId() const { return screenId; }
    // Clicks the button "btnClose", if the view has one that takes touches now.
    virtual void PressClose();

    std::string screenId;

protected:
    virtual void ShowLogic(Handler<> onComplete);
    virtual void HideLogic(Handler<> onComplete);

private:
    void ShowNow() { ShowLogic({}); }
    void HideNow() { HideLogic({}); }

    Ref<Canvas> _canvas;
    Ref<IShowAnimation> _showAnimation;
    Ref<IHideAnimation> _hideAnimation;
    Ref<SceneObject> _parent;
};

}
