/*
 * Loads small machines from JSON text, drives them frame by frame and checks which state they
 * reach, what they call and where bones end up. Dancer logs the operations that clips call, Herald
 * what states tell. Tests of states and events go through Make, which puts a Dancer and an
 * Animator on one object; tests of bones load bodies of their own with named machines. Parameters
 * are set first, then Run or RunFrame lets them work, and PlaceBones comes before a bone is read.
 */
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/object/Operations.h"
#include <gtest/gtest.h>

using namespace engine;

// Writes down what clips call on it.
class Dancer : public Component
{
public:
    std::string seen;
    float weight = 0;
private:
    void Hit(float w) { seen += "Hit "; weight = w; }
    void Done() { seen += "Done "; }
    void Vanish() { seen += "Vanish "; Object().SetActive(false); }
    void Stumble() { throw std::runtime_error("stumbled"); }
};
COMPONENT(Dancer)
OPERATIONS(Dancer, Hit, Done, Vanish, Stumble)

// Writes down what its state tells.
class Herald : public StateBehaviour
{
public:
    // One log for all Heralds, so that the order between them shows. It outlives a test, which is
    // why Make clears it.
    static inline std::string seen;
    std::string _name;
    int updates = 0;
private:
    void StateEntered(Animator&) override { seen += "+" + _name + " "; }
    // Only the first update is written, so the log does not depend on the number of frames.
    void StateUpdated(Animator&) override { if (!updates++) seen += "." + _name + " "; }
    void StateExited(Animator&) override { seen += "-" + _name + " "; }
    // Sets the parameter on which the inner states depend, to show that this call comes before the
    // first of them is chosen.
    void MachineEntered(Animator& animator) override { seen += "[" + _name + " "; animator.SetInteger("Choice", 2); }
    void MachineExited(Animator&) override { seen += "]" + _name + " "; }
};
ASSET(Herald, _name)

class Animation : public testing::Test
{
protected:
    void Make(const std::string& machine)
    {
        Herald::seen.clear();
        object = LoadObjectsFrom(R"({ "name": "Dancer", "Dancer": {}, "Animator": { "_machine": { "AnimationMachine": )" + machine + " } } }", "test");
        animator = object->Get<Animator>();
        dancer = object->Get<Dancer>();
    }
    // Some tests never fill `object`, or destroy it themselves.
    void TearDown() override { if (object) DestroyNow(*object); }
    void Run(float seconds, float frame = 1 / 60.f)
    {
        // Rounded, because 0.1 / 0.01 may come out just below 10 and would lose a frame. Run(0.5f)
        // makes 30 frames.
        for (int i = 0; i < int(std::round(seconds / frame)); i++) RunFrame(frame);
    }
    // Hands over the log and empties it, so the next call tells only what is new.
    std::string Seen() { return std::exchange(dancer->seen, {}); }
    Ref<SceneObject> object;
    Ref<Animator> animator;
    Ref<Dancer> dancer;
};

// The way back needs both the end of the clip and Stop; until Stop is set, the chopping goes round
// and round.
static const char* chopping = R"({
  "_parameters": { "Chop": "trigger", "Stop": false },
  "_events": { "Hit": "Hit", "Done": "Done" },
  "_layers": [ { "states": {
    "Stand": { "clip": "person/idle", "ways": { "Chop": "Chop" } },
    "Chop": { "clip": "person/chop", "ways": { "Stand": "done, Stop" } } } } ] })";

TEST_F(Animation, CallsEachEventOnceHoweverLongTheFrame)
{
    Make(chopping);
    RunFrame(0.02f);
    animator->SetTrigger("Chop");
    RunFrame(0.02f);
    EXPECT_EQ(animator->State(), "Chop");
    const float round = 34 / 30.f;
    // Twelve rounds in 816, 84, 15 and 1 frames. Whole rounds hold each event twelve times
    // wherever in the clip they begin, so what is left over from the frame length before does no
    // harm.
    for (float frame : {round / 68, round / 7, round * 0.8f, round * 12}) // the last one skips twelve blows in one frame
    {
        Seen();
        Run(round * 12, frame);
        std::string all = Seen();
        EXPECT_EQ(std::count(all.begin(), all.end(), 'H'), 12) << frame;
        EXPECT_EQ(std::count(all.begin(), all.end(), 'D'), 12) << frame;
        // Hit and Done must take turns, even when one frame has to catch up on many rounds.
        EXPECT_EQ(all.find("Hit Hit"), all.npos);
    }
    animator->SetBool("Stop", true);
    // Longer than one round of about 1.13 s, so the clip's end surely comes after Stop is set.
    Run(2);
    EXPECT_EQ(animator->State(), "Stand");
}

TEST_F(Animation, TriggersWaitForTheirWay)
{
    Make(R"({ "_parameters": { "A": "trigger", "Ready": false }, "_layers": [ { "states": { "One": { "ways": { "Two": "A, Ready" } }, "Two": { "ways": { "One": "A" } } } } ] })");
    RunFrame(0.02f);
    animator->SetTrigger("A");
    // The trigger stays set through these 60 frames, since Ready still bars the way.
    Run(1);
    EXPECT_EQ(animator->State(), "One");
    animator->SetBool("Ready", true);
    Run(1);
    EXPECT_EQ(animator->State(), "Two") << "taken once, it leads no further";
    animator->SetTrigger("A");
    // Taken back before a frame has run, the trigger must leave no trace.
    animator->ResetTrigger("A");
    Run(1);
    EXPECT_EQ(animator->State(), "Two");
}

TEST_F(Animation, ATriggerMovesEveryLayerThatWaitsForIt)
{
    Make(R"({ "_parameters": { "Dead": "trigger" }, "_layers": [
        { "states": { "Walk": { "ways": { "Lie": "Dead" } }, "Lie": { "ways": { "Walk": "Dead" } } } },
        { "states": { "Wave": { "ways": { "Rest": "Dead" } }, "Rest": {} } } ] })");
    RunFrame(0.02f);
    // The first layer must not use the trigger up before the second has seen it. Nor may it stay
    // set, or Lie would lead back to Walk.
    animator->SetTrigger("Dead");
    Run(0.5f);
    EXPECT_EQ(animator->State(0), "Lie");
    EXPECT_EQ(animator->State(1), "Rest");
}

TEST_F(Animation, StatesTellWhenTheyBeginGoOnAndEnd)
{
    Make(R"({ "_parameters": { "Choice": 0, "In": "trigger", "Dead": "trigger" }, "_layers": [ {
      "ways": { "End": "Dead" },
      "states": {
        "Out": { "behaviours": [ { "Herald": { "_name": "out" } } ], "ways": { "Inside": { "when": "In", "fade": 0 } } },
        "Inside": { "behaviours": [ { "Herald": { "_name": "inside" } } ], "states": {
            "One": { "when": "Choice = 1" },
            "Two": { "when": "Choice = 2", "behaviours": [ { "Herald": { "_name": "two" } } ] } } },
        "End": {} } } ] })");
    Run(0.1f);
    animator->SetTrigger("In");
    Run(0.1f);
    EXPECT_EQ(animator->State(), "Two") << "chosen by what the machine's start has set";
    // This way belongs to the layer and not to a state, so it also leads out of the inner machine.
    animator->SetTrigger("Dead");
    Run(0.1f);
    // A machine tells of its start before its first inner state does, and of its end after the
    // last one. While it runs, the inner state is updated first.
    EXPECT_EQ(Herald::seen, "+out .out -out [inside +two .two .inside -two ]inside ");
}

TEST_F(Animation, SwitchedOffAndOnItBeginsAnew)
{
    Make(R"({ "_parameters": { "Dead": "trigger", "Pose": 0 }, "_layers": [ { "states": { "Alive": { "ways": { "Dead": "Dead" } }, "Dead": {} } } ] })");
    RunFrame(0.02f);
    animator->SetInteger("Pose", 1);
    animator->SetTrigger("Dead");
    Run(0.5f);
    EXPECT_EQ(animator->State(), "Dead");
    // Switching the object off resets state and parameters; switching off only the animator,
    // further down, keeps a trigger that is set meanwhile.
    object->SetActive(false);
    object->SetActive(true);
    RunFrame(0.02f);
    EXPECT_EQ(animator->State(), "Alive");
    EXPECT_EQ(animator->GetInteger("Pose"), 0);
    animator->SetEnabled(false);
    animator->SetTrigger("Dead");                        // set while the animator is off, and valid as soon as it is on
    animator->SetEnabled(true);
    // One frame is enough to arrive in Dead, with no fade left to run.
    RunFrame(0.02f);
    EXPECT_EQ(animator->State(), "Dead");
    EXPECT_FALSE(animator->IsInTransition());
}

TEST_F(Animation, EventsMayDestroyTheirObjectOrThrow)
{
    std::string machine = chopping;
    // The names of the events stay, only the operations behind them change. 14 and 12 are the
    // lengths of the replaced texts, quotes included.
    machine.replace(machine.find("\"Done\": \"Done\""), 14, "\"Done\": \"Vanish\"");
    machine.replace(machine.find("\"Hit\": \"Hit\""), 12, "\"Hit\": \"Stumble\"");
    Make(machine);
    RunFrame(0.02f);
    animator->SetTrigger("Chop");
    LogCapture log;
    Run(5);
    // Stumble throws before it writes anything, yet the clip goes on to Done. Vanish then switches
    // the object off, so it is called once, though 5 s would hold four rounds.
    EXPECT_EQ(Seen(), "Vanish ");
    EXPECT_TRUE(log.Has("stumbled"));
}

TEST_F(Animation, FadingClipsCallWithTheWeightTheyHave)
{
    Make(R"({ "_parameters": { "Go": "trigger" }, "_events": { "Hit": "Hit" }, "_layers": [ { "states": {
        "Chop": { "clip": "person/chop", "ways": { "Stand": { "when": "Go", "fade": 0.2 } } }, "Stand": { "clip": "person/idle" } } } ] })");
    Run(0.4f, 0.02f);
    animator->SetTrigger("Go");
    Run(0.1f, 0.01f);                                    // the blow lands after 0.5 s
    EXPECT_EQ(Seen(), "");
    Run(0.04f, 0.01f);
    EXPECT_EQ(Seen(), "Hit ");
    // The blow falls about 0.11 s into a fade of 0.2 s, which leaves a weight near 0.45. The
    // margin takes in a frame or two either way.
    EXPECT_NEAR(dancer->weight, 0.45f, 0.12f);
}

TEST_F(Animation, TheLeftHandHoldsOnToWhatTheRightHandHas)
{
    // The man stands away from the origin and is turned, so a mix-up of local and world space
    // would show as a gap.
    object = LoadObjectsFrom(R"({ "name": "Man", "position": [3, 0, 5], "angles": [0, 70, 0], "SkinnedRenderer": { "_mesh": "man" }, "Animator": { "_machine": "/machines/person" },
        "children": [ { "name": "grip.r", "children": [ { "name": "Second", "position": [0, 0, -0.25] } ] } ] })", "test");
    animator = object->Get<Animator>();
    Ref<SceneObject> second = object->FindPart("grip.r/Second");
    auto gap = [&] {
        animator->PlaceBones();
        return Distance(animator->BoneInWorld("grip.l").Position(), second->Position());
    };
    Run(0.1f);
    EXPECT_GT(gap(), 0.2f);
    animator->SetSecondGrip(second);                     // how far, the clips say: not while he stands, but when he swings the axe
    EXPECT_GT(gap(), 0.2f);
    animator->SetBool("IsActing", true);
    animator->SetInteger("WorkType", 5);
    animator->SetTrigger("SwitchWork");
    for (int i = 0; i < 60; i++)
    {
        Run(1 / 30.f);
        // The first eleven passes, about 0.37 s, are left for getting into the swing.
        if (i > 10) { EXPECT_LT(gap(), 0.05f) << i; }
    }
    // With 0 the hand lets go, though the swing goes on.
    animator->SetSecondGrip(second, 0);
    EXPECT_GT(gap(), 0.1f);
}

// Whatever the weapon: a crawler's back is as high as a knee, a bear's as a shoulder.
TEST_F(Animation, BlowsLandAtTheHeightOfWhatTheyAreFor)
{
    constexpr float Low = 0.35f, High = 1.2f;
    const struct { const char *mesh, *machine, *bone; int rig; float least; } strikers[] = {
        {"man", "person", "grip.r", 0, 0.3f}, {"man", "person", "grip.r", 24, 0.3f}, {"man", "person", "grip.r", 30, 0.3f}, {"man", "person", "grip.r", 33, 0.3f},
        {"walker-1", "taken", "grip.r", 0, 0.15f}, {"wolf-2", "beast", "head", 0, 0.1f}};
    for (const auto& striker : strikers)
    {
        // Indexed by isHigh: 0 for the low foe, 1 for the high one.
        float landed[2];
        for (const bool isHigh : {false, true})
        {
            object = LoadObjectsFrom(Format(R"({{ "name": "Body", "SkinnedRenderer": {{ "_mesh": "{0}" }}, "Animator": {{ "_machine": "/machines/{1}" }} }})", striker.mesh, striker.machine), "test");
            Ref<SceneObject> foe = LoadObjectsFrom(Format(R"({{ "name": "Foe", "position": [0, {0}, 1] }})", isHigh ? High : Low), "test");
            animator = object->Get<Animator>();
            animator->SetInteger("RigType", striker.rig);
            Run(0.3f);
            animator->SetAim(foe);
            animator->SetBool("IsActing", true);
            float farthest = 0;
            for (int i = 0; i < 40; i++)
            {
                Run(1 / 30.f);
                animator->PlaceBones();
                // The foe stands at z = 1, so the blow is taken to land where the bone reaches
                // farthest along z; its height there counts.
                if (const Vector3 at = animator->BoneInWorld(striker.bone).Position(); at.z > farthest)
                    farthest = at.z, landed[isHigh] = at.y;
            }
            DestroyNow(*foe);
            DestroyNow(*object);
        }
        // The foes are 0.85 m apart in height. The blows need not differ as much, but by at least
        // what the table asks of this striker.
        EXPECT_GT(landed[true] - landed[false], striker.least) << striker.mesh << " with " << striker.rig;
    }
}

// Soles and paws lie on a slope, whichever way the body faces, and nothing else that is in the way counts as ground.
TEST_F(Animation, FeetFitTheGround)
{
    // The box is 1 m thick with its centre 0.5 m down, so its upper face runs through the origin
    // however it is tilted. The height measured below relies on that.
    SceneObject& hill = *LoadObjectsFrom(R"({ "name": "Hill", "angles": [0, 0, 14], "BoxCollider": { "_center": [0, -0.5, 0], "_size": [30, 1, 30] } })", "test");
    struct { const char *mesh, *machine, *bones[2]; } walkers[] = {{"man", "person", {"foot.l", "foot.r"}}, {"deer-3", "animal", {"paw.l", "hock.r"}}};
    for (auto& walker : walkers)
        for (int angle = 0; angle < 360; angle += 45)
        {
            // The capsule hangs from 0.15 to 0.45 m above the body's origin, between the body and
            // the hill; feet that took it for ground would be lifted.
            Ref<SceneObject> body = LoadObjectsFrom(Format(R"({{ "name": "Body", "angles": [0, {0}, 0], "CapsuleCollider": {{ "_center": [0, 0.3, 0], "_radius": 0.1, "_height": 0.3 }},
                "SkinnedRenderer": {{ "_mesh": "{1}" }}, "Animator": {{ "_machine": "/machines/{2}" }} }})", angle, walker.mesh, walker.machine), "test");
            Ref<Animator> animator = body->Get<Animator>();
            for (int i = 0; i < 40; i++) Run(1 / 30.f), animator->PlaceBones();
            for (const char* bone : walker.bones)
            {
                SkinnedRenderer& renderer = *body->Get<SkinnedRenderer>();
                // The inverse of the bind matrix says where the bone is at rest; its y is the
                // height that the joint keeps above the sole.
                float ankle = Inverse(renderer.GetMesh()->skeleton[size_t(renderer.GetMesh()->FindBone(bone))].bind).Position().y;
                // Since the face runs through the origin, the dot product with its normal is the
                // distance from the slope, not the height in the world.
                float above = Dot(hill.WorldMatrix().Direction({0, 1, 0}), animator->BoneInWorld(bone).Position());
                EXPECT_NEAR(above, ankle, 0.035f) << walker.mesh << ", " << bone << " at " << angle;
            }
            DestroyNow(*body);
        }
    DestroyNow(hill);
}

TEST_F(Animation, ALidOpensAndCloses)
{
    object = LoadObjectsFrom(R"({ "name": "Chest", "Animator": { "_machine": "/machines/lid" }, "children": [ { "name": "Box", "children": [ { "name": "Lid", "position": [0, 1, 0] } ] } ] })", "test");
    animator = object->Get<Animator>();
    SceneObject& lid = *object->FindPart("Box/Lid");
    auto angle = [&] {
        animator->PlaceBones();
        return Angle(lid.LocalRotation(), {});
    };
    Run(0.1f);
    EXPECT_EQ(angle(), 0);
    animator->SetBool("IsOpened", true);
    Run(2);
    EXPECT_GT(angle(), 60);
    // The clip may only turn the lid; it must not shift it from its hinge.
    EXPECT_EQ(lid.LocalPosition(), Vector3(0, 1, 0));
    animator->SetBool("IsOpened", false);
    Run(2);
    EXPECT_NEAR(angle(), 0, 0.1f);
}

TEST_F(Animation, SlipsInAMachineAreNamed)
{
    // Must be there before Make: the slips are reported on loading, without a single frame.
    LogCapture log;
    Make(R"({ "_parameters": { "Speed": 0 }, "_events": { "Hit": "Hti" }, "_layers": [ { "states": { "Walk": { "ways": { "Rnu": "Sped > 1" } }, "Run": {} } } ] })");
    EXPECT_TRUE(log.Has("no component has an operation \"Hti\"; did you mean \"Hit\"?"));
    EXPECT_TRUE(log.Has("Walk: there is no parameter \"Sped\"; did you mean \"Speed\"?"));
    EXPECT_TRUE(log.Has("Walk: there is no state \"Rnu\"; did you mean \"Run\"?"));
}
