#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/core/CurrentGame.h"
#include "game/debug/Steering.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"
#include "game/quests/marks/QuestArrow.h"

// Steps of scripts that do what the tasks say.
namespace debug {

// None once all are done.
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

// Waits until the player is asked for that. One that can't begin yet "waits", and "none" is left in the end.
static Routine ExpectTask(ScriptWords words)
{
    const std::string wanted = words[0];
    for (double end = UnscaledTime() + (words.size() > 1 ? ScriptNumber(words[1]) : 3); State() != wanted;)
    {
        if (UnscaledTime() >= end)
            throw std::runtime_error("the task is " + State());
        co_await NextFrame();
    }
}
// Walks to where its marks lead, and so near that the player has it before him.
static Routine FollowTask(ScriptWords)
{
    const quests::QuestModel* task = Current();
    Ref<quests::TrackTransformQBehaviour> leads = task && task->IsActive ? task->Behaviour().Object().Get<quests::TrackTransformQBehaviour>() : nullptr;
    if (!leads || !leads->TrackingTransform())
        throw std::runtime_error("nothing leads anywhere: the task is " + State());
    const Vector3 goal = leads->TrackingTransform()->Position();
    auto* thing = dynamic_cast<quests::TrackPlayerTargetQBehaviour*>(leads.Get());
    for (float near : {2.f, 1.7f, 1.4f, 1.1f, 0.8f})
    {
        co_await WalkTo(goal, near);
        co_await NextFrame();
        if (!thing || thing->IsBeforePlayer())
            break;
    }
}

// Touches what an arrow points at, once there is one.
static Routine TouchShown(ScriptWords words)
{
    Ref<quests::QuestArrow> arrow;
    for (double end = UnscaledTime() + (words.empty() ? 3 : ScriptNumber(words[0])); !(arrow = Find<quests::QuestArrow>()); co_await NextFrame())
        if (UnscaledTime() >= end)
            throw std::runtime_error("no arrow points anywhere: the task is " + State());
    co_await NextFrame();                                // it has its place
    const Rect& target = *Part<Rect>(*arrow.Object().Parent());
    FingerDown(0, target.ToScreen(Vector2{target.Box().width, target.Box().height} / 2));
    co_await NextFrame();
    FingerUp(0);
    co_await NextFrame();
}

static const bool added = (AddScriptStep("task NAME [SECONDS]", ExpectTask), AddScriptStep("follow", FollowTask), AddScriptStep("tap-shown [SECONDS]", TouchShown), true);

}
