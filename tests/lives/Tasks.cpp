#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/PlaceQuests.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/quests/marks/QuestTip.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/lives/Life.h"

// Habits about the game's tasks: he goes where the marks are, and touches what the arrows point at.
namespace lives {

// The current task; empty when he can't do anything for it here and now.
static const quests::QuestModel* Task()
{
    const auto& quests = core::Game().Quests;
    const quests::QuestModel* task = quests && quests->Quests ? quests->Quests->CurrentQuest : nullptr;
    return task && task->IsActive && task->Behaviour() ? task : nullptr;
}
static std::string TaskName() { return Task() ? Task()->Behaviour().Object().Name() : ""; }
// Writes into the diary when the last task is done, whether he has followed it or not, and remembers the next one. At night and between places there is none.
void NoticeTask(Life& life)
{
    const auto& quests = core::Game().Quests;
    if (!quests || !quests->Quests)
        return;
    if (life.task >= 0 && quests->IsQuestComplete(life.task))
        life.diary.Note("has done the task " + life.taskName), life.task = -1;
    if (Task() && life.task != quests->GetCurrentQuestId())
        life.task = quests->GetCurrentQuestId(), life.taskName = TaskName();
}

std::string SubjectOfTask()
{
    const auto& quests = core::Game().Quests;
    return quests && quests->Quests && quests->Quests->Speaker ? quests->Quests->Speaker->Subject() : "";
}
std::string WordsOfTask()
{
    const Ref<quests::QuestTip> tip = Find<quests::QuestTip>();
    const Ref<Label> words = tip ? tip.Object().GetInChildren<Label>() : nullptr;
    return words ? Replace(words->PlainText(), "\n", " ") : "";
}

// The task's mark on the ground; none when there is none in this place.
static Ref<SceneObject> Mark()
{
    auto* leads = Task() ? dynamic_cast<quests::TrackTransformQBehaviour*>(Task()->Behaviour().Get()) : nullptr;
    Ref<SceneObject> mark = leads ? leads->TrackingTransform() : nullptr;
    return mark && core::Game().Enviropment->IsPointInLocationBoundaries(mark->Position()) ? mark : nullptr;
}

// Whether the task leads out of home, to the map.
static bool LeadsOut() { return IsAtHome() && Task() && dynamic_cast<quests::LeaveHomeLocationQBehaviour*>(Task()->Behaviour().Get()); }

static bool IsAsked(Life& life)
{
    if (!IsAtEase() || PlaceHere() == "night" || !Task() || life.given[TaskName()] > Time())
        return false;
    return Mark() || LeadsOut() || Find<quests::QuestArrow>();
}
static Routine TouchArrow()
{
    const Rect& target = *Part<Rect>(*Find<quests::QuestArrow>().Object().Parent());
    const Vector2 middle = target.ToScreen(Vector2{target.Box().width, target.Box().height} / 2);
    co_await TapAt(middle);
    co_await Seconds(0.6f);                              // the next one has to come
}
// Works on what the mark leads to, or strikes it.
static Routine GoToMark(Life& life)
{
    const std::string name = TaskName();
    for (float near : {2.f, 1.4f, 0.8f})
    {
        auto* thing = Task() ? dynamic_cast<quests::TrackPlayerTargetQBehaviour*>(Task()->Behaviour().Get()) : nullptr;
        if (!Mark() || !thing || thing->IsBeforePlayer())
            break;
        co_await WalkTo(Mark()->Position(), near);
    }
    const std::string button = Task() && dynamic_cast<quests::KillEnemyQBehaviour*>(Task()->Behaviour().Get()) ? "Jump" : "Use";
    HoldButton(button, true);
    auto isAtHand = [] { return actors::PlayerController::Current()->WorkSelection() || actors::PlayerController::Current()->CombatSelection(); };
    for (double end = Time() + 20; Time() < end && TaskName() == name && IsAtEase() && !IsAttacked(life) && isAtHand();)
        co_await NextFrame();
    HoldButton(button, false);
    co_await Seconds(0.6f);                              // a window may have to come
}
// Whether the window of an order is open. One button there puts in what is missing, the next one starts the work, and the last one fetches what was made.
static bool IsBeforeOrder() { return IsWithinReach("btnProcess") || IsWithinReach("btnComplete"); }
static Routine ServeOrder()
{
    if (IsWithinReach("btnPutIn"))
        co_await Tap("btnPutIn");
    const bool isDone = IsWithinReach("btnComplete");
    co_await Tap(isDone ? "btnComplete" : "btnProcess");
    if (!isDone)                                         // otherwise the window closes by itself
        co_await CloseWindow();
}
static Routine Follow(Life& life)
{
    const std::string name = TaskName();
    for (int deeds = 0; deeds < 8 && TaskName() == name && !IsAttacked(life); deeds++)
        if (LeadsOut())
            co_await WalkOut(life);
        else if (IsBeforeOrder())
            co_await ServeOrder();
        else if (IsAtEase() && Mark())
            co_await GoToMark(life);
        else if (Find<quests::QuestArrow>())
            co_await TouchArrow();
        else
            break;
    if (TaskName() == name)
        life.given[name] = Time() + 300;
}

const std::vector<Habit> Tasks = {{"follows a task", IsAsked, Follow}};

}
