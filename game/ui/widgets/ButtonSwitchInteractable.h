// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/widgets/Button.h"
#include "game/Game.h"

namespace ui {

// Beside a Button: its words and its picture fade while it can't be used.
class ButtonSwitchInteractable : public Component
{
public:
    bool Interactable() const { return GetButton().IsInteractable(); }
    void SetInteractable(bool value);

    Ref<Rect> _textComponent, _imageComponent;   // may be none
    float _colorFade = 0.5f;                     // how much of them is seen then
    Ref<Button> _button;                         // none: the one on the same object

private:
    Button& GetButton() const { return _button ? *_button : *Object().Get<Button>(); }
};

}
