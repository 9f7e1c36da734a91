#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace ui {

// What a view lets go of at once: buttons, toggles, panels.
struct IUnsubscribe
{
    virtual ~IUnsubscribe() = default;
    virtual void UnsubscribeAll() = 0;
};

// Beside a view: shows or hides it over a time. They run the logic that really does it, and call back when they have ended.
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

// The widgets of a window. Its fields are found by the names of its parts; it stands on a canvas of its own under the UI root.
class AbstractWindowView : public View
{
public:
    // Once, when it was made.
    virtual void Init();
    // At once, and above all others, unless an animation stands beside it.
    void Show(bool playAnimation, Handler<> onComplete);
    void Hide(bool playAnimation, Handler<> onComplete);
    // Lets go of all widgets and panels that its fields name.
    virtual void Unsubscribe();
    // Above all others, without showing it again.
    void Raise();
    const std::string& GetScreenId() const { return screenId; }
    // As if its button "btnClose" was touched, when it has one.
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
