/*
 * Walks through the list of tasks, keeps one of them current, shows it with the tip and the marks,
 * and saves what is done. Created restores the saved state first and makes the behaviours after
 * that. While the object is active, Update tests the current task at intervals, and GoOn walks the
 * list again once that task has stopped. A completed task comes back through OnQuestComplete,
 * which saves and goes on at once, unless a walk is under way. When a walk finds no open task, the
 * manager is given up.
 */
#include "game/quests/QuestsManager.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/places/GeneralStageManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/marks/QuestTip.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/hud/GameWindowController.h"

namespace quests {

namespace Tell = services::AnalyticsHelper::Tutorial;

using save::PP;

RECORD(QuestModel, _isShowed, _isBlocker, _prefab)
COMPONENT(QuestsManager, _cheskInterval, _questList, _questTip, _questArrow, _questSelector)

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }
// A key without a name among the steps is told as its number: 57 would become "57".
static std::string StepName(const QuestModel& quest)
{
    std::string_view name = NameOf(Tell::Step(quest.AnalyticsKey()));
    return name.empty() ? ToText(quest.AnalyticsKey()) : std::string(name);
}
void QuestsManager::TellFinish(const QuestModel& quest) { Tell::quest_finish(StepName(quest), quest.IsActive); }

// ---------------------------------------------------------------- start

void QuestsManager::Created()
{
    // Has to come before Load, because it clears the flag that Load sets.
    for (QuestModel& quest : _questList)
        quest.Reset();
    if (Ref<run::Runner> runner = core::Game().Runner; runner && runner->IsFirstRun())
        Tell::tutorial_start();
    Load();
    Save(), SaveShowedQuests();                          // in the current order of the list
    // Comes after Load, since Init makes no behaviour for a completed task.
    for (size_t i = 0; i < _questList.size(); i++)
        _questList[i].Init(*this, int(i));
    // Also true for an empty list, so front() is never called on one. The first task is only a
    // start: it doesn't run yet, so the first Update walks the list from there.
    if (!std::ranges::all_of(_questList, &QuestModel::IsCompleted))
        CurrentQuest = &_questList.front();
    _isInited = IsPropsVisible = true;
    SetVisible(false);
}

// ---------------------------------------------------------------- what is saved: a digit for each task, and the names of those tasks

static std::string Digits(const std::vector<QuestModel>& quests, bool (QuestModel::*flag)() const)
{
    // Three tasks of which only the second has the flag give "010".
    std::string digits;
    for (const QuestModel& quest : quests)
        digits += (quest.*flag)() ? '1' : '0';
    return digits;
}
std::string QuestsManager::Names() const
{
    std::string names;
    // A name with a space in it would be split in two by Load, and the number of names would no
    // longer match the digits.
    for (const QuestModel& quest : _questList)
        names += (names.empty() ? "" : " ") + quest.Name();
    return names;
}
void QuestsManager::Save() const
{
    Data().SetString(PP::QUESTS, Digits(_questList, &QuestModel::IsCompleted));
    Data().SetString(PP::QUESTS_ORDER, Names());
}
void QuestsManager::SaveShowedQuests() const { Data().SetString(PP::QUESTS_SHOWED, Digits(_questList, &QuestModel::IsShowed)); }
void QuestsManager::Load()
{
    const std::string completed = Data().GetString(PP::QUESTS), showed = Data().GetString(PP::QUESTS_SHOWED);
    std::vector<std::string> former = Split(Data().GetString(PP::QUESTS_ORDER), ' ');
    // The digits are then read in the present order of the list.
    if (former.size() != completed.size())               // these names belong to another list
        former = Split(Names(), ' ');
    for (QuestModel& quest : _questList)
    {
        // Finds the digit by name, so the list can be reordered between runs. With "axe fire bed"
        // and "110" saved, and the list now fire, well, axe: fire has place 1 and axe place 0, so
        // both are done; well isn't found, gets place 3, which is past the digits, and stays open.
        const size_t place = size_t(std::ranges::find(former, quest.Name()) - former.begin());
        auto isSet = [place](const std::string& digits) { return place < digits.size() && digits[place] == '1'; };
        if (isSet(completed))
            quest.SetCompleted(true);
        if (isSet(showed))
            quest.SetShowed();
    }
}

// ---------------------------------------------------------------- going through the list

bool QuestsManager::ActivateNextQuest()
{
    // A task can complete itself inside Activate. The flag makes OnQuestComplete only save then,
    // so that no second walk starts within this one.
    isWalking = true;
    FirstIncompleteQuest = nullptr;
    for (QuestModel& quest : _questList)
    {
        CurrentQuest = &quest;
        if (!quest.IsCompleted())
            quest.Activate();
        // Tasks that the game's data can't support are passed over here too, and never become
        // FirstIncompleteQuest.
        if (!quest.IsOpen())                             // Activate may have completed it
            continue;
        if (!FirstIncompleteQuest)
            FirstIncompleteQuest = &quest;
        // If task 0 is open but can't be worked on and task 1 runs, FirstIncompleteQuest is 0,
        // CurrentQuest is 1, and task 2 isn't tested. A blocker stops the walk even when it
        // doesn't run.
        if (!quest.IsActive && !quest.IsBlocker() && !quest.Behaviour()->IsNext())
            continue;
        Present(quest);
        isWalking = false;
        return true;
    }
    // No task stopped the walk: the first open one becomes current, though it doesn't run. If none
    // is open this is null, and the result false.
    CurrentQuest = FirstIncompleteQuest;
    isWalking = false;
    return CurrentQuest;
}
void QuestsManager::Present(QuestModel& quest)
{
    // The flag is saved, so analytics hear of each task once, not once in each run.
    if (quest.IsShowed())
        return;
    quest.SetShowed();
    SaveShowedQuests();
    Tell::quest_show(StepName(quest), quest.IsActive);
}
void QuestsManager::GoOn()
{
    SetVisible(ActivateNextQuest());
    if (CurrentQuest)
        return;
    // Worked out before DestroyQuests gives up this object; the lines after that no longer use its
    // fields.
    const bool isEnd = std::ranges::all_of(_questList, &QuestModel::IsCompleted); // otherwise the last tasks need other data, which can come with the next run
    if (const auto& quests = core::Game().Quests)
        quests->DestroyQuests();
    if (!isEnd)
        return;
    Tell::tutorial_end();
    services::PlayerProperties::ReportTutorFinish(true);
    ui::NotificationHelper::PushLevelUI("notify.ui.tasks_done");
    ui::NotificationHelper::PushNewsUI("notify.ui.tasks_done.spring");
}
Ref<QuestBehaviour> QuestsManager::FindSpeaker() const
{
    const Ref<QuestBehaviour> current = CurrentQuest ? CurrentQuest->Behaviour() : nullptr;
    // When the walk stopped at an idle blocker, task 3, and task 1 is the first open one, the tip
    // speaks for task 1.
    const bool isWorkable = current && (CurrentQuest->IsActive || current->IsNext());
    return isWorkable || !FirstIncompleteQuest ? current : FirstIncompleteQuest->Behaviour();
}

void QuestsManager::OnQuestComplete(QuestModel& quest)
{
    // Comes before the test below, because tasks hear triggers even when they aren't current or
    // the object is inactive, and that progress has to be kept too.
    Save();
    if (isWalking || &quest != CurrentQuest || !Object().IsActive())
        return;                                          // ActivateNextQuest goes on from there
    _nextQuestActivationDelay = 0;                       // the tip changes at once
    GoOn();
}
void QuestsManager::SetQuestActive(int id)
{
    // An index outside the list throws. A completed task leaves the current one as it is.
    QuestModel& quest = _questList.at(size_t(id));
    if (quest.IsCompleted())
        return;
    // Stops the former task first, so that two don't run side by side.
    if (CurrentQuest)
        CurrentQuest->Deactivate();
    quest.Activate();
    if (quest.IsActive)
    {
        CurrentQuest = &quest;
        quest.UpdateText();                              // replaces the text from before the night
    }
    else
        ActivateNextQuest();
}

// ---------------------------------------------------------------- while the object is active

void QuestsManager::Enabled()
{
    _nextQuestActivationDelay = 0;
    ui::Localization::OnLanguageChange.Add(this, &QuestsManager::OnLanguageChange);
}
void QuestsManager::Disabled()
{
    ui::Localization::OnLanguageChange.Remove(this, &QuestsManager::OnLanguageChange);
    wayOnMap.Clear();
    way.Release();
    // CurrentQuest itself is kept. When the object is active again, Update finds it stopped and
    // walks the list anew.
    if (_isInited && CurrentQuest)
        CurrentQuest->Deactivate();
}
void QuestsManager::OnLanguageChange()
{
    if (Speaker)
        Speaker->SetText();
}
void QuestsManager::Update()
{
    if (!_isInited)
        return;
    if (!CurrentQuest)
        return SetVisible(false);
    ShowWay();
    _nextQuestActivationDelay -= DeltaTime();
    // The marks move in each frame, the tests wait. With an interval of 0.5 and frames of 0.2
    // seconds, the delay goes 0.3, 0.1, −0.1, so each third frame tests.
    if (_nextQuestActivationDelay > 0)
        return;
    CurrentQuest->LookAgain();
    // LookAgain can complete the task and so change or empty CurrentQuest, hence the new null
    // test. While the current task runs the list isn't walked, so an earlier task that becomes
    // possible has to wait.
    if (CurrentQuest && !CurrentQuest->IsActive)
        GoOn();
    _nextQuestActivationDelay = _cheskInterval;
    ActivateProps();
}
void QuestsManager::ActivateProps()
{
    const bool areVisible = CurrentQuest && Object().IsActive() && (!IsPropsVisibleCallback || IsPropsVisibleCallback()) && core::Game().GetStage<places::GeneralStageManager>();
    const Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    // Without an interface or its game window, nothing counts as covering the marks.
    const bool areSeen = areVisible && (!interface || !interface->GameWindowView || interface->GameWindowView.Object().IsActive());
    const Ref<QuestBehaviour> speaker = FindSpeaker();
    // Done even when nothing is seen, since SetText also renews what Lacks returns.
    if (speaker)
        speaker->SetText();
    // Unseen marks get an empty goal, which takes the way away. LeadTo is only called when the
    // goal changes.
    if (const Ref<SceneObject> goal = speaker && areSeen ? speaker->Goal() : nullptr; goal != way.Goal())
        way.LeadTo(goal);
    wayOnMap.LookAgain();
    ShowWay();
    // The way on the map keeps the tip visible even while the game window is hidden.
    _questTip.Object().SetActive(areSeen || wayOnMap.IsSeen());
}
void QuestsManager::ShowWay()
{
    way.Follow();
    if (Speaker)
        wayOnMap.Follow(*this, *Speaker);
    else
        wayOnMap.Clear();
}

}
