#include "game/quests/QuestsManager.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Prey.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/kinds/Spending.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/quests/marks/QuestTip.h"
#include "game/quests/marks/WayPointer.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/MailNews.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/WayOutMark.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/Here.h"

namespace quests {

namespace Tell = services::AnalyticsHelper::Tutorial;

using save::PP;

RECORD(QuestModel, _isShowed, _isBlocker, _prefab)
COMPONENT(QuestsManager, _cheskInterval, _questList, _restsUntil, _errands, _gifts, _questTip, _pointer, _questArrow, _questSelector)

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }
static std::string StepName(const QuestModel& quest)
{
    std::string_view name = NameOf(Tell::Step(quest.AnalyticsKey()));
    return name.empty() ? ToText(quest.AnalyticsKey()) : std::string(name);
}
void QuestsManager::TellFinish(const QuestModel& quest) { Tell::quest_finish(StepName(quest), quest.IsActive); }

// ---------------------------------------------------------------- beginning

void QuestsManager::Created()
{
    for (QuestModel& quest : _questList)
        quest.Reset();
    if (Ref<run::Runner> runner = core::Game().Runner; runner && runner->IsFirstRun())
    {
        Tell::tutorial_start();
        SaveShowedQuests();
    }
    if (Data().GetString(PP::QUESTS).empty())
        Save();
    else
        Load();
    for (size_t i = 0; i < _questList.size(); i++)
        _questList[i].Init(*this, int(i));
    RecallAim();                                         // by their places in the chain
    RecallErrand();
    if (!std::ranges::all_of(_questList, &QuestModel::IsCompleted) || HasErrands())
        CurrentQuest = &_questList.front();
    _isInited = IsPropsVisible = true;
    SetVisible(false);
}

// ---------------------------------------------------------------- what is saved: a digit for each task

static std::string Digits(const std::vector<QuestModel>& quests, bool (QuestModel::*flag)() const)
{
    std::string digits;
    for (const QuestModel& quest : quests)
        digits += (quest.*flag)() ? '1' : '0';
    return digits;
}
void QuestsManager::Save() const { Data().SetString(PP::QUESTS, Digits(_questList, &QuestModel::IsCompleted)); }
void QuestsManager::SaveShowedQuests() const { Data().SetString(PP::QUESTS_SHOWED, Digits(_questList, &QuestModel::IsShowed)); }
void QuestsManager::SetExplained(QuestModel& quest)
{
    quest.SetExplained();
    Data().SetString(PP::QUESTS_EXPLAINED, Digits(_questList, &QuestModel::IsExplained));
}
static void SaveAim(const QuestModel& quest)
{
    if (Data().GetInt(PP::QUEST_AWAITED, -1) != quest.Id)
        Data().SetInt(PP::QUEST_AWAITED, quest.Id);
}
void QuestsManager::Load()
{
    const std::string completed = Data().GetString(PP::QUESTS), showed = Data().GetString(PP::QUESTS_SHOWED), explained = Data().GetString(PP::QUESTS_EXPLAINED);
    for (size_t i = 0; i < std::min(completed.size(), _questList.size()); i++)
        if (completed[i] == '1')
            _questList[i].SetCompleted(true);
    for (size_t i = 0; i < std::min(showed.size(), _questList.size()); i++)
        if (showed[i] == '1')
            _questList[i].SetShowed();
    for (size_t i = 0; i < std::min(explained.size(), _questList.size()); i++)
        if (explained[i] == '1')
            _questList[i].SetExplained();
}
void QuestsManager::RecallAim()
{
    const int goal = Data().GetInt(PP::QUEST_AWAITED, -1);
    if (goal < 0 || goal >= QuestCount())
        return;
    awaited = &_questList[size_t(goal)], isGoingOn = true;
    if (awaited->IsShowed())
        Tell(*awaited), hasWorked = true;                // as far as anybody knows
}

// ---------------------------------------------------------------- the walk

static bool IsForLooks(const QuestModel* quest) { return quest && quest->Behaviour() && quest->Behaviour()->IsForLooks(); }
static bool IsInTheMaking(const QuestModel* quest) { return quest && quest->Behaviour() && quest->Behaviour()->IsInTheMaking(); }
// What he is at stays until it is done, or nothing can be done for it now. Only what takes a moment comes before it, or what leads to it.
static bool MayComeBetween(const QuestModel& quest, const QuestModel& his)
{
    return quest.Behaviour() && (quest.Behaviour()->IsQuick() || quest.Behaviour()->IsReady() || (quest.Behaviour()->IsDue() && quest.Behaviour()->LeadsTo(his.Behaviour()->Wants())));
}
bool QuestsManager::ActivateNextQuest()
{
    isWalking = true;
    if (told && IsGoneOnWith(*told))
        Await(*told);
    else if (awaited && !IsGoneOnWith(*awaited))
        awaited = nullptr;
    isGoingOn = isGoingOn && awaited;
    LookWhetherItTrifles();
    const bool isMeanwhileUnderWay = worthier && worthier != awaited && IsGoneOnWith(*worthier) && worthier->Behaviour()->IsUnderWay();
    const bool hasToWait = awaited && isMeanwhileUnderWay && !IsForHere(*awaited); // a bench has done its work, but what he does here meanwhile he finishes first
    isTrifling = isTrifling || hasToWait;
    if (awaited && !hasToWait && BeginsNow(*awaited))    // whatever else could be done here
    {
        isWalking = false;
        return true;
    }
    FirstIncompleteQuest = firstDue = nullptr;
    QuestModel* his = isTrifling ? worthier : awaited;
    if (his && !(IsHis(*his) && IsGoneOnWith(*his) && his->Behaviour()->CanGoOn()))
        his = nullptr;
    QuestModel* next = nullptr;
    for (QuestModel& quest : _questList)
    {
        CurrentQuest = &quest;
        const bool isForLater = &quest == awaited ? hasToWait : his && &quest != his && !MayComeBetween(quest, *his);
        if (!quest.IsCompleted())
            isForLater ? quest.Test() : quest.Activate();
        if (quest.IsCompleted())                         // perhaps only now: some notice while they are tested that nothing is left to do
            continue;
        if (!FirstIncompleteQuest)
            FirstIncompleteQuest = &quest;
        if (!firstDue && quest.Behaviour() && quest.Behaviour()->IsDue())
            firstDue = &quest;
        if (!awaited && IsAwaited(quest))
        {
            Await(quest);
            LookWhetherItTrifles();
        }
        if (isTrifling && (!next || &quest == worthier) && IsForMeanwhile(quest))
            next = &quest;
        if (!quest.IsActive && !quest.IsBlocker())
            continue;
        Present(quest);
        isWalking = false;
        return true;
    }
    if (isTrifling && !next && awaited != leftAlone && !IsForLooks(awaited)) // that can be done, and the next level's can't
        if (const auto later = std::ranges::find_if(_questList, [this](const QuestModel& quest) { return quest.Behaviour() && quest.Behaviour()->IsNext() && !TakesWhatIsMade(quest); }); later != _questList.end())
            next = &*later;
    worthier = next;
    CurrentQuest = FirstIncompleteQuest;
    isWalking = false;
    return CurrentQuest;
}
// He only has to do it, or has come for the rest.
bool QuestsManager::IsForHere(const QuestModel& quest)
{
    QuestBehaviour& task = *quest.Behaviour();
    return task.IsUnderWay() || (task.ConditionsIsMet && task.IsStageCompatable && !task.IsReady());
}
bool QuestsManager::TakesWhatIsMade(const QuestModel& quest) const { return IsInTheMaking(awaited) && IsAgainstAwaited(quest); }
bool QuestsManager::IsForMeanwhile(const QuestModel& quest)
{
    const bool isNoBetter = IsForLooks(&quest) && IsForLooks(awaited) && !IsInTheMaking(awaited);
    return &quest != awaited && !isNoBetter && IsAwaited(quest) && quest.Behaviour()->IsWorthATrip() && !TakesWhatIsMade(quest);
}
bool QuestsManager::BeginsNow(QuestModel& quest)
{
    CurrentQuest = &quest;
    quest.Activate();
    if (quest.IsActive)
        Present(quest);
    return quest.IsActive;
}
void QuestsManager::Await(QuestModel& quest)
{
    awaited = &quest;
    if (!told)
        SaveAim(quest);
}
void QuestsManager::LookWhetherItTrifles()
{
    const bool isUnloved = awaited && (awaited == leftAlone || IsForLooks(awaited) || (!IsHis(*awaited) && awaited->Behaviour()->IsTrifle()));
    isTrifling = IsInTheMaking(awaited) || (isUnloved && awaited != cameFor);
}
// What he turns away from for that long isn't what he wants to do.
static constexpr double Patience = 600;                  // seconds without gathering for it
void QuestsManager::ForgetTold()
{
    if (!told)
        return;
    int lacks = 0;
    for (const player::Ingredient& thing : ToGather)
        lacks += thing.Count;
    const bool hasLess = std::exchange(lacked, lacks) > lacks;
    const std::string subject = told->Behaviour() ? told->Behaviour()->Subject() : "";
    const bool isNext = std::exchange(toldSubject, subject) != subject; // he has won a night, for example
    hasWorked = hasWorked || (hasLess && said == told && wasSaid == told);
    wasSaid = said;
    if (hasLess || isNext || IsInTheMaking(told) || said != told)
        toldAt = UnscaledTime();
    const bool isOver = told->IsCompleted() || !told->Behaviour()->IsDue(), isLeft = !isOver && !told->IsActive && UnscaledTime() - toldAt > Patience;
    if (isLeft)
        leftAlone = told, cameFor = nullptr;
    if (isOver || isLeft)
        told = nullptr;
}
// Whoever has gone where the words on the map led him does there what they asked for.
void QuestsManager::LookWhatHeCameFor()
{
    const bool hasFollowed = said && said->Behaviour() && ledTo != core::StageIDs::Main && IsHere(ledTo);
    cameFor = hasFollowed ? said : nullptr;
    if (!hasFollowed)
        return;
    toldAt = UnscaledTime();
    if (told != said && !IsInTheMaking(told))
        TakeUp(*said);
}
// A bench has made what his task was waiting for, and he is there: what he was told meanwhile can wait. He may only just have read of that task.
void QuestsManager::LookWhetherItWasMade()
{
    QuestModel* const his = told ? told : isGoingOn ? awaited : nullptr;
    const bool wasInTheMaking = std::exchange(isInTheMaking, IsInTheMaking(his));
    if (!wasInTheMaking || isInTheMaking || !his || !CurrentQuest->IsActive || CurrentQuest == his || !world::IsIn(world::StageType::Home))
        return;
    his->Test();                                         // it may lack nothing now
    if (his->Behaviour() && IsForHere(*his))
        CurrentQuest->Deactivate();
}
// Whoever has set out goes on, although a bench at home has done its work.
static bool LeadsOut(const QuestModel& quest)
{
    const core::StageIDs goal = quest.Behaviour()->GoalOnMap();
    return quest.IsActive && goal != core::StageIDs::Main && goal != AtHome();
}
void QuestsManager::Tell(QuestModel& quest)
{
    const bool isLeftElsewhere = told && told != awaited && &quest == awaited;
    const bool isSentMeanwhile = IsInTheMaking(told) && LeadsOut(quest);
    if (told && (told == &quest || !(isLeftElsewhere || isSentMeanwhile)))
        return;                                          // that one only came in between
    TakeUp(quest);
}
void QuestsManager::TakeUp(QuestModel& quest)
{
    told = &quest;
    hasWorked = false;
    toldAt = UnscaledTime();
    if (leftAlone == told)
        leftAlone = nullptr;
    SaveAim(quest);
}
bool QuestsManager::IsAwaited(const QuestModel& quest)
{
    if (!quest.Behaviour())
        return false;
    if (quest.Behaviour()->IsDue())
        return !IsLeftBehind(quest);
    if (&quest == said)                                  // he is on his way to the level for it, and couldn't have done it where he comes from
        wasForElsewhere.try_emplace(&quest, false);
    return false;
}
bool QuestsManager::IsGoneOnWith(const QuestModel& quest)
{
    if (quest.IsCompleted() || !quest.Behaviour() || (&quest != told && !quest.Behaviour()->IsBegun()))
        return false;
    quest.Behaviour()->CanBegin();                       // he may have come to another place
    return IsAwaited(quest);
}
// Whoever has just come to a forest isn't sent home for what he could have done there. On the map he may be on his way to it, and from anywhere to a place that he was told of.
bool QuestsManager::IsLeftBehind(const QuestModel& quest)
{
    const QuestBehaviour& task = *quest.Behaviour();
    const bool isForElsewhere = task.ConditionsIsMet && !task.IsStageCompatable && !world::IsIn(world::StageType::Home) && !world::IsIn(world::StageType::Map);
    const bool wasSo = wasForElsewhere.try_emplace(&quest, isForElsewhere).first->second;
    return isForElsewhere && wasSo && (!IsHis(quest) || task.GoalOnMap() == AtHome());
}
void QuestsManager::Present(QuestModel& quest)
{
    if (quest.IsShowed())
        return;
    quest.SetShowed();
    SaveShowedQuests();
    Tell::quest_show(StepName(quest), quest.IsActive);
}
void QuestsManager::GoOn()
{
    if (!ActivateNextQuest())
        return Finish();
    SetVisible(true);
    if (!CurrentQuest->IsActive && !firstDue && HasErrands())
        AskForErrand();                                  // the rest has to wait, but he doesn't
}
bool QuestsManager::HasTimeToRead() { return IsPlaying() && !QuestTip::IsFighting(); }
void QuestsManager::SayAnswer()
{
    if (!Answer.empty())
        ui::NotificationHelper::PushInfoUI(std::exchange(Answer, ""));
}
void QuestsManager::SayEarned()
{
    if ((Earned <= 0 && Gifts.empty() && Answer.empty()) || !HasTimeToRead())
        return;
    SayAnswer();
    if (Earned > 0)
        ui::NotificationHelper::PushItemUI("notify.ui.task.done", std::exchange(Earned, 0));
    for (const player::Ingredient& gift : std::exchange(Gifts, {}))
        ui::PushMailUI("notify.ui.task.gift", ui::SpellAmount(gift.Item->GetNameKey(), gift.Count));
}
static void SayWhatIsLeft()
{
    ui::NotificationHelper::PushInfoUI("notify.ui.tasks_done.spring");
    ui::NotificationHelper::PushInfoUI("notify.ui.tasks_done.left");
}
void QuestsManager::Finish()
{
    _questTip->SetLocalizedKey({});
    ShowPrey(false);
    if (!HasTimeToRead())
        return;
    SayAnswer();                                         // he has just done what it is about
    const bool isNews = !std::exchange(isAllSaid, true);
    if (isNews)
        SayAllDone();                                    // before what the last one has earned: else he reads it when he is at something else
    SayEarned();
    if (HasErrands())
        AskForErrand();
    else if (const auto& quests = core::Game().Quests)
        quests->DestroyQuests();
    if (isNews)
        SayWhatIsLeft();
}
void QuestsManager::SayAllDone() const
{
    ui::NotificationHelper::PushLevelUI("notify.ui.tasks_done");
    Tell::tutorial_end();
    services::PlayerProperties::ReportTutorFinish(true);
}

void QuestsManager::LookForReady()
{
    QuestBehaviour& now = *CurrentQuest->Behaviour();
    const bool isReady = now.IsReady();
    for (QuestModel& quest : _questList)
        if (const Ref<QuestBehaviour>& task = quest.Behaviour(); task && &quest != CurrentQuest && (!isReady || (task->ComesFirst() && !now.ComesFirst())))
            if (task->IsReady() && task->CanBegin())
                return SetQuestActive(quest.Id);
}

bool QuestsManager::IsAgainstAwaited(const QuestModel& quest) const
{
    if (!awaited || awaited == &quest || told == &quest || !awaited->Behaviour())
        return false;
    if (IsForLooks(awaited) && !IsForLooks(&quest))
        return false;
    const QuestBehaviour& task = *awaited->Behaviour();
    const std::vector<player::Ingredient> collected = task.Spends();
    if (quest.Id < awaited->Id && quest.Behaviour()->LeadsTo(collected))
        return false;
    return TakenFrom(collected, quest.Behaviour()->Spends()).empty() ? task.CanGoOnHere() : task.CanGoOn() || (task.IsInTheMaking() && !task.Wants().empty());
}
const QuestModel* QuestsManager::OtherThan(const QuestModel& quest) const
{
    const QuestModel* now = said && said->Behaviour() && said->Behaviour()->IsDue() ? said : told;
    return now && now != &quest && told != &quest && now->Behaviour() ? now : nullptr;
}
bool QuestsManager::IsAtOther(const QuestModel& quest) const
{
    const QuestModel* now = OtherThan(quest);
    return now && (now->IsActive || (now->Behaviour()->CanGoOn() && !now->Behaviour()->IsInTheMaking()));
}
bool QuestsManager::IsAboutToDoOther(const QuestModel& quest) const
{
    const QuestModel* now = OtherThan(quest);
    const bool goesOn = told && told != &quest && hasWorked && told->Behaviour() && told->Behaviour()->CanGoOn() && !told->Behaviour()->IsTrifle();
    return goesOn || (now && (now->IsActive || (now->Behaviour()->ConditionsIsMet && !now->Behaviour()->IsInTheMaking())));
}
Ref<QuestBehaviour> QuestsManager::Purpose() const
{
    auto takesMore = [](const QuestModel* task) { return task && task->Behaviour() && !IsInTheMaking(task) && !task->Behaviour()->HasItsParts(); };
    return takesMore(told) ? told->Behaviour() : takesMore(said) ? said->Behaviour() : nullptr;
}
std::string QuestsManager::SayAside(const QuestBehaviour& speaker) const
{
    const std::string made = told && told != speaker.Model && told == awaited && told->Behaviour() ? told->Behaviour()->SayWhatIsMade() : "";
    return made.empty() ? SayReadyLift(speaker) : made;
}
std::vector<player::Ingredient> QuestsManager::ToGatherNow() const { return ToGather.empty() && awaited && awaited->Behaviour() ? awaited->Behaviour()->ToGather() : ToGather; }
bool QuestsManager::IsLeft(std::string_view task) const
{
    return std::ranges::any_of(_questList, [task](const QuestModel& each) { return each.Behaviour() && each.Behaviour().Object().Name() == task; });
}
bool QuestsManager::IsAtRest() const { return IsLeft(_restsUntil) && player::BunkerManager::AreNightsOver(); }
bool QuestsManager::WasTold(std::string_view task) const
{
    return std::ranges::none_of(_questList, [task](const QuestModel& each) { return each.Behaviour() && each.Behaviour().Object().Name() == task && !each.IsShowed(); });
}
void QuestsManager::OnQuestComplete(QuestModel& quest)
{
    Save();
    if (leftAlone && leftAlone->Behaviour() && leftAlone->Behaviour()->IsBegun())
        leftAlone = nullptr;                             // he has had a change
    if (isWalking || &quest != CurrentQuest || !Object().IsActive())
        return;                                          // this walk, or a later one, goes on from there
    _nextQuestActivationDelay = 0;                       // the tip changes at once
    GoOn();
}
void QuestsManager::SetQuestActive(int id)
{
    QuestModel& quest = _questList.at(size_t(id));
    if (quest.IsCompleted())
        return;
    if (CurrentQuest)
        CurrentQuest->Deactivate();
    quest.Activate();
    if (quest.IsActive)
    {
        CurrentQuest = &quest;
        quest.UpdateText();                              // what was said before the night isn't seen again
    }
    else
        ActivateNextQuest();
}

void QuestsManager::PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::EnemyKill)
        fellAt[args.PoolId] = UnscaledTime();
    OnTriggerEvent.Raise(type, args);
    if (type == QuestTriggerType::GeatherResource)
        LookAtOnce();                                    // before he goes to the next bush
}

// ---------------------------------------------------------------- while it is on

void QuestsManager::Enabled()
{
    _nextQuestActivationDelay = 0;
    wasForElsewhere.clear();
    cameWith = said;
    hasArrived = true;
    ui::Localization::OnLanguageChange.Add(this, &QuestsManager::OnLanguageChange);
}
void QuestsManager::Disabled()
{
    ui::Localization::OnLanguageChange.Remove(this, &QuestsManager::OnLanguageChange);
    wayOnMap.Clear();
    wayToPrey.Release();
    if (inWindow)
        inWindow->StopPointing();
    if (_isInited && CurrentQuest)
        CurrentQuest->Deactivate();
}
void QuestsManager::OnLanguageChange()
{
    if (QuestModel* speaker = Speaker())
        speaker->UpdateText();
}
void QuestsManager::Update()
{
    if (!_isInited)
        return;
    if (!CurrentQuest)
        return Finish();
    SayEarned();
    ShowWayOnMap();
    ShowInWindow();
    wayToPrey.Follow();
    _nextQuestActivationDelay -= DeltaTime();
    const bool isPlaying = IsPlaying(), hasChanged = std::exchange(wasPlaying, isPlaying) != isPlaying;
    if (_nextQuestActivationDelay > 0 && !hasChanged)
        return;
    if (std::exchange(hasArrived, false))
        LookWhatHeCameFor();
    ForgetTold();
    LookWhetherItWasMade();
    if (!CurrentQuest->IsActive)
        GoOn();
    if (CurrentQuest && CurrentQuest->IsActive)
        LookForReady();
    _nextQuestActivationDelay = _cheskInterval;
    ActivateProps();
    TurnWay();
}
static bool LeadsHome(const QuestModel* quest)
{
    const Ref<QuestBehaviour> task = quest ? quest->Behaviour() : nullptr;
    return task && AtHome() != core::StageIDs::Main && task->IsDue() && task->GoalOnMap() == AtHome();
}
static bool LeadsAway(const QuestModel* quest)
{
    const Ref<QuestBehaviour> task = quest ? quest->Behaviour() : nullptr;
    return task && AtHome() != core::StageIDs::Main && task->IsDue() && IsElsewhere(task->GoalOnMap());
}
// Whoever has nothing more to do here goes home for what he had gathered for when he came, and not anywhere for something else.
QuestModel* QuestsManager::Speaker() const
{
    if (CurrentQuest && CurrentQuest->IsActive)
        return CurrentQuest;
    QuestModel* waiting = worthier ? worthier : awaited ? awaited : firstDue ? firstDue : FirstIncompleteQuest;
    const bool isForBefore = LeadsAway(waiting) && LeadsHome(cameWith) && cameWith->Behaviour()->IsBegun() && !IsAgainstAwaited(*cameWith);
    return isForBefore ? cameWith : waiting;
}
void QuestsManager::ShowWay()
{
    const QuestModel* speaker = Speaker();
    if (!speaker || !speaker->Behaviour())
        return;
    if (const Ref<SceneObject> way = speaker->Behaviour()->Way())
        return _pointer->PointAt(way);
    if (const Ref<QuestArrow> arrow = Find<QuestArrow>()) // it points at a button
        return arrow->Beat();
    const core::StageIDs place = speaker->Behaviour()->GoalOnMap();
    if (const std::string lacked = speaker->Behaviour()->Awaits(); !lacked.empty() && !IsElsewhere(place))
    {
        if (!_questTip->Says(lacked))
            ui::NotificationHelper::PushInfoUI("notify.ui.task.awaits", lacked);
        if (const Ref<SceneObject> next = NearestToGather()) // that brings experience
            _pointer->PointAt(next);
        return;
    }
    if (place == core::StageIDs::Main || place == core::StageIDs::Map)
        return ui::NotificationHelper::PushInfoUI("notify.ui.task.nowhere");
    if (const std::string where = SayPlace(place); !_questTip->Says(where))
        ui::NotificationHelper::PushInfoUI("notify.ui.where.from", where);
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<windows::WayOutMark> shown = Find<windows::WayOutMark>();
    if (const std::optional<Vector3> out = player ? windows::NearestWayOut(player.Object().Position(), shown ? shown->Way() : std::nullopt) : std::nullopt)
        _pointer->PointAt(*out);
}
void QuestsManager::TurnWay()
{
    const QuestModel* speaker = _pointer && _pointer->Goal() ? Speaker() : nullptr;
    if (!speaker || !speaker->Behaviour())
        return;
    if (const Ref<SceneObject> way = speaker->Behaviour()->Way())
        _pointer->TurnTo(way);
    else if (!speaker->Behaviour()->Awaits().empty())
        _pointer->TurnTo(NearestToGather(_pointer->Goal()));
}
QuestModel* QuestsManager::LeaderOnMap() const { return said && said->Behaviour() ? said : Speaker(); }
void QuestsManager::ShowWayOnMap()
{
    QuestModel* leader = LeaderOnMap();
    const bool wasSeen = wayOnMap.IsSeen();
    if (leader && leader->Behaviour())
        wayOnMap.Follow(*this, *leader->Behaviour());
    else
        wayOnMap.Clear();
    if (wayOnMap.IsSeen() && !wasSeen)
        leader->UpdateText();
    if (wayOnMap.IsSeen() != wasSeen)
        _questTip.Object().SetActive(wayOnMap.IsSeen());
}
void QuestsManager::ShowInWindow()
{
    const QuestModel* speaker = Speaker();
    const Ref<QuestBehaviour> waiting = speaker && !speaker->IsActive ? speaker->Behaviour() : nullptr;
    if (inWindow && inWindow != waiting)
        inWindow->StopPointing();
    inWindow = waiting;
    if (inWindow)
        inWindow->PointInWindow();
}
void QuestsManager::ShowPrey(bool isVisible)
{
    const QuestModel* speaker = isVisible ? Speaker() : nullptr;
    const Ref<SceneObject> nearest = speaker && speaker->Behaviour() ? speaker->Behaviour()->Marked() : nullptr;
    if (nearest != wayToPrey.Goal())
        wayToPrey.LeadTo(nearest, "quest-way", "quest-goal", true);
}
// No window hides the world.
bool QuestsManager::IsPlaying()
{
    const Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    return !interface || !interface->GameWindowView || interface->GameWindowView.Object().IsActive();
}
void QuestsManager::ActivateProps()
{
    bool areVisible = CurrentQuest && Object().IsActive() && (!IsPropsVisibleCallback || IsPropsVisibleCallback()) && core::Game().GetStage<world::GeneralStageManager>();
    bool isRunning = CurrentQuest && CurrentQuest->IsActive;
    wayOnMap.LookAgain();
    if (const QuestModel* leader = world::IsIn(world::StageType::Map) ? LeaderOnMap() : nullptr; leader && leader->Behaviour())
        ledTo = leader->Behaviour()->GoalOnMap();
    if (QuestModel* speaker = wayOnMap.IsSeen() ? LeaderOnMap() : Speaker())
        speaker->UpdateText();
    _questTip.Object().SetActive((areVisible && IsPlaying()) || wayOnMap.IsSeen());
    ShowPrey(areVisible && IsPlaying() && !isRunning);
    if (areVisible && IsPlaying())
    {
        constexpr double Reading = 20;                   // seconds, until a task that can't begin here is taken to heart
        QuestModel* speaker = Speaker();
        if (std::exchange(said, speaker) != speaker)
            saidAt = UnscaledTime();
        if (speaker && speaker->Behaviour() && (isRunning || UnscaledTime() - saidAt > Reading))
            Tell(*speaker);
    }
    if (said && said == awaited && !said->IsActive)      // else he never had to wait for it
        isGoingOn = IsSaidHow;
    if (CurrentQuest)
        CurrentQuest->SetPropsVisible(areVisible && isRunning);
}

}
