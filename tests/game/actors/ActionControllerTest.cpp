/*
 * Drives an ActionController by hand and compares the story that comes out. The action writes a
 * word in each of its callbacks and overrides, the fixture's listeners write one for each event of
 * the controller, and both share one string, so an expected text fixes the order between the two.
 * Reading the story empties it, so a check covers only what has happened since the last one. Most
 * tests call Hit and ActionClipEnd themselves and then run a frame; the last one leaves that to
 * the clips of a real machine.
 */
#include "engine/animation/Animator.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/targets/TargetBase.h"
#include "game/actors/actions/ActionController.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/run/GameEngine.h"
#include <gtest/gtest.h>

namespace actors {

namespace {
std::string story;

class Post : public TargetBase
{
public:
    // Switched off, the post counts as a target that has gone, while the object itself stays
    // alive.
    bool isSelectable = true;
    bool IsSelectable() const override { return isSelectable; }
    bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const override { return Distance(Object().Position(), sourcePosition) <= distance; }
    Vector3 GetInteractionDirection(Vector3 sourcePosition) const override { return Object().Position() - sourcePosition; }
};
// An action that writes down what happens to it.
struct Blow : ActorAction
{
    // Both ends of the power range are 7, so the power sent is always known.
    explicit Blow(int priority = 0) : ActorAction(nullptr, {.PowerMin = 7, .PowerMax = 7, .Priority = priority, .Distance = 2})
    {
        OnStartActionCallback = +[](ActorAction&) { story += "start "; };
        // No space follows, unlike the other words: an expected text that goes to the end of an
        // action stops right here.
        OnFinishActionCallback = +[](ActorAction&) { story += "finish"; };
    }
    void InteractionBegin() override { story += "( "; }
    void InteractionEnd() override { story += ") "; }
    void OnBreak() override { story += "break "; }
};
}
COMPONENT(Post)

class Actions : public testing::Test
{
protected:
    // TearDown destroys this without asking, so each test has to call Make first.
    SceneObject* scene = nullptr;
    Ref<ActionController> actor;
    Ref<Post> post;
    Mortal listener;

    // `body` is pasted in behind the actor's first component, so it's either empty or begins with
    // a comma. The post stands 3 m along x, which gives the actor a direction to turn to.
    void Make(const std::string& body)
    {
        scene = LoadObjectsFrom(R"({ "name": "Place", "GameEngine": {}, "children": [ { "name": "Actor", "ActionController": { "_lookAtTransform": "." })" + body + R"( },
            { "name": "Post", "position": [3, 0, 0], "Post": {} } ] })", "actions");
        actor = scene->GetInChildren<ActionController>();
        post = scene->GetInChildren<Post>();
        actor->BeginActionEvent.Add({&listener, [](ActorAction&) { story += "begin "; }});
        actor->PerformActionEvent.Add({&listener, [](ActorAction&) { story += "hit "; }});
        actor->EndActionEvent.Add({&listener, [](ActorAction&) { story += "end "; }});
    }
    static std::string Told() { return std::exchange(story, {}); }
    static void Frame() { RunFrame(0.02f); }
    void SetUp() override { Told(); }
    void TearDown() override
    {
        DestroyNow(*scene);
        // The engine was part of the scene, so its instance must not outlive it into the next
        // test.
        run::GameEngine::SetInstance(nullptr);
    }
};

TEST_F(Actions, RunInLoopsThatClipsPace)
{
    Make("");
    auto blow = std::make_shared<Blow>(5);
    blow->IsLooping = true;
    EXPECT_EQ(actor->CurrentActionPriority(), -1);
    actor->StartAction(post, blow);
    EXPECT_TRUE(actor->IsActing());
    EXPECT_EQ(actor->CurrentActionPriority(), 5);
    // A second action is turned away while one runs, and leaves no word in the story, not even
    // "finish".
    actor->StartAction(post, std::make_shared<Blow>());
    EXPECT_EQ(actor->Action(), blow) << "one at a time";
    EXPECT_EQ(Told(), "start ( begin ");
    Frame();
    EXPECT_NEAR(actor.Object().Forward().x, 1, 1e-4f) << "it looks at the target";

    actor->Hit();
    // The end of the clip is only noted. The loop closes in the next frame, so the second Hit
    // still belongs to it.
    actor->ActionClipEnd();
    actor->Hit();
    EXPECT_EQ(Told(), "hit hit ");
    Frame();
    // A new loop repeats the brackets and the events, but neither "start" nor "finish", which
    // frame the action as a whole.
    EXPECT_EQ(Told(), ") end ( begin ");
    // Breaking with false lets the running loop reach its end and then finishes the action;
    // "break" is never written.
    actor->BreakAction(false);
    EXPECT_EQ(Told(), "") << "this loop still ends well";
    actor->ActionClipEnd();
    Frame();
    EXPECT_EQ(Told(), ") end finish");
    EXPECT_FALSE(actor->HasAction());
    actor->Hit();
    EXPECT_EQ(Told(), "") << "nobody acts";

    // A looping action is repeated until its target has gone.
    blow->IsLooping = true;
    actor->StartAction(post, blow);
    actor->Hit();
    // Nothing happens at once: the target is asked again when the loop ends, and then the action
    // finishes instead of going round.
    post->isSelectable = false;
    actor->ActionClipEnd();
    Frame();
    EXPECT_EQ(Told(), "start ( begin hit ) end finish");
}

TEST_F(Actions, EndAtOnce)
{
    Make("");
    actor->StartAction(nullptr, std::make_shared<Blow>());
    // Breaking with true runs the whole ending within the call, so the next frame has nothing to
    // add.
    actor->BreakAction(true);
    EXPECT_EQ(Told(), "start ( begin break ) end finish");
    Frame();
    EXPECT_EQ(Told(), "");

    auto never = std::make_shared<Blow>();
    never->CanStartActionCallback = +[] { return false; };
    actor->StartAction(post, never);
    // An action that may not start is still told that it's finished, without any "start" before
    // it.
    EXPECT_EQ(Told(), "finish");

    actor->StartAction(nullptr, nullptr);
    EXPECT_FALSE(actor->HasAction());
    EXPECT_EQ(Told(), "") << "nothing to do, to nobody";
    // A target without an action is enough to act. Only the controller's own events are heard
    // then, for there is no Blow to write the rest.
    actor->StartAction(post, nullptr);
    EXPECT_TRUE(actor->IsActing());
    actor->ActionClipEnd();
    Frame();
    EXPECT_EQ(Told(), "begin end ");
}

// Listeners of an action may break it and begin another one.
TEST_F(Actions, MayBeReplacedInTheirOwnEvents)
{
    Make("");
    auto second = std::make_shared<Blow>(2);
    bool done = false;
    auto replace = [&](ActorAction& running) {
        // `done` is set before the new action starts, so the begin event of `second`, raised
        // inside this very call, returns here instead of replacing again without end.
        if (std::exchange(done, true) || &running == second.get())
            return;
        actor->BreakAction(true);
        actor->StartAction(post, second);
    };
    for (Event<ActorAction&>* event : {&actor->BeginActionEvent, &actor->PerformActionEvent})
    {
        event->Add({&listener, replace});
        done = false;
        actor->StartAction(post, std::make_shared<Blow>(1));
        // In the first round the replacing is over by now and this strikes `second`; in the second
        // round it's this strike that sets it off.
        actor->Hit();
        EXPECT_EQ(actor->CurrentActionPriority(), 2);
        Frame();
        EXPECT_TRUE(actor->IsActing());
        actor->BreakAction(true);
        EXPECT_FALSE(actor->HasAction());
        Told();
        Frame();
        EXPECT_EQ(Told(), "") << "nothing of them goes on";
        // If the listener stayed on BeginActionEvent, the second round would replace the action at
        // its beginning and never test the strike.
        event->RemoveAll();
    }
}

TEST_F(Actions, NeedSomebodyAwake)
{
    Make("");
    // Tells whether an action can begin now, and clears it away so that the next try starts from
    // nothing.
    auto begins = [&] {
        actor->StartAction(post, std::make_shared<Blow>());
        bool acts = actor->IsActing();
        actor->BreakAction(true);
        return acts;
    };
    actor->StartAction(post, std::make_shared<Blow>());
    actor->Suspend(1);
    EXPECT_FALSE(actor->IsInactive()) << "not in the middle of something";
    // Unlike Suspend, this doesn't wait for the action: it breaks it at once.
    actor->SetIsInactive(true);
    EXPECT_EQ(Told(), "start ( begin break ) end finish");
    EXPECT_FALSE(begins());
    actor->SetIsInactive(false);
    EXPECT_TRUE(begins());
    actor->Suspend(0.05f);
    EXPECT_FALSE(begins());
    // Four frames of 0.02 make 0.08 seconds, more than the 0.05 of the pause.
    for (int i = 0; i < 4; i++)
        Frame();
    EXPECT_TRUE(begins());
}

TEST_F(Actions, SendTheirPower)
{
    Make("");
    Blow blow;
    float reach = 0;
    EXPECT_FALSE(blow.CastTarget(post, {})) << "nobody casts";
    blow.InteractionCastCallback = {&listener, [&](Ref<ITarget> target, Vector3, float distance, Ref<Component> source) {
        reach = distance;
        return std::make_shared<interaction::BaseInteractionInfo>(source, "Test", target);
    }};
    // The callback put no power into the info, so CastTarget has added it.
    EXPECT_EQ(blow.CastTarget(post, {})->GetElement<interaction::DamagePowerInfoElement>().Power, 7);
    EXPECT_EQ(reach, 5.5f);
}

// With the game's own animations of a person.
TEST_F(Actions, FollowThePersonsClips)
{
    Make(R"(, "AnimatorController": {}, "Animator": { "_machine": "/machines/person" })");
    Ref<Animator> machine = actor.Object().Get<Animator>();
    // 0.6 seconds for the machine to settle before the action.
    for (int i = 0; i < 30; i++)
        Frame();
    actor->StartAction(post, std::make_shared<Blow>());
    EXPECT_TRUE(machine->GetBool("IsActing"));
    // At most 4 seconds, so that a clip that never ends fails the test instead of hanging it.
    for (int i = 0; i < 200 && actor->HasAction(); i++)
        Frame();
    // Nobody called Hit or ActionClipEnd here: both came from the clips.
    EXPECT_EQ(Told(), "start ( begin hit ) end finish");
    EXPECT_FALSE(machine->GetBool("IsActing"));
}

}
