#pragma once
#include "engine/window/Fingers.h"
#include "game/ui/windowing/IWindowController.h"

namespace ui {

// The player lets go of everything: no step or blow goes on under a window that has just opened.
void ResetGameInput();
// Closes the top window. For buttons: btnClose->Subscribe(GoBack);
void GoBack();

// Base of the controllers. T is the window's view.
//     class CraftWindowController : public AbstractWindowController<CraftWindowView> { … };
// An override calls the base first. Where nothing is animated, Subscribe has run when the base Show returns.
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
    // Two fingers zoom there, or walk and fight. Elsewhere a second one would only press by mistake.
    virtual bool TakesManyFingers() const { return false; }

protected:
    // For a popup's buttons: it takes no second touch, closes, and then runs what was asked for, which may open another one.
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
