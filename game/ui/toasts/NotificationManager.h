#pragma once
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/ui/toasts/NotificationQueue.h"
#include "game/ui/toasts/NotifyType.h"

namespace ui {

// Passes each message to the queue of its type. The game calls NotificationHelper instead.
class NotificationManager : public core::MBSingleton<NotificationManager>, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    // Shows a card on the screen in these colours.
    void PushNotifyUI(NotifyType type, const std::string& text, Color textColor, Color iconColor);
    // Shows a card in the colours of its template, which flies from one offset to the other.
    void PushNotifyUI(NotifyType type, const std::string& text, Vector2 startOffset, Vector2 targetOffset);
    // Shows a text over an object in the world. `spriteId` is for templates with icons (NotificationIWEquip).
    void PushNotify(NotifyType type, const std::string& text, SceneObject* parent, Vector2 startOffset, Vector2 targetOffset, int spriteId);

    Ref<NotificationQueue> _queueUI, _queueWorld;

private:
    // Shows a card as long as the game can't be saved.
    void Update() override;
};

}
