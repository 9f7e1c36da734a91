#include "game/quests/QuestBehaviour.h"
#include "engine/canvas/letters/Texts.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Prey.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/marks/QuestTip.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/world/Here.h"

namespace quests {

COMPONENT(QuestBehaviour, _tipLocalizationKey, _awaitTopLocalisationKey, _wrongStageLocalizationKey, _wrongStagePlace, _analyticsKey, _fromLevel, _untilLevel, _untilLastNight, _isAgain, _coins, _hasGift, _answerLocalizationKey, _after)

QuestsManager& QuestBehaviour::Manager() const { return *Model->Manager; }

void QuestBehaviour::Begin() { Manager().Tip().Object().SetActive(Manager().IsPropsVisible); }
void QuestBehaviour::End()
{
    if (Model->IsActive)
        Manager().Tip().Object().SetActive(false);
}
void QuestBehaviour::Hear(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (!_isAgain || !IsBehind())
        OnTrigger(type, args);
}
void QuestBehaviour::Reward() const
{
    core::SrvLogger::PostSoundEventGlobal("UI_Quest_Done");
    if (_hasGift || Model->IsErrand)
        Manager().GiveGift(*Model);
    if (!_answerLocalizationKey.empty())
        Manager().Answer = _answerLocalizationKey;
    if (_coins <= 0 || Model->IsErrand)
        return;
    The<shop::Store>().GiveCurrency("reward", "task", _coins);
    if (const Ref<ui::NotificationManager> messages = ui::NotificationManager::Instance())
        messages->WithdrawUI(ui::Localization::Get("notify.ui.add_money")); // he reads how many
    Manager().Earned += _coins;
}
static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }
bool QuestBehaviour::IsBehind() const { return std::ranges::any_of(_after, [this](const std::string& task) { return Manager().IsLeft(task); }); }
bool QuestBehaviour::IsDue() const { return PlayerLevel() >= FromLevel() && !IsBehind(); }
bool QuestBehaviour::CanBegin()
{
    const bool comesTooLate = _untilLastNight && player::BunkerManager::AreNightsOver() && !Manager().IsGoingOnWith(*Model);
    const bool isKnown = _untilLevel > 0 && PlayerLevel() >= _untilLevel && !Manager().HasWorkedFor(*Model);
    if (Model->IsErrand ? !IsDue() : comesTooLate || isKnown)
    {
        Model->SetCompleted(false);
        return false;
    }
    workedOutIn = -1;
    if (_isAgain && IsBehind())
        return IsStageCompatable = ConditionsIsMet = false;
    IsStageCompatable = TestStageManager();
    ConditionsIsMet = TestConditions();
    return IsStageCompatable && ConditionsIsMet && !IsBehind();
}
bool QuestBehaviour::CanGoOn() const { return Now().IsNow || (ConditionsIsMet && Now().Place != core::StageIDs::Main); }
bool QuestBehaviour::CanGoOnHere() const
{
    const TipWords& words = Now();
    return words.IsNews && words.Bench && words.Bench->Get<interaction::BenchInteractionController>();
}
// What benches hold or make of it only has to be fetched.
static std::vector<player::Ingredient> ToGatherFor(const TipWords& words)
{
    std::vector<player::Ingredient> missing = words.Missing, things;
    for (player::Ingredient& each : missing)
        each.Count -= CountOrdered(*each.Item);
    std::erase_if(missing, [](const player::Ingredient& each) { return each.Count <= 0; });
    for (const std::vector<player::Ingredient>& gathered : GatheredForEach(missing))
        std::ranges::copy(gathered, std::back_inserter(things));
    return things;
}
bool QuestBehaviour::IsUnderWay() const
{
    const TipWords& words = Now();
    if (!IsBegun() || words.IsInTheMaking)
        return false;
    if (ConditionsIsMet && !IsStageCompatable)
        return true;
    const bool isHere = words.Place == core::StageIDs::Main || IsHere(words.Place);
    return isHere && (words.Bench || !AllWith(ToGatherFor(words)).empty());
}
static int CountAll(const std::vector<player::Ingredient>& things)
{
    int count = 0;
    for (const player::Ingredient& each : things)
        count += each.Count;
    return count;
}
static constexpr int Few = 2;                            // pieces
bool QuestBehaviour::IsTrifle() const
{
    const TipWords& words = Now();
    const bool isElsewhere = words.Place != core::StageIDs::Main && words.Place != core::StageIDs::Home && !IsHere(words.Place);
    return isElsewhere && !words.Missing.empty() && CountAll(words.Missing) <= Few && CountAll(Spends()) > Few;
}
bool QuestBehaviour::IsWorthATrip() const
{
    const TipWords& words = Now();
    const bool isElsewhere = ConditionsIsMet && words.Place != core::StageIDs::Main;
    return (isElsewhere || (words.IsNow && (ConditionsIsMet || !words.Missing.empty()))) && !words.IsInTheMaking && !IsTrifle();
}
bool QuestBehaviour::IsNext() const { return !Awaits().empty() && FromLevel() == PlayerLevel() + 1 && !IsBehind() && CountAll(ToGather()) > Few && !IsTrifle(); }
Ref<SceneObject> QuestBehaviour::Way() const
{
    if (Model->IsActive && Goal())
        return Goal();
    if (const Ref<SceneObject>& bench = Now().Bench)
        return bench;
    const Ref<SceneObject> prey = Prey();
    return prey ? prey : led = NearestOf(Manager().ToGather, led);
}
Ref<SceneObject> QuestBehaviour::Prey() const
{
    const TipWords& words = Now();
    if (words.Bench || IsHere(words.Place) || world::IsIn(world::StageType::Night))
        return nullptr;
    return hunted = PreyFor(Manager().ToGather, hunted);
}
Ref<SceneObject> QuestBehaviour::Marked() const
{
    const TipWords& words = Now();
    return words.IsNews && words.Bench ? words.Bench : Prey();
}
bool QuestBehaviour::HasToExplain(const TipWords& words) const
{
    const bool isForThings = !Model->IsActive && words.Key == _awaitTopLocalisationKey && !words.Changing.empty() && !words.Missing.empty() && Awaits().empty();
    const bool saysWhy = ui::Localization::Get(_tipLocalizationKey).find(". ") != std::string::npos;
    if (!isForThings || !saysWhy || Model->IsExplained() || world::IsIn(world::StageType::Map))
        return false;
    if (!Manager().Tip().WasRead(_tipLocalizationKey))
        return true;
    Manager().SetExplained(*Model);
    return false;
}
void QuestBehaviour::SetText()
{
    workedOutIn = -1;                                    // he may have changed the language
    const TipWords& words = Now();
    const bool explains = HasToExplain(words);
    Manager().Tip().SetLocalizedKey(explains ? TipWords{_tipLocalizationKey} : words);
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const std::string idle = player ? player->WhyIdle() : "";
    const std::string aside = explains ? FormatShown(ui::Localization::Get("quest.needed"), words.Changing) : idle.empty() ? SayCost() : idle;
    Manager().Tip().SetAside(aside.empty() ? Manager().SayAside(*this) : aside, explains);
    Manager().Tip().Speaker = this;
    Manager().IsSaidHow = words.IsNow;
    Manager().ToGather = ToGatherFor(words);
}
std::string QuestBehaviour::SayWhatIsMade() const
{
    const TipWords& words = Now();
    if (!words.IsInTheMaking || Subject().empty())
        return "";
    std::vector<std::string> names;
    for (const player::Ingredient& thing : words.Missing)
        names.push_back(ui::SpellInside(thing.Item->GetNameKey(), thing.Count));
    return Format(ui::Localization::Get("quest.aside"), names.empty() ? Subject() : Subject() + ": " + ui::SpellList(names));
}
bool QuestBehaviour::IsFor(int made) const
{
    auto isPart = [made](const player::Ingredient& each) { return each.Item->GetId() == made; };
    return std::ranges::any_of(Wants(), [&](const player::Ingredient& wanted) { return std::ranges::any_of(NeededFor(wanted), isPart); });
}
std::vector<player::Ingredient> QuestBehaviour::ToGather() const { return ToGatherFor(Now()); }
std::vector<core::IPoolIdentifier> QuestBehaviour::Hunted() const { return HuntedFor(Manager().ToGather); }
const TipWords& QuestBehaviour::Now() const
{
    const bool isRunning = Object().ActiveSelf();
    if (workedOutIn != FrameCount() || wasRunning != isRunning)
        now = Words(), workedOutIn = FrameCount(), wasRunning = isRunning;
    return now;
}
TipWords QuestBehaviour::Words() const
{
    if (Object().ActiveSelf())
        return {_tipLocalizationKey};
    if (ConditionsIsMet && !IsStageCompatable)
        return {.Key = _wrongStageLocalizationKey, .Place = _wrongStagePlace};
    return {_awaitTopLocalisationKey};
}

}
