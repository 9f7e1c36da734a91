// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/widgets/Button.h"
#include "game/Game.h"

namespace ui {

// Stands beside a Button. Fades the button's text and picture while it is disabled.
class ButtonSwitchInteractable : public Component
{
public:
    bool Interactable() const { return GetButton().IsInteractable(); }
    void SetInteractable(bool value);

    Ref<Rect> _textComponent, _imageComponent;   // can be none
    float _colorFade = 0.5f;                     // their opacity while the button is disabled
    Ref<Button> _button;                         // none: the button on the same object

private:
    Button& GetButton() const { return _button ? *_button : *Object().Get<Button>(); }
};

}
