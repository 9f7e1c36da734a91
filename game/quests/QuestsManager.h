#pragma once
#include "game/quests/QuestModel.h"
#include "game/quests/marks/MapArrow.h"
#include "game/quests/marks/WayMarks.h"

// The chain of tasks that leads a new player through the game. Its content: /quests. Each task is a behaviour, see QuestBehaviour;
// kinds/ has all kinds of them, marks/ what they show.
namespace quests {

class QuestArrow;
class QuestSelector;
class QuestTip;

// Knows all tasks. The list is the plan: the first undone task that the player can work on now speaks, and those after it wait. The walk over it is made
// again and again, and remembers nothing: his bags and his level decide. It works while its object is on: places switch that.
class QuestsManager : public Component
{
public:
    // Every task that isn't done hears it.
    Event<QuestTriggerType, const QuestTriggerArgs&> OnTriggerEvent;
    // None: tip and marks may always be seen.
    Handler<bool()> IsPropsVisibleCallback;
    // Whether what tasks show is seen at first.
    bool IsPropsVisible = false;
    // Where the last walk has stopped, and the first task that it met undone. None: there is nothing left to do.
    QuestModel* CurrentQuest = nullptr;
    QuestModel* FirstIncompleteQuest = nullptr;
    // Whose words are read; may be none.
    Ref<QuestBehaviour> Speaker;

    // ---- what tasks show; the last two are templates
    QuestTip& Tip() const { return *_questTip; }
    const Ref<QuestArrow>& Arrow() const { return _questArrow; }
    const Ref<QuestSelector>& Selector() const { return _questSelector; }

    void PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args) { OnTriggerEvent.Raise(type, args); }
    void SetVisible(bool isVisible) { Object().SetActive(isVisible); }
    // That one is next, when it can begin.
    void SetQuestActive(int id);
    int GetCurrentQuestId() const { return CurrentQuest ? int(CurrentQuest - _questList.data()) : -1; }
    bool IsQuestComplete(int id) const { return _questList.at(size_t(id)).IsCompleted(); }
    int QuestCount() const { return int(_questList.size()); }

    // ---- for its tasks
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
    // Gives whether anything is left to do.
    bool ActivateNextQuest();
    void Present(QuestModel& quest);
    // The one where the walk has stopped, unless it neither runs nor can be worked on: then the first undone one.
    Ref<QuestBehaviour> FindSpeaker() const;
    // One walk, and the end of the chain when nothing is left.
    void GoOn();
    void ActivateProps();
    // In each frame, on the ground and on the map.
    void ShowWay();
    void OnLanguageChange();

    float _cheskInterval = 0.5f;                         // seconds between two walks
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
