/*
 * Answers touches on the world: works on a thing, chooses a foe, lets someone speak, walks to a
 * door, or says what is seen there. OnPointerDown keeps the touch, its ray and the thing below a
 * sign. OnPointerUp answers when the finger lifts, and Update when it has rested long enough; then
 * the work goes on until LetGo. Answer for a pointer sorts out the interface, messages, signs and
 * foes, and passes the rest to Answer for a ray. A ray that can't be answered yet waits, and
 * Update tries it again. LeavesThings uses the same searches to decide which touches a part of the
 * interface lets through.
 */
#include "game/windows/hud/TouchedThings.h"
#include "engine/canvas/Canvas.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Sight.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Met.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/window/Fingers.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/UnderFinger.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/BrickBase.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/interaction/scene/ConctructionDoorControll.h"
#include "game/interaction/scene/ReplicaController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BuildingAsset.h"
#include "game/player/items/UsableItems.h"
#include "game/quests/QuestsProxy.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/MainButtonController.h"
#include "game/windows/hud/OverPlayer.h"
#include "game/windows/hud/RightControlsView.h"
#include "game/windows/hud/WhoIsHere.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/Grounded.h"
#include "game/world/Here.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/LocationSettings.h"

namespace windows {

COMPONENT(TouchedThings)
COMPONENT(LeavesThings)

// Something upright that stands there, so tall and so wide to each side.
static bool Meets(const Ray& ray, Vector3 foot, float tall, float wide) { return Aside(ray, NearestOver(ray, foot, tall)) < wide; }
static bool IsOnLift(const Ray& ray)
{
    constexpr float Tall = 2.4f, Wide = 1.3f;            // metres
    const Ref<actors::PlayerTargetElevator> lift = Find<actors::PlayerTargetElevator>();
    // The ray has to pass the upright line at less than 1.3 metres: 1.2 counts, 1.3 doesn't.
    // Without a lift in the scene the answer is no.
    return lift && Meets(ray, lift.Object().Position(), Tall, Wide);
}
// What is left of a trap.
static bool IsOnSpent(const Ray& ray)
{
    constexpr float Tall = 0.6f, Wide = 0.6f;            // metres
    return std::ranges::any_of(FindAll<world::EnviropmentObject>(), [&](const auto& thing) { return thing.Object().Tag() == "Spent" && Meets(ray, thing.Object().Position(), Tall, Wide); });
}
static bool IsOnDead(const Ray& ray)
{
    const Ref<MeshRenderer> drawn = actors::FindThingDrawn(ray);
    return drawn && actors::IsOfDead(*drawn);
}
// WhatToSay and Answer both search with this, so the door he walks to is the one that the words
// are about.
static Ref<interaction::ConctructionDoorControll> FindDoor(const Ray& ray)
{
    constexpr float Tall = 2, Wide = 0.6f;               // metres
    for (const Ref<interaction::ConctructionDoorControll>& door : FindAll<interaction::ConctructionDoorControll>())
        if (Meets(ray, door.Object().Position(), Tall, Wide))
            return door;
    return nullptr;
}
// Its bush is bare, or its box taken.
static bool IsUsedUp(Vector3 ground)
{
    constexpr float Wide = 0.9f;                         // metres
    // Goes by the place on the ground, not by the ray: 0.8 metres from a thing that can't be
    // chosen any more counts, 1 metre doesn't.
    return std::ranges::any_of(FindAll<interaction::WorkInteractionControllerBase>(), [&](const auto& thing) { return !thing->IsSelectable() && Distance(thing.Object().Position(), ground) < Wide; });
}
// They look as if one could pick them, but nothing stops a thumb there.
static bool IsOnMushrooms(const Ray& ray)
{
    constexpr float Tall = 0.3f, Wide = 0.4f;            // metres
    return std::ranges::any_of(FindAll<MeshRenderer>(), [&](const auto& thing) { return thing.Object().Tag() == "Mushrooms" && Meets(ray, thing.Object().Position(), Tall, Wide); });
}
// Whoever comes at night carries nothing.
static const char* WhatDeadHave() { return world::IsIn(world::StageType::Night) ? "notify.ui.night.dead" : "notify.ui.touched.dead"; }
// Also a mark: Answer compares the words with it to know that he should walk there.
constexpr const char* Door = "notify.ui.touched.door";
// What looks as if it were of use has words of its own in the texts, under its name.
static std::string OwnWords(const std::string& name)
{
    // The name "mushrooms" gives "notify.ui.seen.mushrooms". If the texts don't have that key the
    // result is empty, which callers take for nothing to say.
    const std::string own = "notify.ui.seen." + name;
    return ui::Localization::Controller()->Has(own) ? own : "";
}
static std::string AboutScenery(const std::string& name)
{
    const std::string own = OwnWords(name);
    // Never empty, unlike OwnWords: there are general words for the rest.
    return own.empty() ? "notify.ui.touched.scenery" : own;
}
// It was put there, on whichever layer, and one can't walk through it.
static bool StandsThere(const SceneObject& thing) { return thing.Get<Collider>() && (thing.Layer() == core::Layers::Solid || thing.Get<world::Grounded>()); }
static std::string AboutDrawn(const MeshRenderer& drawn)
{
    constexpr float Knee = 0.5f;                         // metres: a bush that one walks through stands there, too; a parachute only lies there
    const SceneObject& thing = drawn.Object();
    // The extents are half the size, hence the 2: 0.3 makes a height of 0.6 metres, above the
    // knee, and gets at least the general words. At 0.2 it is 0.4, and then only words of its own
    // are said.
    return StandsThere(thing) || 2 * drawn.Bounds().extents.y > Knee ? AboutScenery(thing.Name()) : OwnWords(thing.Name());
}
// What to say of something that nothing can be done with; empty for the ground.
static std::string WhatToSay(const Ray& ray)
{
    // The tests below run from the particular to the general, and the first that fits gives the
    // words; so their order matters. The result is a key for the texts.
    const RayHit hit = actors::FindGround(ray);
    if (!hit)
        return {};
    const Ref<MeshRenderer> drawn = actors::FindThingDrawn(ray);
    // What is drawn goes before what the ray hits, as the collider behind it may belong to
    // something else.
    const SceneObject& thing = drawn ? drawn.Object() : hit.collider.Object();
    const Ref<interaction::BrickBase> piece = thing.GetInParents<interaction::BrickBase>();
    if (drawn && actors::IsOfDead(*drawn))
        return WhatDeadHave();
    // A piece that has work to do is left to the tests below.
    if (drawn && piece && piece->Asset && !piece.Object().GetInChildren<actors::PlayerTargetWork>(true))
        return piece->Asset->GetDescriptionKey();
    if (FindDoor(ray))
        return Door;
    if (thing.GetInParents<interaction::TrapInteractionController>())
        return "notify.ui.touched.trap";
    if (IsOnSpent(ray))
        return "notify.ui.touched.spent";
    // By day the lift and the bunker get no words here, and go on to the other tests.
    if (world::IsIn(world::StageType::Night) && (IsOnLift(ray) || (drawn && actors::IsOfBunker(*drawn))))
        return "notify.ui.touched.lift";
    // Trees and pieces are left out because the test goes by distance alone: a tree half a metre
    // from a bare bush would pass for used up.
    if (thing.Tag() != "Tree" && !piece && IsUsedUp(hit.point))
        return "notify.ui.touched.used_up";
    if (thing.Tag() == "Tree")
        return "notify.ui.touched.old_tree";
    if (thing.Tag() == "Rock")
        return "notify.ui.touched.old_rock";
    if (IsOnMushrooms(ray))
        return AboutScenery("mushrooms");
    // Nothing drawn means bare ground. FindFoeAround relies on the empty result to widen its
    // search there.
    return drawn ? AboutDrawn(*drawn) : "";
}
// Whoever stands in it with an empty bottle needn't look for that in his bag.
static void AnswerWater()
{
    if (!The<player::PlayerManager>().IsInWater())
        return ui::NotificationHelper::PushInfoUI("notify.ui.touched.water");
    // With a bottle he uses it at once; only without one are there words.
    const player::ItemPtr bottle = RightControlsView::FindEmptyBottle();
    if (!bottle)
        return ui::NotificationHelper::PushInfoUI("notify.ui.touched.no_bottle");
    bottle->ItemAsset().Use(*bottle);
}
// What he would go to.
static Ref<actors::IWorkTarget> FindUsable(const Ray& ray)
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    // No player, one who can't search at present, or one without a sensor all give null, which
    // callers treat as nothing usable there.
    const Ref<actors::PlayerWorkTargetSensor> eyes = player && player->CanSearchForTarget() ? player.Object().GetInChildren<actors::PlayerWorkTargetSensor>() : nullptr;
    return eyes ? eyes->FindSeen(ray) : nullptr;
}
static bool IsBehindThing(const Ray& ray, const SceneObject& speaker)
{
    const Ref<actors::IWorkTarget> thing = FindUsable(ray);
    const Ref<SkinnedRenderer> body = speaker.GetInChildren<SkinnedRenderer>();
    // A thing seen at 3 metres hides a body met at 5. The speaker's own parts don't count, or a
    // trader would be hidden by his own work target. Without a skinned body, whatever is seen
    // nearer than Far hides him.
    return thing && !thing->Transform()->IsPartOf(speaker) && actors::WhereSeen(ray, thing) < (body ? WhereMet(ray, *body) : Far);
}
// Also over a low wall, or through one that gives way to whoever looks. What one can use before him or beside him is touched itself.
static Ref<interaction::ReplicaController> FindSpeaker(const Ray& ray)
{
    constexpr float Tall = 1.8f, Wide = 0.5f;            // metres
    // The controller hangs below the body, so it is the parent that is measured. A result
    // therefore has a parent, which IsTrader relies on.
    for (const Ref<interaction::ReplicaController>& each : FindAll<interaction::ReplicaController>())
        if (const SceneObject* body = each.Object().Parent(); body && body->Get<Collider>() && Meets(ray, body->Position(), Tall, Wide) && !IsBehindThing(ray, *body))
            return each;
    return nullptr;
}
// Dereferences the parent untested, so give it only what FindSpeaker has found. A trader is a
// speaker with a work target below his body.
static bool IsTrader(const interaction::ReplicaController& speaker) { return bool(speaker.Object().Parent()->GetInChildren<actors::PlayerTargetWork>()); }
// Animals are longer than people are broad.
static bool IsOn(const SceneObject& foe, Vector2 touch, bool isExact)
{
    const Ref<SkinnedRenderer> body = foe.GetInChildren<SkinnedRenderer>();
    const Ref<Camera> camera = Camera::Main();
    // Two ways to be on him: within his area on the canvas, which is generous, or with the ray
    // through his drawn body. An exact search takes the second alone. The touch is in canvas units
    // and the ray needs pixels: with 2 pixels a unit, 100 becomes 200.
    return (!isExact && WhereSeen(foe).Contains(touch)) || (body && camera && WhereMet(camera->RayThrough(touch * Canvas::PixelsPerUnit()), *body) < Far);
}
// Of several it is the one whose middle is nearest.
static Ref<actors::ICombatTarget> FindFoe(Vector2 touch, bool isExact = false)
{
    Ref<actors::ICombatTarget> touched;
    float least = Far;
    for (const Ref<actors::ActorController>& each : WhoIsHere())
        if (const float aside = IsOn(each.Object(), touch, isExact) ? Distance(touch, WhereSeen(each.Object()).Middle()) : Far; aside < least)
            touched = each->SelfTargetComponent(), least = aside;
    return touched;
}
// The view may still have glided to its place, and he with it: where one sees only the ground, a touch close beside him is for him, too.
static Ref<actors::ICombatTarget> FindFoeAround(Vector2 touch, const Ray& sight)
{
    constexpr float Thumb = 45;                          // units
    constexpr int Sides = 8;
    const Ref<actors::IWorkTarget> thing = FindUsable(sight);
    // Where a usable thing is seen, the foe's body itself has to be met, so that his wide area
    // doesn't take the touch from the thing.
    Ref<actors::ICombatTarget> foe = FindFoe(touch, thing && actors::WhereSeen(sight, thing) < Far);
    // The wider search is for bare ground only. A thing, a speaker, water or anything with words
    // keeps its touch.
    if (foe || thing || FindSpeaker(sight) || !WhatToSay(sight).empty() || actors::IsOnWater(sight))
        return foe;
    for (int side = 0; side < Sides && !foe; side++)
    {
        // Eight points on a circle of 45 units, 45 degrees apart. It is turned in the plane of x
        // and z, and z then serves as the canvas's y: side 0 lies 45 units along y. The first
        // point with a foe ends the loop.
        const Vector3 way = Rotation(0, 360.f / Sides * float(side), 0) * Vector3{0, 0, Thumb};
        foe = FindFoe(touch + Vector2{way.x, way.z});
    }
    return foe;
}
// Where signs lie over each other, or beside them something else that one can use, it is that whose middle is nearest.
static Ref<actors::IWorkTarget> FindBelowSign(Vector2 touch)
{
    Ref<actors::IWorkTarget> below;
    float least = Far;
    for (const Ref<CraftInfoBubble>& sign : FindAll<CraftInfoBubble>())
    {
        // The sign follows a place whose parent holds the work target; a sign without such a place
        // is passed over.
        const SceneObject* place = sign.Object().Get<ui::InworldTransformFollower>()->Target();
        const float aside = sign->IsSeenAt(touch) ? Distance(touch, sign->Middle()) : Far;
        const Ref<actors::PlayerTargetWork> thing = place && place->Parent() && aside < least ? place->Parent()->GetInChildren<actors::PlayerTargetWork>() : nullptr;
        // The least distance shrinks only for a thing that can be chosen, so a nearer sign of a
        // thing that can't doesn't hide one farther off.
        if (thing && thing->IsSelectable())
            below = thing, least = aside;
    }
    const Ref<actors::PlayerController> player = below ? actors::PlayerController::Current() : nullptr;
    const Ref<Camera> camera = Camera::Main();
    const Ref<actors::IWorkTarget> seen = player && camera ? player->FindThingAt(camera->RayThrough(touch * Canvas::PixelsPerUnit())) : nullptr;
    // With the sign's middle 30 units away and that of the thing seen by the ray 20, the sign
    // gives way, and null leaves the touch to the world.
    return seen && Distance(touch, WhereSeen(seen->Collider()->Bounds()).Middle()) < least ? nullptr : below;
}
// There it is for what one sees, even where that takes no touches. What leaves some to the world has left this one.
static bool IsOnInterface(Vector2 touch)
{
    // A list of its own, from which the areas that let this touch through are struck. They are
    // found by equal areas, so both sides have to measure the same rectangle.
    std::vector<Area> over = WhereButtonsAre();
    for (const Ref<LeavesThings>& each : FindAll<LeavesThings>())
        if (each->IsEnabled())
            std::erase(over, Part<Rect>(each.Object())->OnCanvas());
    for (const Ref<MainButtonController>& round : FindAll<MainButtonController>())
        if (const Area whole = Part<Rect>(round.Object())->OnCanvas(); Distance(touch, whole.Middle()) > whole.width / 2)
            std::erase(over, whole);
    return std::ranges::any_of(over, [touch](const Area& each) { return each.Contains(touch); });
}
static bool IsOnMessage(Vector2 touch)
{
    return std::ranges::any_of(WhereMessagesAre(), [touch](const Area& each) { return each.Contains(touch); });
}
// The stick's knob hides what lies behind it; through the ring round it one sees the world.
static bool IsThroughStick(const SceneObject& stick, Vector2 touch)
{
    SceneObject* ring = stick.FindPart("base");
    if (!ring || !Part<Rect>(*ring)->OnCanvas().Contains(touch))
        return false;
    const float knob = Part<Rect>(*ring->FindPart("knob"))->OnCanvas().width; // it goes with the finger, and comes back to the middle
    // With a knob 60 wide, a touch 40 from the middle of the ring goes through, and one at 20
    // doesn't.
    return Distance(touch, Part<Rect>(*ring)->OnCanvas().Middle()) > knob / 2;
}
static Ref<GameWindowView> View()
{
    // Null both without a window and under another one, since the cast of null gives null. So a
    // test of View() also tells whether the game window is the current one.
    auto* game = dynamic_cast<GameWindowController*>(ui::WindowsManager::GetCurrentWindow().Get());
    return game ? game->GetView().Get<GameWindowView>() : nullptr;
}
static bool IsForTask(const actors::IWorkTarget& thing)
{
    const std::shared_ptr<quests::QuestsProxy>& tasks = core::Game().Quests;
    // Either the task points at this very thing, or the thing gives the item that the task still
    // lacks.
    return tasks && (tasks->Goal() == thing.Transform() || tasks->Lacks().Part.Item == actors::WhatItGives(thing));
}
// Whatever would answer a touch there.
static bool IsAnythingAt(const Ray& sight, Vector2 touch)
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    return (player && player->FindThingAt(sight)) || FindDoor(sight) || FindSpeaker(sight) || FindFoe(touch);
}
bool LeavesThings::LeavesTouch(Vector2 pixel) const
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    // In a fight nothing is let through, so the buttons keep their touches.
    if (!IsEnabled() || !player || !camera || The<player::PlayerManager>().IsFought())
        return false;
    const Ray sight = camera->RayThrough(pixel);
    // The ray takes pixels, while signs and foes are measured in canvas units.
    const Vector2 touch = pixel / Canvas::PixelsPerUnit();
    const Ref<actors::IWorkTarget> sign = FindBelowSign(touch);
    if (!isForTaskOnly)
        return sign || IsAnythingAt(sight, touch);
    // The sign goes before what the ray finds, as it does when the touch is answered.
    const Ref<actors::IWorkTarget> thing = sign ? sign : player->FindThingAt(sight);
    return thing && IsForTask(*thing);
}
bool LeavesThings::LeavesTouchBeside(Vector2 pixel) const
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    // All that LeavesTouch lets through passes here, too. The other tests are repeated because it
    // may have said no for another reason, and the ray below needs the camera.
    if (LeavesTouch(pixel) || !IsEnabled() || !player || !camera || The<player::PlayerManager>().IsFought())
        return LeavesTouch(pixel);
    const Ray sight = camera->RayThrough(pixel);
    // Goes further than LeavesTouch: things that merely have words, such as scenery, count as
    // well.
    return FindUsable(sight) || !WhatToSay(sight).empty();
}
// Parts a tap from a finger that rests: lifted after 0.3 seconds it is a tap, while from 0.4 on
// Update may take it for resting.
static constexpr double Short = 0.4;                     // seconds
void TouchedThings::OnPointerDown(Pointer& pointer)
{
    // A new touch ends the work that an earlier finger still holds.
    LetGo();
    touch = pointer;
    // Taken now, with the ray, because the view may move before the finger lifts, and both would
    // then mean something else.
    belowSign = FindBelowSign(pointer.position);
    if (const Ref<Camera> camera = Camera::Main())
        begun = camera->RayThrough(pointer.screen);
}
void TouchedThings::OnPointerUp(Pointer& pointer)
{
    if (!touch || touch->finger != pointer.finger)       // it was answered while the finger rested
        return LetGo();
    // Emptied before the answer, so that LookWhetherItRests can't answer the same touch again.
    touch = {};
    Answer(pointer, UnscaledTime() - pointer.since < Short);
}
void TouchedThings::LetGo()
{
    isResting = false;
    // held is emptied in the same step, so further calls do nothing. That matters while the stick
    // is dragged, when this runs in each frame.
    if (const Ref<RightControlsView> buttons = std::exchange(held, nullptr))
        buttons->SetWorking(false);
}
void TouchedThings::Work()
{
    // View() has to be there: the ways that lead here test it before.
    const Ref<RightControlsView> buttons = View()->rightControlsView;
    if (!isResting)
        return buttons->Work();
    // A tap works once, but a resting finger switches the work on. The view is kept so that LetGo
    // switches off the same one, even if another window has come since.
    held = buttons;
    held->SetWorking(true);
}
// Where he walks with it, a finger only rests on what he can use.
void TouchedThings::LookWhetherItRests()
{
    const Ref<core::VirtualJoystick> stick = Object().Get<core::VirtualJoystick>();
    // Walking with the stick, or another window, ends work that a resting finger has begun.
    if ((stick && stick->IsDragging()) || !View())
        return LetGo();
    // Empty until the touch has lasted 0.4 seconds, and once it has been answered.
    const std::optional<Vector2> finger = touch && UnscaledTime() - touch->since >= Short ? FingerAt(touch->finger) : std::nullopt;
    const Ref<actors::PlayerController> player = finger ? actors::PlayerController::Current() : nullptr;
    // No finger also means no player, so the first test guards *finger. A finger that slid farther
    // than a drag needs isn't resting, and neither fights nor walking leave room for this.
    if (!player || Distance(*finger, touch->screen) > float(DragThreshold()) || The<player::PlayerManager>().IsFought() || core::Game().InputManager->IsDrugingEnoughToMove())
        return;
    if (stick && !belowSign && !player->FindThingAt(begun))
        return;
    // Has to be set before Answer, because Work reads it to choose between one stroke and lasting
    // work. The exchange empties touch, so that lifting the finger later leads to LetGo and not to
    // a second answer.
    isResting = true;
    Answer(*std::exchange(touch, {}), true);
}
static const char* AboutFoe(actors::CombatTargetTag tag, bool isFought, bool canFire)
{
    if (tag == actors::CombatTargetTag::Pacific)
        return "notify.ui.touched.prey";
    // In a fight a person falls through to the words for foes.
    if (tag == actors::CombatTargetTag::Player && !isFought)
        return "notify.ui.touched.person";
    return canFire ? "notify.ui.touched.foe_far" : "notify.ui.touched.foe";
}
void TouchedThings::Answer(const Pointer& pointer, bool isMeant)
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const bool isInPeace = player && !The<player::PlayerManager>().IsFought();
    // A touch that began in the ring round the knob may still go to a usable thing, though the
    // stick counts as interface. This holds in peace only, and not for a finger that rests.
    const bool isTapThroughStick = isInPeace && !isResting && IsThroughStick(Object(), pointer.start) && player->FindThingAt(begun);
    if (!View() || !player || pointer.isDragging || (IsOnInterface(pointer.start) && !isTapThroughStick))
        return;
    // A message keeps the touch, unless in peace a sign or something that would answer lies there.
    if (IsOnMessage(pointer.start) && !(isInPeace && (belowSign || IsAnythingAt(begun, pointer.start)))) // one sees them through its ground
        return;
    // A new touch replaces the ray that was still waiting.
    waiting = {};
    // Comes before the test of isMeant, so a sign also answers a touch that lasted longer. The
    // exchange makes sure that it is used once.
    if (const Ref<actors::IWorkTarget> thing = std::exchange(belowSign, nullptr); thing && player->PointAtThing(thing))
        return Work();
    if (!isMeant)
        return;
    if (const Ref<actors::ICombatTarget> foe = FindFoeAround(pointer.position, begun))
    {
        const bool isFought = The<player::PlayerManager>().IsFought();
        if (isFought && Object().Get<core::VirtualJoystick>()) // there he steps aside
            return;
        if (const auto eyes = player.Object().GetInChildren<actors::PlayerCombatTargetSensor>())
            eyes->Choose(foe);
        // In peace the words come each time; in a fight only until the save says that he knows how
        // to strike.
        if (!isFought || !The<save::PlayerDataDb>().GetBool(save::PP::IS_STRIKING_KNOWN))
            ui::NotificationHelper::PushInfoUI(AboutFoe(foe->Tag(), isFought, player->CanFire()));
        return;
    }
    // Starts the time during which Answer lets a touch on the dead wait.
    touchedAt = Time();
    if (!Answer(begun))
        waiting = begun;
}
// Whoever walks on has thought better of it.
void TouchedThings::Update()
{
    LookWhetherItRests();
    // isOnWay is set only by the walk to a door, so other movements aren't broken off here.
    const Ref<actors::PlayerController> player = isOnWay && core::Game().InputManager->IsDrugingEnoughToMove() ? actors::PlayerController::Current() : nullptr;
    if (player)
        player->MovementModule()->BreakMoving(), isOnWay = false;
    // Given up without the game window or once he walks, and done when answered. View() is tested
    // before Answer, which may call Work.
    if (waiting && (!View() || core::Game().InputManager->IsDrugingEnoughToMove() || Answer(*waiting)))
        waiting = {};
}
bool TouchedThings::Answer(const Ray& sight)
{
    constexpr double Laid = 0.7;                         // seconds; at night nobody has anything
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    // Without a player the touch is dropped as if answered. With one who can't search just now it
    // is false, so the ray waits for him.
    if (!player || !player->CanSearchForTarget())
        return !player;
    // The order decides who answers. A speaker who doesn't trade goes first; a trader only after
    // PointAt has found nothing, so that his trade comes before his talk. By day, a dead body that
    // offers nothing yet gives false for 0.7 seconds, and Update asks again; after that the words
    // for it are said.
    const Ref<interaction::ReplicaController> speaker = FindSpeaker(sight);
    if (speaker && !IsTrader(*speaker))                  // whatever lies behind him
        speaker->Answer();
    else if (player->PointAt(sight))
        Work();
    else if (!world::IsIn(world::StageType::Night) && Time() < touchedAt + Laid && IsOnDead(sight))
        return false;
    else if (speaker)
        speaker->Answer();
    else if (const std::string words = WhatToSay(sight); !words.empty())
    {
        // Also set back to false by other words, so that later steps with the stick don't break
        // off a movement.
        isOnWay = words == Door;
        if (isOnWay)
        {
            // His own search for work and the action at hand are stopped first, so that they don't
            // compete with the walk.
            player->SetAutoWorkMode(false);
            player->BreakAction(true);
            // FindDoor can't be null here: these words come only from WhatToSay having found a
            // door with the same ray.
            player->MovementModule()->StartMoving(FindDoor(sight).Object().Position());
        }
        ui::NotificationHelper::PushInfoUI(words);
    }
    else if (actors::IsOnWater(sight))
        AnswerWater();
    // Bare ground counts as answered, too, so its ray doesn't wait.
    return true;
}

}
