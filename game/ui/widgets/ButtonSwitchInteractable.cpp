/*
 * Switches the button and sets the opacity of its text and picture to match, skipping a part that
 * is none.
 */
#include "game/ui/widgets/ButtonSwitchInteractable.h"

namespace ui {

COMPONENT(ButtonSwitchInteractable, _textComponent, _imageComponent, _colorFade, _button)

void ButtonSwitchInteractable::SetInteractable(bool value)
{
    GetButton().SetInteractable(value);
    for (const Ref<Rect>& part : {_textComponent, _imageComponent})
        if (part)
            part->SetOpacity(value ? 1 : _colorFade);
}

}
