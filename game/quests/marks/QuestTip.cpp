#include "game/quests/marks/QuestTip.h"
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/player/PlayerManager.h"
#include "game/quests/QuestBehaviour.h"
#include "game/quests/kinds/Prey.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationManager.h"

namespace quests {

COMPONENT(QuestTip, _tipTextComponent, _aside, _behind)

// Three lines of large letters or four of small ones, and below them four at most: nobody reads more while he plays.
static bool IsTooHigh(Label& label)
{
    constexpr float Highest = 96;
    const float width = Part<Rect>(label.Object())->Box().width;
    return width > 0 && label.Height(width) > Highest;   // else it has no place yet
}
// What comes first matters most: "The Dark forest has logs (18 more) to make planks" becomes "… has logs for that", then "… has logs", and then goes.
static bool DropLast(std::string& sentences)
{
    const size_t end = sentences.rfind(". "), detail = sentences.rfind(" (");
    if (end == std::string::npos)
        return false;
    const std::string purpose = " " + ui::Localization::Get("quest.for_that");
    if (detail != std::string::npos && detail > end)
    {
        const bool saysWhy = !sentences.ends_with(')');
        sentences.resize(detail);
        sentences += saysWhy ? purpose : "";
    }
    else
        sentences.resize(sentences.ends_with(purpose) ? sentences.size() - purpose.size() : end);
    return true;
}
void QuestTip::SetLocalizedKey(const TipWords& words)
{
    std::string changing = words.Changing, way;
    if (const std::string place = ". " + SayPlace(words.Place); changing.ends_with(place)) // where he has to go matters more than what he finds it in
        changing.resize(changing.size() - place.size()), way = place;
    if (words.Key.empty())
        _tipTextComponent->SetText("");
    else
        do
            _tipTextComponent->Say(words.Key, changing + way, words.About);
        while (IsTooHigh(*_tipTextComponent) && (DropLast(changing) || !std::exchange(way, "").empty()));
    shown = words.Key + words.About + (words.IsNews ? "!" : ""); // who gathers needn't read again how much is left
    timeToRead = TimeToRead();
}
bool QuestTip::GivesWay() const { return _behind->Opacity() < 1; }
void QuestTip::SetAside(std::string words, bool isNeeded)
{
    isAsideNeeded = isNeeded;
    if (Says(words.substr(0, words.find(". "))))         // he has just read it
        words.clear();
    do
        _aside->SetText(words);
    while (IsTooHigh(*_aside) && DropLast(words));
    _aside.Object().SetActive(!words.empty());
}
static constexpr float Pale = 0.85f;                     // opacity of what was read
void QuestTip::Brighten()
{
    read[shown] = 0;
    asked = shown;
    Beat(1.1f);                                          // also where all of that was to be seen already
}
void QuestTip::Beat(float size) { Animate(*Part<Rect>(Object()), &Rect::SetScale, size, 1, 0.4f).SetEase(Ease::Out); }
float QuestTip::TimeToRead() const
{
    constexpr float Least = 5, LettersASecond = 30;
    return Least + float(_tipTextComponent->PlainText().size()) / LettersASecond;
}
bool QuestTip::Says(const std::string& part) const { return _tipTextComponent->PlainText().find(part) != std::string::npos; }
bool QuestTip::Shows(const std::string& part) const
{
    const bool isAside = _aside && _aside.Object().ActiveSelf() && _aside->PlainText().find(part) != std::string::npos;
    return Object().IsActive() && Part<Rect>(Object())->Opacity() > 0 && (isAside || Says(part));
}
bool QuestTip::WasRead(const std::string& key) const
{
    const auto seconds = read.find(key);
    return shown == key && seconds != read.end() && seconds->second > timeToRead;
}
bool QuestTip::IsFighting()
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<actors::ICombatTarget> foe = player ? player->CombatSelection() : nullptr;
    return The<player::PlayerManager>().IsFought() || (foe && foe->Tag() != actors::CombatTargetTag::Pacific);
}
void QuestTip::Update()
{
    constexpr float FadeTime = 0.5f;                     // seconds
    if (read[shown] > timeToRead)
        asked.clear();
    const bool isHidden = shown.empty() || (asked != shown && IsFighting());
    Rect& tip = *Part<Rect>(Object());
    if (!isHidden)
        read[shown] += DeltaTime();
    const float opacity = isHidden ? 0 : std::clamp((timeToRead - read[shown]) / FadeTime, Pale, 1.f);
    if (tip.Opacity() <= 0 && opacity > 0)
        Beat(1.2f);                                      // it comes where nobody looks
    tip.SetOpacity(opacity);
    Stand(opacity > 0);
}
void QuestTip::MakeRoom(bool isNeeded, float left)
{
    constexpr float Card = 68;                           // units of the canvas
    if (!_aside)
        return;
    const bool isSaid = ui::NotificationManager::Instance()->_queueUI->Says(_aside->Text());
    const bool isHidden = isSaid || (isNeeded && !isAsideNeeded && (!_aside.Object().ActiveSelf() || left < Card));
    _aside.Object().SetActive(!_aside->Text().empty() && !isHidden);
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
    MakeRoom(!messages->_queueUI->IsEmpty(), place.height - tip.Box().height);
}

}
