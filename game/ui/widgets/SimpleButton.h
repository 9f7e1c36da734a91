#pragma once
#include "engine/canvas/widgets/Button.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

struct ISimpleButton : IUnsubscribe
{
    virtual void Subscribe(Handler<> onClick, Handler<> onDisableClick = {}) = 0;
};

// Stands beside a Button. Calls one operation for clicks, and another one for clicks while the button is disabled, which can say why it is.
//     view->btnCraft->Subscribe({this, &T::OnCraftClick}, {this, &T::OnDisableCraftClick});
// If that is always the same message, content can name it instead: "SimpleButton": { "_whyNot": "notify.ui.no_space" }
class SimpleButton : public Component, public ISimpleButton
{
public:
    void Subscribe(Handler<> onClick, Handler<> onDisableClick = {}) override;
    // Also makes Interactable() true again, but the button still looks as before.
    void UnsubscribeAll() override;

    Button& GetButton() const { return button ? *button : *Object().Get<Button>(); }
    // False when the button is disabled. It still takes clicks then if there is an operation or a message for them.
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool value);
    // Disables the button, and lets clicks show the message with this key. An empty pointer enables it.
    void SetWhyNot(const char* key);
    // Clicks do nothing until EnableClick; the look doesn't change.
    void DisableClick() { GetButton().SetListening(false); }
    void EnableClick() { GetButton().SetListening(true); }
    void SetActive(bool value) { Object().SetActive(value); }

    Ref<Button> button;                  // none: the button on the same object
    bool _changeDisabledColors = true;   // whether it looks disabled while it is
    std::string _whyNot;                 // the key of the message for clicks while it is disabled; can be empty

private:
    void OnButtonClick();
    void TakeClicks() { GetButton().SetInteractable(_interactable || _onDisableClick || !_whyNot.empty()); }

    Handler<> _onClick, _onDisableClick;
    bool _interactable = true;
    bool wasDisabled = false;            // the last SetInteractable was false; UnsubscribeAll doesn't change this
};

// An invisible area that can be touched. Stands beside a Button. It stands ready: nothing in the game uses it yet.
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
