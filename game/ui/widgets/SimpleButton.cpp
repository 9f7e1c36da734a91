#include "game/ui/widgets/SimpleButton.h"

namespace ui {

COMPONENT(SimpleButton, button, _changeDisabledColors)
COMPONENT(SimpleRaycastButton)

void SimpleButton::Subscribe(Handler<> onClick, Handler<> onDisableClick)
{
    _onClick = onClick;
    _onDisableClick = onDisableClick;
    if (onDisableClick)
        GetButton().SetInteractable(true);
    GetButton().OnClick.Add(this, &SimpleButton::OnButtonClick);
}
void SimpleButton::UnsubscribeAll()
{
    _onClick = _onDisableClick = {};
    _interactable = true;
    GetButton().OnClick.RemoveAll();
}
void SimpleButton::SetInteractable(bool value)
{
    _interactable = value;
    if (_changeDisabledColors)
        GetButton().SetLook(value);
    GetButton().SetInteractable(value || _onDisableClick);
}
void SimpleButton::OnButtonClick()
{
    Handler<> operation = _interactable ? _onClick : _onDisableClick; // kept: it may close its window
    operation();
}

}
