/*
 * Checks whom the player picks as his target, how his weapons strike and sound, and what his hands
 * show. A test puts creatures and things around the body, arms it, lets time pass and then reads
 * the selection, the running action or the rig. Attacks come about in two ways: through the held
 * attack button, which lets the body find its own foe, or directly, through an action that the rig
 * hands out. The rig belongs to what he holds at the moment, so it has to be asked for again after
 * a change of weapon or tool.
 */
#include "engine/animation/Animator.h"
#include "engine/picture/Camera.h"
#include "engine/sound/Sounds.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/body/ArmatureController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/projectiles/BulletTrace.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/core/pools/PopFrom.h"
#include "tests/game/actors/Worker.h"

namespace actors {

// The player's weapons, and whom he attacks with them.
class Armed : public Worker
{
protected:
    // Ids of item assets, as Arm, Give and Asset take them.
    static constexpr int Maul = 30160, Crossbow = 30230, Pistol = 30240, Shotgun = 30250, Round = 80002, Pack = 60010;

    // Looked up at each call, because the object behind it changes with what he holds: "fist",
    // then "cudgel", then "stone-axe".
    RigController& Rig() { return *body->PropController()->RigController(); }
};

// In each case he must choose the first creature of the list. He looks so many degrees to the east of north.
TEST_F(Armed, HeAimsAtWhomHeFacesAndCanHit)
{
    // Without arrows a bow serves as a club, and the cases with the bow would then measure the
    // wrong weapon.
    Give(Arrow, 3);
    // Where nobody may be chosen, "Nothing" holds the first place of the list, and the case passes
    // if both Put and the selection give null. The first two cases have the same two foes: the one
    // at 1.3 m in the east is nearer, yet he wins only when the player looks 90 degrees that way.
    struct { const char* why; int weapon; std::vector<Thing> there; float look = 0; } cases[] = {
        {"whoever stands before him", 0, {{"Foe", {0, 0, 1.6f}}, {"Foe", {1.3f, 0, 0}}}},
        {"whoever stands beside him, when he turns there", 0, {{"Foe", {1.3f, 0, 0}}, {"Foe", {0, 0, 1.6f}}}, 90},
        {"whoever stands free, though farther away", 0, {{"Foe", {3, 0, 5}}, {"Foe", {0, 0, 4}}, {"Crate", {0, 1, 2}}}},
        {"nobody behind a crate", 0, {{"Nothing"}, {"Foe", {0, 0, 4}}, {"Crate", {0, 1, 2}}}},
        {"whoever stands behind a bush or tree, which gives way to the view", Bow, {{"Foe", {0, 0, 5}}, {"Bush", {0, 0, 2.5f}}}},
        {"nobody behind a rock", Bow, {{"Nothing"}, {"Foe", {0, 0, 5}}, {"Rock", {0, 0, 2.5f}}}},
        {"nobody behind a fallen tree", Bow, {{"Nothing"}, {"Foe", {0, 0, 5}}, {"Fallen tree", {0, 0, 2.5f}}}}};
    for (const auto& [why, weapon, those, look] : cases)
    {
        Arm(weapon);
        std::vector<Ref<SceneObject>> there;
        for (const Thing& each : those)
            there.push_back(Put(each));
        // He goes back to the origin for each case. A look of 90 turns north, (0, 0, 1), into
        // east, (1, 0, 0).
        body->Warp({}, Rotation(0, look, 0) * Vector3{0, 0, 1});
        // The selection needs frames to follow the warp. Read at once, it could still be that of
        // the case before.
        Pass(0.1f);
        const Ref<ICombatTarget> meant = body->CombatSelection();
        EXPECT_EQ(meant ? Ref(meant.Object()) : nullptr, there.front()) << why;
        // What is left standing would be chosen or would block the view in the next case.
        std::ranges::for_each(there, TakeAway);
    }
}
TEST_F(Armed, WhoeverStandsBetweenTwoKeepsTheOneThatHeHas)
{
    // Both pairs lie evenly to the left and right, so which one is nearer depends on a few
    // centimetres: at x = 0.15 the right branch is 1.05 m away and the left one 1.35 m.
    for (const Thing& each : {Thing{"branch", {-1.2f, 0, 0}}, {"branch", {1.2f, 0, 0}}, {"Foe", {-1.5f, 0, 2}}, {"Foe", {1.5f, 0, 2}}})
        Put(each);
    // The sets gather each different selection. Null counts as well, so losing the choice for a
    // single frame also makes two.
    std::set<const IWorkTarget*> things;
    std::set<const ICombatTarget*> foes;
    for (int i = 0; i < 100; i++)
    {
        // One radian a frame takes him across the middle about every third frame, by up to 0.15 m
        // to either side.
        body->Warp({0.15f * std::sin(float(i)), 0, 0}, {0, 0, 1});
        RunFrame(0.02f);
        things.insert(body->WorkSelection().Get());
        foes.insert(body->CombatSelection().Get());
    }
    EXPECT_EQ(things.size(), 1u);
    EXPECT_EQ(foes.size(), 1u);
}
TEST_F(Armed, TheAttackButtonIsForWhoeverIsWithinReachAsLongAsItIsHeld)
{
    core::InputManager& input = GiveButtons();
    SceneObject& foe = *Put({"Foe", {0, 0, 30}});
    // One long press covers both places of the foe. At 30 m it takes nobody, and without being
    // pressed anew it must take him at 5 m.
    input.IsAttackButtonPressed = true;
    Pass(0.2f);
    EXPECT_FALSE(body->Target());
    foe.SetPosition({0, 0, 5});
    Pass(0.1f);
    EXPECT_EQ(body->Target(), Ref<ITarget>(foe.Get<ICombatTarget>().Get()));
    input.IsAttackButtonPressed = false;
    Pass(0.1f);
    // The foe still stands within reach, so it is the release alone that drops him.
    EXPECT_FALSE(body->Target());
}
TEST_F(Armed, TheStickLeadsHimAwayFromTheFoeToWhomHeRuns)
{
    core::InputManager& input = GiveButtons();
    input.SetEnabled(false);                             // no keys: the stick stays where it is put
    input.SetIsGameInputEnable(true);
    core::VirtualJoystick& stick = *LoadObjectsFrom(R"({ "name": "Stick", "VirtualJoystick": {} })", "stick", place)->Get<core::VirtualJoystick>();
    Put({"Foe", {0, 0, 5}});
    input.IsAttackButtonPressed = true;
    Pass(0.6f);
    const float came = body->Object().Position().z;
    // He must have come some way by himself, or there would be nothing to turn back from.
    ASSERT_GT(came, 0.5f);
    stick.SetStickPosition({0, -1});
    Pass(0.5f);
    // The attack button is still held, so the stick has to win against the run towards the foe: in
    // half a second he is more than 1 m back.
    EXPECT_LT(body->Object().Position().z, came - 1);
}
TEST_F(Armed, ABowWithoutArrowsStaysInTheHandAsAClub)
{
    core::InputManager& input = GiveButtons();
    Arm(Bow);
    // With a cudgel at hand there is something to change to, and still the bow must stay in the
    // slot.
    Give(Cudgel);
    Put({"Foe", {0, 0, 2}});
    input.IsAttackButtonPressed = true;
    EXPECT_TRUE(Comes([&] { return body->ActionController()->IsActing(); }, 2));
    EXPECT_EQ(Things().Equipment()[player::EquipmentSlot::Weapon]->ItemAsset().GetId(), Bow);
}
TEST_F(Armed, WhoeverTakesUpABowDrawsItsString)
{
    core::InputManager& input = GiveButtons();
    Give(Arrow, 3);
    Arm(Bow);
    Put({"Foe", {0, 0, 6}});
    input.IsAttackButtonPressed = true;
    const Ref<Animator> man = body.Object().GetInChildren<Animator>();
    // The arrow is a part of the bow's rig, so it can be looked up only after Arm.
    const SceneObject& arrow = *Rig().Object().FindPart("Arrow");
    EXPECT_TRUE(Comes([&] {
        // The arrow appears with the pose of the man, so the bones are put in place before it is
        // asked.
        man->PlaceBones();
        return arrow.IsActive();
    }, 3));
}
TEST_F(Armed, BowsAndCrossbowsAreHeardWhenTheyAreDrawn)
{
    core::InputManager& input = GiveButtons();
    Give(Arrow, 9);
    Put({"Foe", {0, 0, 6}});
    input.IsAttackButtonPressed = true;
    for (const auto& [weapon, sound] : {std::pair{Bow, "Weapon_Bow_Prepare"}, {Crossbow, "Weapon_Crossbow_Prepare"}})
    {
        Arm(weapon);
        // A new capture for each weapon, so that the count begins anew.
        SoundCapture sounds;
        EXPECT_TRUE(Comes([&] { return sounds.Count(sound) > 0; }, 4)) << sound;
    }
}
TEST_F(Armed, GunsPointWhereOneAims)
{
    Arm(Pistol);
    Give(Round, 3);
    // Turned by an odd angle, so that a muzzle which merely follows the axes of the world fails.
    body->Object().SetRotation(Rotation(0, 70, 0));
    CharacterPropController& props = *body->PropController();
    const SceneObject& muzzle = *Rig().Object().FindPart("Muzzle");
    props.AimRig(&body->Object());
    EXPECT_NEAR(Distance(muzzle.Forward(), body->Object().Forward()), 0, 1e-3f);
    // The right forward direction still allows the gun to be rolled about its barrel. This rules
    // that out.
    EXPECT_NEAR(Distance(muzzle.Up(), {0, 1, 0}), 0, 1e-3f);
}

// A firearm without rounds is used as a club. Shots leave traces, unless the target is too near to see them.
TEST_F(Armed, WeaponsStrikeInTheirOwnWay)
{
    // loaded decides whether he gets rounds, which matters for the firearms alone. isWide tells
    // whether the action must be a WeaponAOEAttackAction, and traces how many a far shot leaves.
    struct Case { int weapon; bool loaded, isWide; const char* sound; int traces; };
    core::PoolMonitor& effects = *The<core::PoolsManager>().GetMonitor<core::EffectsPool>();
    for (const Case& each : {Case{Cudgel, true, false, "Mele_Cudgel", 0}, {Maul, true, true, "Mele_Maul", 0}, {Pistol, true, false, "Pistol", 1}, {Pistol, false, false, "Mele_Pistol", 0},
                             {Shotgun, true, true, "Shotgun", 5}, {Shotgun, false, false, "Mele_Shotgun", 0}})
    {
        SCOPED_TRACE(each.sound);
        Arm(each.weapon);
        // The rounds must be there before the rig is asked, for its answer depends on them: the
        // same pistol gives "Pistol" with them and "Mele_Pistol" without.
        player::ItemPtr rounds = each.loaded ? Give(Round, 3) : nullptr;
        std::shared_ptr<WeaponAttackAction> attack = Rig().GetAttackAction(nullptr, body.Get());
        EXPECT_EQ(bool(std::dynamic_pointer_cast<WeaponAOEAttackAction>(attack)), each.isWide);
        EXPECT_LE(attack->ActionInfo.PowerMin, attack->ActionInfo.PowerMax);
        EXPECT_GT(attack->ActionInfo.PowerMin, 0);
        EXPECT_EQ(Rig().GetSoundEventName(true), each.sound);

        for (float far : {3.0f, 8.0f})
        {
            // Just the difference is compared, so traces that are still out from before don't
            // matter.
            int before = int(effects.GetActiveObjects({core::StringPoolIdentifier("bullet-trace")}).Copy().size());
            interaction::BaseInteractionInfo info(body, "", nullptr);
            info.AddElement(interaction::CollisionInfoElement{.Point = Rig().Object().Position() + Vector3{0, 0, far}});
            Rig().OnAttack(info);
            // The two distances lie on either side of the limit: a loaded shotgun leaves 5 traces
            // at 8 m and none at 3 m.
            EXPECT_EQ(int(effects.GetActiveObjects({core::StringPoolIdentifier("bullet-trace")}).Copy().size()) - before, far > 4 ? each.traces : 0);
        }
        // The unloaded case of the same firearm comes next, and leftover rounds would load it.
        if (rounds)
            rounds->SetAmount(0);
        Pass(1);
    }
}
TEST_F(Armed, TracesOfShotsEndAlsoWhenThePlayerLeavesMeanwhile)
{
    const Ref<BulletTrace> trace = core::PopFrom<core::EffectsPool, BulletTrace>("bullet-trace", {});
    trace->Init({}, {0, 0, 1}, 40);
    Pass(0.07f);
    EXPECT_TRUE(trace->IsPopped());
    // The order matters. First the pool is switched off, and the trace stays out though 0.2 s
    // pass; once the pool is on again, the trace has to go back within the same time.
    for (const bool isHere : {false, true})
    {
        trace->Pool().Object().SetActive(isHere);
        Pass(0.2f);
        EXPECT_EQ(trace->IsPopped(), !isHere);
    }
}
TEST_F(Armed, ABlowEndsWithItsWeapon)
{
    Arm(Cudgel);
    SceneObject& foe = *Put({"Foe", {0, 0, 1}});
    body->ActionController()->StartAction(foe.Get<ICombatTarget>(), Rig().GetAttackAction(nullptr, body.Get()));
    ASSERT_TRUE(body->ActionController()->IsActing());
    // An amount of zero takes the weapon away in the middle of the blow. The action must be gone
    // at once, with no frame between.
    Things().Equipment()[player::EquipmentSlot::Weapon]->SetAmount(0);
    EXPECT_FALSE(body->ActionController()->HasAction()) << "the next one can strike at once";
}
TEST_F(Armed, HandsShowWhatIsHeld)
{
    CharacterPropController& props = *body->PropController();
    auto held = [&] { return Rig().Object().Name(); };
    EXPECT_EQ(held(), "fist");
    player::ItemPtr axe = Give(Axe);
    Arm(Cudgel);
    EXPECT_EQ(held(), "cudgel");
    props.SetTool(axe);
    EXPECT_EQ(held(), "stone-axe");
    Things().Equipment()[player::EquipmentSlot::Weapon]->SetDurability(0);
    EXPECT_EQ(held(), "stone-axe") << "a tool stays while the weapon changes";
    // The cudgel broke while the axe hid it, so putting the axe away shows the bare fist and not
    // the cudgel.
    props.SetTool(nullptr);
    EXPECT_EQ(held(), "fist");
    props.SetTool(axe);
    axe->SetDurability(0);
    EXPECT_EQ(held(), "fist") << "a broken tool is gone";

    Things().InstantiateItem(Asset(Pack), 1, 1, true);
    EXPECT_TRUE(body->Armature()->BackTransform()->FindPart("fibre-pack"));
    core::PoolMonitor& monitor = *The<core::PoolsManager>().GetMonitor<core::PropsPool>();
    // Two props are out: the rig in his hand and the pack on his back. Releasing the body must
    // give both back to their pool.
    EXPECT_EQ(monitor.GetActiveObjects().Copy().size(), 2u);
    body->PObject()->Release();
    EXPECT_EQ(monitor.GetActiveObjects().Copy().size(), 0u) << "all comes back";
}
TEST_F(Armed, WhoeverShootsAtHimStandsInThePicture)
{
    SceneObject& eye = Create("Eye", place);
    // The view meets the ground 9 / tan 34° = 13.3 m ahead of the eye, at z = 1.3, so the player
    // stands near the middle of the picture.
    eye.SetPosition({0, 9, -12});
    eye.SetAngles({34, 0, 0});
    eye.Add<Camera>();
    auto reach = [this](Vector3 shooter) { return ReachInPicture(body->SelfTargetComponent(), shooter, 10); };
    EXPECT_FLOAT_EQ(reach({0, 0, 12}), 10) << "there the picture goes on";
    EXPECT_LT(reach({12, 0, 0}), 8);
    EXPECT_LE(reach({0, 0, -12}), 5);
    // Without a target nothing is shortened: the same shooter keeps the 10 that fell to 5 or less
    // above.
    EXPECT_FLOAT_EQ(ReachInPicture(nullptr, {0, 0, -12}, 10), 10);
}

}
