#include "game/quests/marks/QuestTip.h"
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/player/PlayerManager.h"
#include "game/ui/toasts/NotificationManager.h"

namespace quests {

COMPONENT(QuestTip, _tipTextComponent, _behind)

static float TimeToRead(const Label& words)
{
    constexpr float Least = 5, LettersASecond = 30;
    return Least + float(words.PlainText().size()) / LettersASecond;
}
void QuestTip::Say(const std::string& key, const std::array<std::string, 4>& values)
{
    if (key.empty())
        _tipTextComponent->SetText("");
    else
        _tipTextComponent->Say(key, values[0], values[1], values[2], values[3]);
    if (std::exchange(shown, key + values[1]) != shown)
        left = TimeToRead(*_tipTextComponent), isAsked = false;
}
void QuestTip::Brighten()
{
    left = TimeToRead(*_tipTextComponent);
    isAsked = true;
    Beat(1.1f);                                          // also where all of that was to be seen already
}
void QuestTip::Beat(float size) { Animate(*Part<Rect>(Object()), &Rect::SetScale, size, 1, 0.4f).SetEase(Ease::Out); }
bool QuestTip::IsFighting()
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<actors::ICombatTarget> foe = player ? player->CombatSelection() : nullptr;
    return The<player::PlayerManager>().IsFought() || (foe && foe->Tag() != actors::CombatTargetTag::Pacific);
}
void QuestTip::Update()
{
    constexpr float FadeTime = 0.5f, Pale = 0.85f;       // seconds; opacity of what was read
    isAsked = isAsked && left > 0;
    const bool isSeen = HasWords() && (isAsked || !IsFighting());
    if (isSeen)
        left -= DeltaTime();
    Rect& tip = *Part<Rect>(Object());
    if (isSeen && tip.Opacity() <= 0)
        Beat(1.2f);                                      // it comes where nobody looks
    tip.SetOpacity(isSeen ? std::clamp(left / FadeTime, Pale, 1.f) : 0);
    Stand(isSeen);
}
void QuestTip::Stand(bool isSeen)
{
    const Ref<ui::NotificationManager> messages = ui::NotificationManager::Instance();
    if (!messages || !messages->_queueUI)
        return;
    Rect& tip = *Part<Rect>(Object());
    messages->_queueUI->first = isSeen ? &tip : nullptr;
    const Area place = messages->_queueUI->PlaceOverWorld().OnCanvas();
    tip.SetShift({place.x, place.y});
}

}
