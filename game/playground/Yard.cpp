/*
 * Plays a short scene with trees and fighters that can be struck down. A Target counts its blows
 * and leaves it to Timber or Fighter how a blow or a fall looks. A Fighter's routine walks, turns
 * and sets the animation, while the damage comes from Hit, so a blow lands when the clip says so.
 * Commander turns input into GoFor and GiveUp, and Yard waits for one condition after another and
 * sets the wolf on the man.
 */
#include "game/playground/Yard.h"
#include "engine/canvas/letters/Texts.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/object/Operations.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sounds.h"
#include "game/playground/Bodies.h"

namespace playground {

// With 4 blows, the first three shake the target and the fourth makes it fall. Later blows end at
// the first check, so Fall runs once and the count never drops below zero, where it would read as
// still shaking.
void Target::Strike(Vector3 from)
{
    if (!Stands())
        return;
    // The height is dropped, so the direction is level even if the striker stands higher or lower.
    Vector3 way = Object().Position() - from, away = Normalized(Vector3{way.x, 0, way.z});
    if (--_blows)
        return Shake(away);
    LogInfo(Object().Name() + " falls");
    Fall(away);
}

void Timber::Shake(Vector3 away)
{
    PlaySound("Hit_Wood", Object());
    // Up crossed with the direction gives a level axis at right angles to it, about which a
    // positive angle tips the top away from the striker.
    axis = Cross({0, 1, 0}, away);
    Animate(this, &Timber::SetLean, 1.5f, 0, 0.4f).SetEase(Ease::OutElastic);
}
void Timber::Fall(Vector3 away)
{
    PlaySound("Tree_Fall", Object());
    axis = Cross({0, 1, 0}, away);
    // The obstacle is off while the trunk tips over, and Land turns it on again in its final pose.
    if (Ref<NavigationObstacle> trunk = Object().Get<NavigationObstacle>())
        trunk->SetEnabled(false);
    Animate(this, &Timber::SetLean, 0, 86, 1.6f).SetEase(Ease::In).Then(this, &Timber::Land);
}
void Timber::Land()
{
    if (Ref<NavigationObstacle> trunk = Object().Get<NavigationObstacle>())
        trunk->SetEnabled(true); // where it lies
}

void Fighter::Created()
{
    animator = Object().Get<Animator>();
    agent = Object().Get<NavigationAgent>();
    if (_secondGrip)
        animator->SetSecondGrip(_secondGrip);
}
// A repeated order for the same target is ignored while the fight runs, so pressing the button
// again does not restart it. GiveUp must come before the target changes, because SetStriking looks
// at the old target to choose which animation to end.
void Fighter::GoFor(Ref<Target> newTarget)
{
    if (!Stands() || (IsBusy() && target == newTarget))
        return;
    GiveUp();
    target = newTarget;
    work = Start(Fight());
}
void Fighter::GiveUp()
{
    if (!IsBusy())
        return;
    // The routine stops first, so it cannot set a new path or start striking again after the
    // reset.
    work.Stop();
    agent->ResetPath();
    SetStriking(false);
}
// With a reach of 1.2 and a girth of 0, it heads for a point 1.2 from the target and counts as
// near below 1.45. The margin lets it strike without reaching the exact point. Near, it turns each
// frame by at most 540 degrees a second; otherwise it renews the goal every 0.1 seconds, since the
// target may move.
Routine Fighter::Fight()
{
    while (target && target->Stands())
    {
        Vector3 way = target.Object().Position() - Object().Position();
        way.y = 0;
        float enough = _reach + target->Girth();
        bool isNear = Length(way) < enough + 0.25f;
        SetStriking(isNear);
        if (isNear)
        {
            if (agent->HasPath())
                agent->ResetPath();
            Object().SetRotation(RotateTowards(Object().Rotation(), LookRotation(way), 540 * DeltaTime()));
            co_await NextFrame();
        }
        else
        {
            agent->SetDestination(target.Object().Position() - Normalized(way) * enough);
            co_await Seconds(0.1f);
        }
    }
    // The swing runs on for a moment after the target has fallen. A Hit in that time does nothing,
    // as Strike ignores what no longer stands.
    co_await Seconds(0.3f);
    SetStriking(false);
}
// Fight calls this every frame while near, so only a change goes on to the animator; otherwise the
// triggers would fire again and again. Timber uses the work animation, other targets a plain flag.
void Fighter::SetStriking(bool value)
{
    if (std::exchange(isStriking, value) == value)
        return;
    if (!As<Timber>(*target))
        return animator->SetBool("IsActing", value);
    animator->SetInteger("WorkType", value ? 5 : 0);
    animator->SetTrigger(value ? "SwitchWork" : "StopWorking");
}
void Fighter::Hit()
{
    // An event from a clip that is still fading after GiveUp finds isStriking false and deals no
    // blow.
    if (isStriking && target)
        target->Strike(Object().Position());
}
void Fighter::Shake(Vector3) { animator->SetTrigger("OnHit"); }
void Fighter::Fall(Vector3 away)
{
    // The fight ends while the agent is still enabled, because GiveUp resets its path.
    GiveUp();
    agent->SetEnabled(false);
    Object().Get<Collider>()->SetEnabled(false);
    LetGo(Object(), away * 0.8f + Vector3{0, 0.8f, 0});
}

void Commander::Started()
{
    if (_button)
        _button->OnClick.Add(this, &Commander::Strike);
}
void Commander::Update()
{
    // Steering wins over a strike in the same frame. Input up to 0.1 counts as rest.
    if (Length(Vector2{Axis("Horizontal"), Axis("Vertical")}) > 0.1f)
        Object().Get<Fighter>()->GiveUp();
    else if (WasPressed("Harvest") || WasPressed("Jump"))
        Strike();
}
void Commander::Strike()
{
    Ref<Target> nearest;
    // Starting from the sight range leaves out whatever is farther away. The fighter is a Target
    // too, so the loop has to skip its own object.
    float least = _sight;
    for (const Ref<Target>& target : FindAll<Target>())
        if (float far = Distance(target.Object(), Object()); target->Stands() && &target.Object() != &Object() && far < least)
            least = far, nearest = target;
    if (nearest)
        Object().Get<Fighter>()->GoFor(nearest);
}

void Follower::Started()
{
    if (Ref<Ways> ways = Find<Ways>())
        ways->OnReady.Add(this, &Follower::Begin);
}
// At a distance of 3 it stays put up to 3.9, walks at 1.3 beyond that, and runs at 4.5 beyond 7.5.
// The goal lies 3 from the person on the straight line between them. The division only happens
// when far is well above zero.
Routine Follower::Follow()
{
    Ref<NavigationAgent> agent = Object().Get<NavigationAgent>();
    while (_whom)
    {
        Vector3 there = _whom->Position(), way = Object().Position() - there;
        float far = Length(way);
        if (far > _distance * 1.3f)
        {
            agent->SetSpeed(far > _distance * 2.5f ? 4.5f : 1.3f);
            agent->SetDestination(there + way * (_distance / far));
        }
        co_await Seconds(0.5f);
    }
}

void Yard::Started()
{
    if (Ref<Ways> ways = Find<Ways>())
        ways->OnReady.Add(this, &Yard::Begin);
    _gate->OnSwing.Add(this, &Yard::NoteGate);
    // Set here so that the first Update measures a step and not a jump from the zero vector.
    last = _man->Object().Position() - _hut->Position();
}
void Yard::Update()
{
    Vector3 now = _man->Object().Position() - _hut->Position();
    // Signed steps add up, so going back undoes the turn, and 300 degrees either way will do in
    // Play. The sum also grows before that task is shown.
    turned += SignedAngle(std::exchange(last, now), now, {0, 1, 0});
}
// Each wait tests a lasting state: a felled tree, a gate that has opened once, a turn already
// made. What was done early therefore counts, and its task passes at once. The last wait ends when
// either fighter falls.
Routine Yard::Play()
{
    Say("yard.fell");
    co_await Until([this] { return !_tree->Stands(); });
    Say("yard.gate");
    co_await Until([this] { return hasOpened; });
    Say("yard.round");
    co_await Until([this] { return std::abs(turned) > 300; });
    Say("yard.wolf");
    _wolf->GoFor(_man);
    co_await Until([this] { return !_wolf->Stands() || !_man->Stands(); });
    co_await Seconds(1);
    Say(_man->Stands() ? "yard.quiet" : "yard.lost");
}
void Yard::Say(const std::string& task)
{
    LogInfo(Translated(task));
    _task->Say(task);
}

COMPONENT(Timber, _blows, _girth)
COMPONENT(Fighter, _blows, _girth, _secondGrip, _reach)
OPERATIONS(Fighter, Hit, ActionClipEnd, WeaponPrepare)
COMPONENT(Commander, _sight, _button)
COMPONENT(Follower, _whom, _distance)
COMPONENT(Yard, _man, _wolf, _tree, _gate, _hut, _task)

}
