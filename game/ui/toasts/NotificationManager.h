#pragma once
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/ui/toasts/NotificationQueue.h"
#include "game/ui/toasts/NotifyType.h"

namespace ui {

// Hands each message to the queue of its kind. NotificationHelper is what the game calls.
class NotificationManager : public core::MBSingleton<NotificationManager>, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    // A card on the screen in these colours.
    void PushNotifyUI(NotifyType type, const std::string& text, Color textColor, Color iconColor);
    // One in the colours of its template, that flies from a point to another one.
    void PushNotifyUI(NotifyType type, const std::string& text, Vector2 startOffset, Vector2 targetOffset);
    // A text over something in the world. `spriteId`: its icon, when its template has some.
    void PushNotify(NotifyType type, const std::string& text, SceneObject* parent, Vector2 startOffset, Vector2 targetOffset, int spriteId);

    Ref<NotificationQueue> _queueUI, _queueWorld;

private:
    // Whoever plays and isn't saved should know as long as that lasts.
    void Update() override;
};

}
