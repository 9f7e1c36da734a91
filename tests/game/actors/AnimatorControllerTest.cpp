/*
 * Gives orders to an AnimatorController and reads from the Animator's parameters what has come of
 * them. Most orders are carried out only in the frames that follow, so the tests run a few before
 * they look; where a change has to show at once, they look without. A trigger is cleared when it's
 * read, so each check tells only of what is new.
 */
#include "engine/animation/Animator.h"
#include "game/actors/body/AnimatorController.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/run/GameEngine.h"
#include <gtest/gtest.h>

namespace actors {

// An animator whose machine never uses up triggers, so that the test can see them.
class Movements : public testing::Test
{
protected:
    // Must stay above the two members below: they are initialised in the order of declaration and
    // search this scene.
    SceneObject* scene = LoadObjectsFrom(R"({ "name": "Place", "GameEngine": {}, "children": [ { "name": "Input", "InputManager": {} }, { "name": "Actor", "AnimatorController": {}, "Animator": { "_machine": { "AnimationMachine": {
        "_parameters": { "Speed": 0, "DirectionX": 0, "DirectionZ": 0, "ActionSpeed": 1, "WorkType": 0, "RigType": 0, "Random": 0, "IsAiming": false, "IsRanged": false,
            "IsCrouching": false, "IsActing": false, "SwitchWork": "trigger", "SwitchWeapon": "trigger", "StopWorking": "trigger", "SwitchDead": "trigger",
            "OnStun": "trigger", "OnHit": "trigger", "OnAbility": "trigger" },
        "_layers": [ { "states": { "Stand": {} } } ] } } } } ] })", "movements");
    Ref<AnimatorController> actor = scene->GetInChildren<AnimatorController>();
    Ref<Animator> machine = scene->GetInChildren<Animator>();

    static void Frames() { for (int i = 0; i < 3; i++) RunFrame(0.02f); }
    // Whether the trigger has been set since the last call.
    bool Took(std::string_view trigger)
    {
        bool set = machine->GetBool(trigger);
        machine->ResetTrigger(trigger);
        return set;
    }
    void TearDown() override
    {
        DestroyNow(*scene);
        run::GameEngine::SetInstance(nullptr);
    }
};

TEST_F(Movements, ReachTheAnimator)
{
    actor->SetDirectionX(0.3f);
    actor->SetDirectionZ(0.4f);
    Frames();
    // The length of the direction: the root of 0.09 + 0.16 is 0.5.
    EXPECT_FLOAT_EQ(machine->GetFloat("Speed"), 0.5f);
    EXPECT_TRUE(Took("SwitchWeapon")) << "as at each beginning";

    // The trigger is set only when something changes, but always for empty hands.
    struct { RigType rig; bool isRanged, isTold; } switches[] = {
        {RigType::Bow, true, true}, {RigType::Bow, true, false}, {RigType::Bow, false, true}, {RigType::Unarmed, false, true}, {RigType::Unarmed, false, true}};
    // The second row repeats the first and stays silent; the third differs only in isRanged, and
    // that is enough. The last two are alike, yet both are told.
    for (auto [rig, isRanged, isTold] : switches)
    {
        actor->SwitchWeapon(rig, isRanged);
        Frames();
        EXPECT_EQ(Took("SwitchWeapon"), isTold) << int(rig);
        EXPECT_EQ(machine->GetInteger("RigType"), int(rig));
        EXPECT_EQ(actor->IsRanged(), isRanged);
    }

    actor->StopWorking();
    actor->SetWorkType(player::WorkAnimationType::Chop);
    Frames();
    // Both requests came before a frame had run, so the later one replaced the earlier.
    EXPECT_FALSE(Took("StopWorking")) << "the newest request wins";
    EXPECT_TRUE(Took("SwitchWork"));

    actor->SetIsStunned(true);
    actor->SwitchWeapon(RigType::Bow, true);
    Frames();
    EXPECT_TRUE(Took("OnStun"));
    // The switch isn't lost, only put off: it comes through once the stun is over.
    EXPECT_FALSE(Took("SwitchWeapon"));
    actor->SetIsStunned(false);
    Frames();
    EXPECT_TRUE(Took("SwitchWeapon"));
}

TEST_F(Movements, AimUntilAllIsOver)
{
    auto& input = *scene->GetInChildren<core::InputManager>();
    core::Game().InputManager = input;
    actor->SetAiming(true);
    actor->OnAction(true);
    input.IsAttackButtonPressed = true;
    // The wish to stop aiming has to wait, as an action still runs and the attack button is held.
    // Only when both are over does the aim go down.
    actor->SetAiming(false);
    Frames();
    EXPECT_TRUE(machine->GetBool("IsAiming"));
    actor->OnAction(false);
    core::Game().InputManager = nullptr;                 // nobody holds the button any more
    Frames();
    EXPECT_FALSE(machine->GetBool("IsAiming"));
}

TEST_F(Movements, TheDeadStayDown)
{
    Frames();
    // Uses up the trigger set at the beginning, so that the check at the end sees a new one.
    Took("SwitchWeapon");
    actor->OnDeath(false);
    EXPECT_EQ(machine->GetInteger("Random"), 0);
    Frames();
    EXPECT_TRUE(Took("SwitchDead"));
    actor->SwitchWeapon(RigType::Bow, true);
    // The dead take no other weapon: the rig is still that of the start.
    EXPECT_EQ(machine->GetInteger("RigType"), 0);

    actor->SetEnabled(false);
    EXPECT_FALSE(machine->IsEnabled());
    actor->SetEnabled(true);
    // No frame has run since SetEnabled, so it must have set the trigger itself. "Random" is 1
    // this time, where the death itself gave 0.
    EXPECT_TRUE(Took("SwitchDead")) << "at once";
    EXPECT_EQ(machine->GetInteger("Random"), 1);

    actor->SetEnabled(false);
    // The reset comes while the controller is switched off, and still has to wake the machine, end
    // the death and tell the weapon anew.
    actor->OnReset();
    Frames();
    EXPECT_TRUE(machine->IsEnabled());
    EXPECT_FALSE(actor->IsDead());
    EXPECT_TRUE(Took("SwitchWeapon"));
}

}
