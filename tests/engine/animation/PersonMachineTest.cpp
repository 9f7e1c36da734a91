/*
 * Runs the animation machines frame by frame and checks which state they reach and how often their
 * clips call back. An Actor is an object loaded from JSON with an Animator and a Counter; the
 * tests set parameters and triggers on the first and read the totals from the second. Most let the
 * machine run for a moment before they set anything, and then give it time to react before they
 * look.
 */
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/object/Operations.h"
#include <gtest/gtest.h>

using namespace engine;

// Counts what the clips of people and animals tell.
class Counter : public Component
{
public:
    int hits = 0, ends = 0, steps = 0;
private:
    // Nothing here calls these directly. They are named in OPERATIONS below, so another clip event
    // needs a method here and its name there.
    void Hit() { hits++; }
    void ActionClipEnd() { ends++; }
    // A step told with a weight of 0.5 or less adds nothing.
    void StepLeft(float weight) { steps += weight > 0.5f; }
    void StepRight(float weight) { steps += weight > 0.5f; }
};
COMPONENT(Counter)
OPERATIONS(Counter, Hit, ActionClipEnd, StepLeft, StepRight)

struct Actor
{
    // Must stay the first member: members are initialised in the order of declaration, and the
    // other two are taken from it.
    SceneObject& object;
    Animator& animator;
    Counter& counter;
    explicit Actor(const std::string& machine)
        : object(*LoadObjectsFrom(R"({ "name": "Actor", "Counter": {}, "Animator": { "_machine": "/machines/)" + machine + "\" } }", "test")),
          animator(*object.Get<Animator>()), counter(*object.Get<Counter>()) {}
    // RunFrame isn't told which object to run, so an actor must be gone before the next test runs
    // frames.
    ~Actor() { DestroyNow(object); }
    void Run(float seconds, float speed = 0)
    {
        // Whole frames of a sixtieth: 0.2 seconds are 12. The object moves a little before each
        // one, so a speed of 1.4 covers 1.4 metres a second.
        for (int i = 0; i < int(seconds * 60); i++)
        {
            object.SetPosition(object.Position() + Vector3{0, 0, speed / 60});
            RunFrame(1 / 60.f);
        }
    }
};

// Actions end only when their clip says so: every weapon and tool must tell it, again and again, standing and walking.
TEST(PersonMachine, EveryActionHitsAndEndsAsLongAsItGoesOn)
{
    // The rig, ranged and work values choose the action, and state is the one they must lead to.
    struct Case { const char* machine; int rig; bool ranged; int work; const char* state; };
    for (Case c : {Case{"person", 0, false, 0, "Punch"}, {"person", 20, false, 0, "Swing"}, {"person", 30, false, 0, "Thrust"}, {"person", 33, false, 0, "Smash"}, {"person", 60, true, 0, "Shoot"},
                   {"person", 60, false, 0, "Swing"}, {"person", 72, true, 0, "Fire"}, {"person", 100, true, 0, "Loose"}, {"person", 20, false, 5, "Chop"},
                   {"person", 20, false, 6, "Pick"}, {"person", 0, false, 1, "Gather"}, {"animal", 0, false, 0, "Attack"}})
        for (float speed : {0.f, 1.4f})
        {
            Actor actor(c.machine);
            actor.Run(0.2f);
            // The comparison gives 1 for a person and 0 for an animal: the actions of people are
            // looked up on layer 1.
            int layer = std::string(c.machine) == "person";
            actor.animator.SetInteger("RigType", c.rig);
            actor.animator.SetBool("IsRanged", c.ranged);
            actor.animator.SetInteger("WorkType", c.work);
            if (c.work) actor.animator.SetTrigger("SwitchWork");
            actor.animator.SetBool("IsActing", true);
            actor.Run(0.3f, speed);
            EXPECT_EQ(actor.animator.State(layer), c.state);
            actor.Run(6, speed);
            EXPECT_GE(actor.counter.ends, 3) << c.state << " at " << speed;
            // A blow may have landed in a round that hasn't ended yet, so there can be more hits
            // than ends.
            EXPECT_GE(actor.counter.hits, actor.counter.ends) << c.state << " at " << speed;
            actor.animator.SetBool("IsActing", false);
            if (c.work) actor.animator.SetTrigger("StopWorking");
            // Two seconds to finish what was under way. After that the count must stand still.
            actor.Run(2, speed);
            int ends = actor.counter.ends;
            actor.Run(2, speed);
            EXPECT_EQ(actor.counter.ends, ends) << c.state << " goes on by itself";
        }
}

// A blow follows a second after the last one at the speed 1, also where frames are long.
TEST(PersonMachine, BlowsFollowAsFastOnASlowPhone)
{
    for (const float frame : {1 / 60.f, 1 / 30.f, 1 / 15.f, 0.1f})
    {
        Actor actor("person");
        actor.Run(0.2f);
        actor.animator.SetInteger("RigType", 20);
        actor.animator.SetBool("IsActing", true);
        // Calls RunFrame itself, since Run is bound to sixtieths. If each blow began a whole frame
        // late, at 0.1 seconds only about 27 would fit into the 30 seconds.
        for (float passed = 0; passed < 30; passed += frame)
            RunFrame(frame);
        EXPECT_NEAR(actor.counter.hits, 30, 1) << frame;
    }
}

// Whatever he does next has to end, or he stands there for ever.
TEST(PersonMachine, WhoeverWasStunnedStrikesAgain)
{
    for (const char* machine : {"animal", "beast", "crawler", "taken"})
        for (bool isSpecial : {false, true})
        {
            Actor actor(machine);
            actor.Run(0.2f);
            actor.animator.SetTrigger("OnStun");
            // The stun passes while he walks, and the action is asked for afterwards.
            actor.Run(1.5f, 1.4f);
            actor.animator.SetBool("IsActing", true);
            if (isSpecial) actor.animator.SetTrigger("OnAbility");
            actor.Run(5);
            EXPECT_GE(actor.counter.ends, 2) << machine << isSpecial;
            EXPECT_GE(actor.counter.hits, 1) << machine << isSpecial;
        }
}

TEST(PersonMachine, StepsFollowTheGround)
{
    Actor actor("person");
    actor.Run(2);
    EXPECT_EQ(actor.counter.steps, 0);
    actor.Run(10, 1.4f);
    // Ten seconds at 1.4 metres a second are 14 metres, which makes 20 steps of 0.7.
    EXPECT_NEAR(actor.counter.steps, 20, 2) << "70 cm each";
}

TEST(PersonMachine, WhoeverStandsForLongLooksAboutUntilHeGoes)
{
    Actor actor("person");
    actor.Run(11);
    EXPECT_EQ(actor.animator.State(0), "Rest") << "too early";
    // Looks every tenth of a second for up to 25 seconds and stops as soon as the state is there,
    // so the exact moment doesn't matter.
    for (int tenths = 0; tenths < 250 && actor.animator.State(0) != "About"; tenths++) actor.Run(0.1f);
    EXPECT_EQ(actor.animator.State(0), "About");
    actor.animator.SetFloat("Speed", 1);
    actor.Run(0.1f);
    EXPECT_EQ(actor.animator.State(0), "Move");
    actor.animator.SetFloat("Speed", 0);
    // Walking must have set the waiting time back. If it ran on from before, he could look about
    // too early.
    actor.Run(11);
    EXPECT_EQ(actor.animator.State(0), "Rest") << "he stands anew";
}

TEST(PersonMachine, TheDeadStayDown)
{
    Actor actor("person");
    actor.Run(0.2f);
    actor.animator.SetTrigger("SwitchDead");
    actor.Run(2);
    EXPECT_EQ(actor.animator.State(0), "Die");
    // Switched off and on, the machine must take the trigger again and reach "Lie" within a single
    // frame, without a transition.
    actor.object.SetActive(false);
    actor.object.SetActive(true);
    actor.animator.SetInteger("Random", 1);              // only the pose is wanted
    actor.animator.SetTrigger("SwitchDead");
    RunFrame(1 / 60.f);
    EXPECT_EQ(actor.animator.State(0), "Lie");
    EXPECT_FALSE(actor.animator.IsInTransition());
}
