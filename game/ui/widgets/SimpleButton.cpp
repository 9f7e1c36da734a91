/*
 * Leads the clicks of one Button to one of two operations or to a message, depending on whether it
 * is enabled. Subscribe stores the operations and hooks up OnButtonClick; UnsubscribeAll takes
 * both away. A disabled button may still have to take clicks, so _interactable is kept apart from
 * the state of the Button itself.
 */
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace ui {

COMPONENT(SimpleButton, button, _changeDisabledColors, _whyNot)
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
    wasDisabled = !value;
    if (_changeDisabledColors)
        GetButton().SetLook(value);
    TakeClicks();
}
void SimpleButton::SetWhyNot(const char* key)
{
    if (key)
        _whyNot = key;
    SetInteractable(!key);
}
void SimpleButton::OnButtonClick()
{
    Handler<> operation = _interactable ? _onClick : _onDisableClick; // a copy, since the operation may close the window of this button
    // Asks wasDisabled and not _interactable, which UnsubscribeAll sets to true while the button
    // still looks disabled.
    if (wasDisabled && !_onDisableClick && !_whyNot.empty())
        return NotificationHelper::PushInfoUI(_whyNot);
    operation();
}

}
