#pragma once
#include "game/quests/QuestModel.h"
#include "game/quests/marks/MapArrow.h"
#include "game/quests/marks/WayMarks.h"

// The chain of tasks that leads a new player through the first hours. Its content: /quests. Each task is a behaviour, see QuestBehaviour;
// kinds/ has all kinds of them, marks/ what they show.
namespace quests {

class QuestArrow;
class QuestSelector;
class QuestTip;
class WayPointer;

// What somebody gives for a task.
struct Gift
{
    int ItemId = 0, Count = 0;
};

// Walks over the chain again and again, and lets the first task begin that can. It works while its object is on: places switch that.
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
    // What is still to be gathered for the task whose words are read.
    std::vector<player::Ingredient> ToGather;
    // What the last task took that he has done.
    std::vector<player::Ingredient> SpentLast;
    // Those words say how to go on at once.
    bool IsSaidHow = false;
    // Coins and things for tasks that he hasn't read of yet.
    int Earned = 0;
    std::vector<player::Ingredient> Gifts;
    // What the last one has taught him, by its key. Empty: he has read it.
    std::string Answer;

    // ---- what tasks show; the last two are templates
    QuestTip& Tip() const { return *_questTip; }
    const Ref<QuestArrow>& Arrow() const { return _questArrow; }
    const Ref<QuestSelector>& Selector() const { return _questSelector; }

    // The same, or what the awaited task lacks while those words ask for nothing.
    std::vector<player::Ingredient> ToGatherNow() const;
    // Points at where the words lead, or says where on the map that is, and points the way out.
    void ShowWay();
    void PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args);
    // Something has changed that its words may tell of: they needn't wait for the next walk.
    void LookAtOnce() { _nextQuestActivationDelay = 0; }
    void SetVisible(bool isVisible) { Object().SetActive(isVisible); }
    // That one is next, when it can begin.
    void SetQuestActive(int id);
    int GetCurrentQuestId() const { return CurrentQuest ? int(CurrentQuest - _questList.data()) : -1; }
    bool IsQuestComplete(int id) const { return _questList.at(size_t(id)).IsCompleted(); }
    // Whether it would take what the awaited one collects, or keep him from a bench where he can go on with that, and doesn't lead to it either.
    bool IsAgainstAwaited(const QuestModel& quest) const;
    // He has begun the awaited one, and was told how to go on: until it is done nobody sends him elsewhere. What he can do on the spot may come in between.
    bool IsGoingOn() const { return awaited && !isTrifling && (isGoingOn || awaited == told); }
    bool IsGoingOnWith(const QuestModel& quest) const { return told == &quest || (isGoingOn && awaited == &quest); }
    // It has cost him work: nobody takes it away from him.
    bool HasWorkedFor(const QuestModel& quest) const { return told == &quest && hasWorked; }
    // What he collects things for: the one that he was told of, or while a bench works for that, the one that he reads. May be none.
    Ref<QuestBehaviour> Purpose() const;
    // What he was told, also while a bench works for it: the rest of its parts is still to be spent. None once it only has to be fetched.
    Ref<QuestBehaviour> Told() const { return told && told->Behaviour() && !told->Behaviour()->HasItsParts() ? told->Behaviour() : nullptr; }
    // While another one speaks: which bench works for what he was told, or that a night can begin.
    std::string SayAside(const QuestBehaviour& speaker) const;
    // Where the words on the map led him last. Main: to no certain place.
    core::StageIDs LedTo() const { return ledTo; }
    // He was told of another, and can go on with that. What he doesn't do for long he doesn't want to do.
    bool IsAtOther(const QuestModel& quest) const;
    // He was told of another, and has all that it takes, or has worked for it and can go on with that.
    bool IsAboutToDoOther(const QuestModel& quest) const;
    // By its name in the content.
    bool IsLeft(std::string_view task) const;
    // The nights are over, and he hasn't done yet what he does in peace: nobody sends him into a fight.
    bool IsAtRest() const;
    // Its words have been seen, or it is done.
    bool WasTold(std::string_view task) const;
    int QuestCount() const { return int(_questList.size()); }

    // ---- for its tasks
    void OnQuestComplete(QuestModel& quest);
    static void TellFinish(const QuestModel& quest);
    void SetExplained(QuestModel& quest);
    // From Ida, by mail: something small that is of use on the next trip, and another thing each time.
    void GiveGift(const QuestModel& quest);
    // How often he has been through all errands: then they ask for more.
    int ErrandRounds() const;
    // He has brought down one of those within the last quarter of an hour.
    bool HasMetLately(const std::vector<core::IPoolIdentifier>& creatures) const;

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    void Load();
    void RecallAim();
    void Save() const;
    void SaveShowedQuests() const;
    // Gives whether anything is left to do.
    bool ActivateNextQuest();
    bool BeginsNow(QuestModel& quest);
    static bool IsForHere(const QuestModel& quest);
    // What a bench makes for the awaited one is promised to that.
    bool TakesWhatIsMade(const QuestModel& quest) const;
    bool IsForMeanwhile(const QuestModel& quest);
    bool IsLeftBehind(const QuestModel& quest);
    bool IsAwaited(const QuestModel& quest);
    bool IsGoneOnWith(const QuestModel& quest);
    // He knows it as his task, or reads its words.
    bool IsHis(const QuestModel& quest) const { return &quest == told || &quest == said; }
    const QuestModel* OtherThan(const QuestModel& quest) const;
    void Await(QuestModel& quest);
    void LookWhetherItTrifles();
    void Tell(QuestModel& quest);
    void TakeUp(QuestModel& quest);
    void ForgetTold();
    void LookWhatHeCameFor();
    void LookWhetherItWasMade();
    void Present(QuestModel& quest);
    // What was made meanwhile interrupts the present task.
    void LookForReady();
    // One walk.
    void GoOn();
    // What he reads once he has done it.
    void SayAnswer();
    void SayEarned();
    // Nothing is left to do.
    void Finish();
    void SayAllDone() const;
    // ---- errands: once the nights are over and all is done, tasks that he knows are asked for again, one at a time. See Errands.cpp
    bool HasErrands() const;
    void RecallErrand();
    void AskForErrand();
    QuestModel& Errand(int count);
    // Whose words are read.
    QuestModel* Speaker() const;
    static bool IsPlaying();
    static bool HasTimeToRead();
    void ActivateProps();
    // While it points, something else may have become the nearest.
    void TurnWay();
    // On the map, an arrow leads where the words that were read last say, and they stand there, too.
    QuestModel* LeaderOnMap() const;
    void ShowWayOnMap();
    void ShowInWindow();
    // Whoever has to hunt for what is missing sees where the nearest is, and whoever has to fetch something at home, where that lies.
    void ShowPrey(bool isVisible);
    void OnLanguageChange();

    float _cheskInterval = 0.5f;                         // seconds between two walks
    std::vector<QuestModel> _questList;                  // their order is that of the save: new ones come last. Never 12: old saves of that length are cut
    std::string _restsUntil;                             // that task is done, once the nights are over
    std::vector<std::string> _errands;                   // those tasks, in the order in which they come again
    std::vector<Gift> _gifts;
    Ref<QuestTip> _questTip;
    Ref<WayPointer> _pointer;
    Ref<QuestArrow> _questArrow;
    Ref<QuestSelector> _questSelector;
    bool _isInited = false, isWalking = false, wasPlaying = false;
    bool isAllSaid = false;                              // he knows that all is done
    QuestModel* said = nullptr;                          // whose words were seen last
    QuestModel* cameWith = nullptr;                      // whose words he had read last when he came to this place; may be none
    core::StageIDs ledTo{};                              // by the words on the map; Main: to no certain place
    bool hasArrived = false;                             // in another place, and hasn't looked round yet
    const QuestModel* cameFor = nullptr;                 // those words were its own, and he has followed them to this place; may be none
    const QuestModel* wasSaid = nullptr;                 // when what he lacks was counted last
    MapArrow wayOnMap;
    WayMarks wayToPrey;
    Ref<QuestBehaviour> inWindow;                        // which waits, and may point at something in a window
    QuestModel* awaited = nullptr;                       // one that was begun; else the first undone one that the last walk met and the player is far enough for; may be none
    QuestModel* firstDue = nullptr;                      // the player is far enough for it, although he could have done it where he comes from; may be none
    bool isGoingOn = false;
    bool isTrifling = false;                             // nobody sets out for the awaited one now, or he has left it alone
    const QuestModel* leftAlone = nullptr;               // he was told of it for long, and did nothing for it; may be none
    QuestModel* worthier = nullptr;                      // it speaks meanwhile, as long as it can: more is missing for it; may be none
    QuestModel* told = nullptr;                          // the player knows it as his task: it comes back until it is done, or left for long; may be none
    double toldAt = 0, saidAt = 0;
    std::string toldSubject;                             // as last seen
    bool hasWorked = false;                              // he has gathered for it
    bool isInTheMaking = false;                          // as last seen: a bench works for it
    int lacked = 0;                                      // pieces to gather, as last seen
    std::unordered_map<core::IPoolIdentifier, double> fellAt; // the last one of each kind
    std::map<const QuestModel*, bool> wasForElsewhere;  // as each was first met in this place
    float _nextQuestActivationDelay = 0;
};

}
