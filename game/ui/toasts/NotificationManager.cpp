/*
 * Sends each message to the queue for the screen or the one for the world, and drops it when that
 * queue is missing or the type belongs to the other. The queue provides the object from the type's
 * template, and the text, colours and icon are filled in here afterwards. Update works without a
 * caller: it compares the state of saving with the card on the screen in each frame.
 */
#include "game/ui/toasts/NotificationManager.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationUI.h"

namespace ui {

COMPONENT(NotificationManager, _queueUI, _queueWorld)

void NotificationManager::PushNotifyUI(NotifyType type, const std::string& text, Color textColor, Color iconColor)
{
    if (!_queueUI || IsInWorld(type))
        return;
    // The text is passed along because the queue compares it with its other cards; the new card
    // has none until Set. Null means there is nothing to fill, for example when that text is
    // already waiting or shown.
    if (Ref<NotificationBase> card = _queueUI->CreateNotify(GetPrefabName(type), text, nullptr, {}, {}))
        card->Set(text, textColor, iconColor);
}
void NotificationManager::PushNotifyUI(NotifyType type, const std::string& text, Vector2 startOffset, Vector2 targetOffset)
{
    if (!_queueUI || IsInWorld(type))
        return;
    if (Ref<NotificationBase> card = _queueUI->CreateNotify(GetPrefabName(type), text, nullptr, startOffset, targetOffset))
        card->Set(text);
}
void NotificationManager::Update()
{
    using save::Unsaved;
    constexpr Color Red{1, 0.3f, 0.3f, 1};
    const Ref<save::DataBaseManager> save = core::Dependency::Get<save::DataBaseManager>();
    if (!save || !_queueUI)
        return;
    const Unsaved why = save->WhyUnsaved();
    // An empty text stands for a state without problems and makes KeepState hide the card. A
    // different reason gives a different text, which replaces the card.
    const std::string text = why == Unsaved::No ? "" : Localization::Get(why == Unsaved::Refused ? "notify.ui.unsaved.refused" : "notify.ui.unsaved.failed");
    // While the text stays the same KeepState returns null, so a card is filled once and not in
    // each frame.
    if (Ref<NotificationBase> card = _queueUI->KeepState(GetPrefabName(NotifyType::UiError), text))
        card->Set(text, Red, Red);
}
void NotificationManager::PushNotify(NotifyType type, const std::string& text, SceneObject* parent, Vector2 startOffset, Vector2 targetOffset, int spriteId)
{
    if (!_queueWorld || !IsInWorld(type))
        return;
    Ref<NotificationBase> notification = _queueWorld->CreateNotify(GetPrefabName(type), text, parent, startOffset, targetOffset);
    if (!notification)
        return;
    notification->Set(text);
    // Templates without icons ignore spriteId.
    if (auto* equip = dynamic_cast<NotificationIWEquip*>(notification.Get()))
        equip->SetIcon(spriteId);
}

}
