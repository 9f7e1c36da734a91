#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/TargetBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/windows/cells/BaseCellComponent.h"
#include "game/world/land/PrefabScatterer.h"
#include "tests/steps/Walking.h"

// Steps of scripts that do what the tasks say.
namespace debug {

// The current task; empty when all are done.
static const quests::QuestModel* Current()
{
    const auto& quests = core::Game().Quests;
    return quests && quests->Quests ? quests->Quests->CurrentQuest : nullptr;
}
static std::string State()
{
    const quests::QuestModel* task = Current();
    return !task ? "none" : !task->Behaviour() ? "over" : task->Behaviour().Object().Name() + (task->IsActive ? "" : " waits");
}

// Waits until that is the current task. A task that can't begin yet "waits"; "none" means that all are done.
static Routine ExpectTask(ScriptWords words)
{
    const std::string wanted = words[0];
    for (double end = UnscaledTime() + (words.size() > 1 ? ScriptNumber(words[1]) : 3); State() != wanted;)
    {
        if (UnscaledTime() >= end)
            throw std::runtime_error("the task is " + State());
        co_await NextFrame();
    }
    LogInfo(Format("{0:0.0} min: {1}", UnscaledTime() / 60, wanted));
}
// Walks where the task's marks lead, until the player stands right before the thing.
static Routine FollowTask(ScriptWords)
{
    const quests::QuestModel* task = Current();
    Ref<quests::TrackTransformQBehaviour> leads = task && task->IsActive ? task->Behaviour().Object().Get<quests::TrackTransformQBehaviour>() : nullptr;
    const Ref<SceneObject> end = leads ? leads->TrackingTransform() : task && task->IsActive ? task->Behaviour()->Goal() : nullptr;
    if (!end)
        throw std::runtime_error("nothing leads anywhere: the task is " + State());
    const Vector3 goal = end->Position();
    auto* thing = dynamic_cast<quests::TrackPlayerTargetQBehaviour*>(leads.Get());
    for (float near : {2.f, 1.7f, 1.4f, 1.1f, 0.8f})
    {
        co_await WalkTo(goal, near);
        co_await NextFrame();
        if (!thing || thing->IsBeforePlayer() || !dynamic_cast<actors::IWorkTarget*>(thing->PlayerTrackingTarget.Get()))
            break;                                       // he needn't go nearer to a foe
    }
}

// Holds that button until the task changes.
static Routine HoldForTask(ScriptWords words)
{
    const std::string button = words[0], before = State();
    HoldButton(button, true);
    for (double end = UnscaledTime() + ScriptNumber(words[1]); State() == before && UnscaledTime() < end;)
        co_await NextFrame();
    HoldButton(button, false);
    if (State() == before)
        throw std::runtime_error("the task is still " + before);
}

// ---------------------------------------------------------------- what no mark leads to
// Works on the nearest thing of that kind, such as branch or log-tree, until nothing is left of it or the time is over.
static Routine WorkOn(ScriptWords words)
{
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    Ref<core::PoolMonitor> things = The<core::PoolsManager>().GetMonitor(*core::Game().Scatterer->Pool());
    auto isThere = [](actors::TargetBase& each) { return each.IsSelectable(); };
    Ref<actors::TargetBase> thing = things->GetNearestObject<actors::TargetBase>(player.Object().Position(), isThere, {core::StringPoolIdentifier(words[0])});
    if (!thing)
        throw std::runtime_error("there is no " + words[0] + " here");
    const Ref<SceneObject> place = thing->Transform();
    auto isAtHand = [&] { return player->WorkSelection() && player->WorkSelection()->Transform() == place; };
    for (float near : {1.7f, 1.4f, 1.1f, 0.8f})
        if (!isAtHand())
        {
            co_await WalkTo(place->Position(), near);
            co_await NextFrame();
        }
    HoldButton("Use", true);
    for (double end = Time() + (words.size() > 1 ? ScriptNumber(words[1]) : 60); thing && thing->IsSelectable() && Time() < end;)
        co_await NextFrame();
    HoldButton("Use", false);
}

// ---------------------------------------------------------------- touches
static Routine TouchAt(Vector2 place)
{
    FingerDown(0, place);
    co_await NextFrame();
    FingerUp(0);
    co_await NextFrame();
}
// Waits for a task's arrow, and touches what it points at.
static Routine TouchShown(ScriptWords words)
{
    Ref<quests::QuestArrow> arrow;
    for (double end = UnscaledTime() + (words.empty() ? 3 : ScriptNumber(words[0])); !(arrow = Find<quests::QuestArrow>()); co_await NextFrame())
        if (UnscaledTime() >= end)
            throw std::runtime_error("no arrow points anywhere: the task is " + State());
    co_await NextFrame();                                // until the arrow has its place
    Rect& target = *Part<Rect>(*arrow.Object().Parent());
    co_await TouchAt(target.ToScreen(Vector2{target.Box().width, target.Box().height} / 2));
}

// Taps twice on every cell with such a thing, so that it goes to the other side of the window.
static Routine HandOver(ScriptWords words)
{
    std::vector<Vector2> places;
    for (const SeenWidget& widget : SeenWidgets())
        if (auto cell = widget.object->Get<windows::BaseCellComponent>(); cell && cell->GetItem() && cell->GetItem()->ItemAsset().GetElementName().ends_with("." + words[0]))
            places.push_back(TouchPoint(widget));
    if (places.empty())
        throw std::runtime_error("no cell shows " + words[0]);
    for (Vector2 place : places)
        for (int touch = 0; touch < 2; touch++)
            co_await TouchAt(place);
}

static const bool added = (AddScriptStep("task NAME [SECONDS]", ExpectTask), AddScriptStep("follow", FollowTask), AddScriptStep("press-for-task BUTTON SECONDS", HoldForTask),
    AddScriptStep("work-on THING [SECONDS]", WorkOn), AddScriptStep("tap-shown [SECONDS]", TouchShown), AddScriptStep("hand-over ITEM", HandOver), true);

}
