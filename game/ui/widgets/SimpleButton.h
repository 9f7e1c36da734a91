#pragma once
#include "engine/canvas/widgets/Button.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

struct ISimpleButton : IUnsubscribe
{
    virtual void Subscribe(Handler<> onClick, Handler<> onDisableClick = {}) = 0;
};

// Beside a Button: one operation for its clicks, and another for clicks while it can't be used, which tells why.
//     view->btnCraft->Subscribe({this, &T::OnCraftClick}, {this, &T::OnDisableCraftClick});
// Where a few words always say it, they are enough, in content: "SimpleButton": { "_whyNot": "notify.ui.no_space" }
class SimpleButton : public Component, public ISimpleButton
{
public:
    void Subscribe(Handler<> onClick, Handler<> onDisableClick = {}) override;
    // It counts as usable again.
    void UnsubscribeAll() override;

    Button& GetButton() const { return button ? *button : *Object().Get<Button>(); }
    // Whether it can be used. With an operation for disabled clicks it still takes touches when it can't.
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool value);
    // None: it can be used. Else the key of what a click says.
    void SetWhyNot(const char* key);
    // From then on clicks do nothing, until EnableClick.
    void DisableClick() { GetButton().SetListening(false); }
    void EnableClick() { GetButton().SetListening(true); }
    void SetActive(bool value) { Object().SetActive(value); }

    Ref<Button> button;                  // none: the one on the same object
    bool _changeDisabledColors = true;   // it looks unusable while it is
    std::string _whyNot;                 // empty: without an operation for disabled clicks it takes none

private:
    void OnButtonClick();
    void TakeClicks() { GetButton().SetInteractable(_interactable || _onDisableClick || !_whyNot.empty()); }

    Handler<> _onClick, _onDisableClick;
    bool _interactable = true;
    bool isRefused = false;              // SetInteractable said so last; UnsubscribeAll leaves it
};

// Beside a Button that nobody sees: a place to touch.
class SimpleRaycastButton : public Graphic, public ISimpleButton
{
public:
    void Subscribe(Handler<> onClick, Handler<> = {}) override { Clicks().Add(onClick); }
    void Unsubscribe(Handler<> onClick) { Clicks().Remove(onClick); }
    void UnsubscribeAll() override { Clicks().RemoveAll(); }

    void Draw(Painter&, Area) override {}
    bool IsTouched() const override { return true; }

private:
    Event<>& Clicks() const { return Object().Get<Button>()->OnClick; }
};

}
