#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationUI.h"

namespace ui {

COMPONENT(NotificationManager, _queueUI, _queueWorld)

void NotificationManager::PushNotifyUI(NotifyType type, const std::string& text, Color textColor, Color iconColor, bool isAnswer, std::function<bool()> isTrue)
{
    if (!_queueUI || IsInWorld(type))
        return;
    Ref<NotificationBase> card = _queueUI->CreateNotify(GetPrefabName(type), text, nullptr, {}, {});
    if (!card)
        return;
    card->Set(text, textColor, iconColor);
    auto& message = dynamic_cast<NotificationUI&>(*card);
    message.isTrue = std::move(isTrue);
    if (isAnswer)
        _queueUI->PutFirst(message);
}
Ref<NotificationBase> NotificationManager::PushNotifyUI(NotifyType type, const std::string& text, Vector2 startOffset, Vector2 targetOffset)
{
    if (!_queueUI || IsInWorld(type))
        return nullptr;
    Ref<NotificationBase> card = _queueUI->CreateNotify(GetPrefabName(type), text, nullptr, startOffset, targetOffset);
    if (card)
        card->Set(text);
    return card;
}
void NotificationManager::WithdrawAnswers(const std::string& except)
{
    if (_queueUI)
        _queueUI->WithdrawAnswers(except);
}
Ref<NotificationBase> NotificationManager::PushNotify(NotifyType type, const std::string& text, SceneObject* parent, Vector2 startOffset, Vector2 targetOffset, int spriteId)
{
    if (!_queueWorld || !IsInWorld(type))
        return nullptr;
    Ref<NotificationBase> notification = _queueWorld->CreateNotify(GetPrefabName(type), text, parent, startOffset, targetOffset);
    if (!notification)
        return nullptr;
    notification->Set(text);
    if (auto* equip = dynamic_cast<NotificationIWEquip*>(notification.Get()))
        equip->SetIcon(spriteId);
    return notification;
}

}
