/*
 * Shows a count on a button and can clear it after a click, by putting OnClick between
 * SimpleButton and the subscriber's handler.
 */
#include "game/ui/widgets/NotificationButton.h"

namespace ui {

COMPONENT(NotificationCounter, background, notifyCounter)
COMPONENT(NotificationButton, notificationCounter, clearNotifyOnClick)

void NotificationCounter::SetCount(int count)
{
    // 120 is shown as 99; a negative count becomes 0 and is hidden below.
    notifyCounter->SetText(ToText(std::clamp(count, 0, 99)));
    background->SetActive(count > 0);
}

void NotificationButton::Subscribe(Handler<> onClick, Handler<> onDisableClick)
{
    _onClick = onClick;
    SimpleButton::Subscribe({this, &NotificationButton::OnClick}, onDisableClick);
}
void NotificationButton::UnsubscribeAll()
{
    _onClick = {};
    SimpleButton::UnsubscribeAll();
}
void NotificationButton::OnClick()
{
    // The handler may destroy this button or subscribe anew, so a copy is called, and `me` is
    // tested before members are used again.
    Ref<NotificationButton> me = this;
    Handler<> operation = _onClick;
    operation();
    if (me && clearNotifyOnClick)
        SetNotificationCount(0);
}

}
