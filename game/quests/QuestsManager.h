#pragma once
#include "game/quests/QuestModel.h"
#include "game/quests/marks/MapArrow.h"
#include "game/quests/marks/WayMarks.h"

// The list of tasks that leads a new player through the game (content: /quests). Each task has a QuestBehaviour; kinds/ has all kinds of
// them, and marks/ what they show.
namespace quests {

class QuestArrow;
class QuestSelector;
class QuestTip;

// Goes through the list again and again, and runs the first task that isn't done and that the player can work on now; the tasks after it wait. What is current isn't saved:
// it depends on the player's items and level. Works while its object is active, which the places decide.
class QuestsManager : public Component
{
public:
    // Raised for everything that happens. All tasks that aren't completed listen.
    Event<QuestTriggerType, const QuestTriggerArgs&> OnTriggerEvent;
    // Says whether the tip and the marks can be shown. Without it they always can.
    Handler<bool()> IsPropsVisibleCallback;
    // Whether the tip appears when a task begins.
    bool IsPropsVisible = false;
    // The task at which the last pass through the list has stopped, and the first one in the list that wasn't done. Empty when no task is left.
    QuestModel* CurrentQuest = nullptr;
    QuestModel* FirstIncompleteQuest = nullptr;
    // The task whose text is in the tip; can be none.
    Ref<QuestBehaviour> Speaker;

    // ---- what tasks show; the last two are templates
    QuestTip& Tip() const { return *_questTip; }
    const Ref<QuestArrow>& Arrow() const { return _questArrow; }
    const Ref<QuestSelector>& Selector() const { return _questSelector; }

    void PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args) { OnTriggerEvent.Raise(type, args); }
    void SetVisible(bool isVisible) { Object().SetActive(isVisible); }
    // Runs the task with this index, if that is possible, or else the next one.
    void SetQuestActive(int id);
    int GetCurrentQuestId() const { return CurrentQuest ? int(CurrentQuest - _questList.data()) : -1; }
    bool IsQuestComplete(int id) const { return _questList.at(size_t(id)).IsCompleted(); }
    int QuestCount() const { return int(_questList.size()); }

    // ---- called by the tasks
    void OnQuestComplete(QuestModel& quest);
    static void TellFinish(const QuestModel& quest);

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    void Load();
    void Save() const;
    void SaveShowedQuests() const;
    std::string Names() const;
    // True when any task is left.
    bool ActivateNextQuest();
    void Present(QuestModel& quest);
    // The task whose text the tip shows: the current one. If that neither runs nor can be worked on, the first one that isn't done.
    Ref<QuestBehaviour> FindSpeaker() const;
    // Goes through the list once. When no task is left, ends them all.
    void GoOn();
    void ActivateProps();
    // Updates the marks on the ground and on the map. Called in each frame.
    void ShowWay();
    void OnLanguageChange();

    float _cheskInterval = 0.5f;                         // seconds between two passes through the list
    std::vector<QuestModel> _questList;                  // in the order of play
    Ref<QuestTip> _questTip;
    Ref<QuestArrow> _questArrow;
    Ref<QuestSelector> _questSelector;
    bool _isInited = false, isWalking = false;
    MapArrow wayOnMap;
    WayMarks way;
    float _nextQuestActivationDelay = 0;
};

}
