/*
 * Pairs a button with a badge; the button passes its counts on and keeps the subscriber's handler
 * for its own OnClick.
 */
#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"

namespace ui {

// A badge with a number; hidden when that is 0.
class NotificationCounter : public Component
{
public:
    void SetCount(int count);
    // The badge starts hidden, whatever its content had set.
    void Created() override { SetCount(0); }

    Ref<SceneObject> background;
    Ref<Label> notifyCounter;
};

// A button with a NotificationCounter.
class NotificationButton : public SimpleButton
{
public:
    void Subscribe(Handler<> onClick, Handler<> onDisableClick = {}) override;
    void UnsubscribeAll() override;
    void SetNotificationCount(int count) { notificationCounter->SetCount(count); }

    // Must be set before SetNotificationCount is called.
    Ref<NotificationCounter> notificationCounter;
    // When true, the count goes to 0 after the handler has run.
    bool clearNotifyOnClick = false;

private:
    void OnClick();
    Handler<> _onClick;
};

}
