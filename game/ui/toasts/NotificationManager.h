#pragma once
#include "engine/base/DateTime.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/ui/toasts/NotificationQueue.h"
#include "game/ui/toasts/NotifyType.h"
#include <map>

namespace ui {

// Hands each message to the queue of its kind. NotificationHelper is what the game calls.
class NotificationManager : public core::MBSingleton<NotificationManager>, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    // A card on the screen in these colours. An answer to a touch goes with the window in which that was. `isTrue`: as long as it needs to be read.
    void PushNotifyUI(NotifyType type, const std::string& text, Color textColor, Color iconColor, bool isAnswer = false, std::function<bool()> isTrue = {});
    // One in the colours of its template, that flies from a point to another one; gives it.
    Ref<NotificationBase> PushNotifyUI(NotifyType type, const std::string& text, Vector2 startOffset, Vector2 targetOffset);
    // What touches were answered with needn't be read any more, but for this text.
    void WithdrawAnswers(const std::string& except = {});
    // A text over something in the world; gives it. `spriteId`: its icon, when its template has some.
    Ref<NotificationBase> PushNotify(NotifyType type, const std::string& text, SceneObject* parent, Vector2 startOffset, Vector2 targetOffset, int spriteId);

    Ref<NotificationQueue> _queueUI, _queueWorld;
};

}
