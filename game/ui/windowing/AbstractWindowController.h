#pragma once
#include "engine/window/Fingers.h"
#include "game/ui/windowing/IWindowController.h"

namespace ui {

// Makes the player let go of all fingers and keys, so that he doesn't go on walking or hitting under a window that has just opened.
void ResetGameInput();
// Closes the top window. Can be given to buttons: btnClose->Subscribe(GoBack);
void GoBack();

// Base of all window controllers. T is the class of the window's view.
//     class CraftWindowController : public AbstractWindowController<CraftWindowView> { … };
// Most overrides of Show fill the view before they call the base, because without an animation the base Show already calls Subscribe.
template<class T> class AbstractWindowController : public IWindowController
{
public:
    void Init(AbstractWindowView& value) override { view = &dynamic_cast<T&>(value); }
    const ClassInfo& GetViewType() const final { return *classOf<T>; }
    SceneObject& GetView() const final { return view.Object(); }
    const std::string& GetScreenId() const override { return view->GetScreenId(); }
    core::ParameterMap GetOpenParams() const override { return {}; }
    core::ParameterMap GetCloseParams() const override { return {}; }
    void Subscribe() override
    {
        _active = true;
        SetMultiTouch(TakesManyFingers());
    }
    void Unsubscribe() override
    {
        view->Unsubscribe();
        _active = false;
    }
    void Open() override {}
    void Close() override {}
    void Show(bool playAnimation, Handler<> onComplete) override
    {
        view->Show(playAnimation, onComplete);
        ResetGameInput();
    }
    void AfterShow() override {}
    void Hide(bool playAnimation, Handler<> onComplete) override { view->Hide(playAnimation, onComplete); }
    void AfterHide() override {}
    bool IsActive() const final { return _active; }
    // Whether the window needs several fingers, to zoom or to walk and fight. In all others a second finger would only press something by mistake.
    virtual bool TakesManyFingers() const { return false; }

protected:
    // For the buttons of a popup: ignores further touches, closes the popup, and then calls the operation, which may open another one.
    void CloseFor(Handler<> answer)
    {
        Unsubscribe();
        GoBack();
        answer();
    }
    Ref<T> view;

private:
    bool _active = false;
};

}
