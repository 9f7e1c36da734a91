/*
 * Ties movement to the clips of animations, which call the methods listed under OPERATIONS. The
 * Woodcutter walks to a tree, starts the work clip and waits; each Hit from the clip strikes the
 * Timber, until it no longer stands and the waiting routine goes on. He and the Follower begin
 * only when Ways reports that the navigation surface is ready.
 */
#include "game/playground/Motion.h"
#include "engine/object/Operations.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sounds.h"
#include "game/playground/Bodies.h"

namespace playground {

// Clips that are hardly seen make no steps.
void Footsteps::Step(float weight)
{
    // When two clips are blended with weights that add up to 1, at most one is above 0.5, so a
    // step isn't heard twice.
    if (weight <= 0.5f) return;
    count++;
    PlaySound("Steps", Object());
}

void Timber::Strike(Vector3 from)
{
    if (!Stands()) return;
    Vector3 away = Object().Position() - from;
    // A level axis across the direction of the blow, so the tree falls away from the striker: a
    // blow towards +z gives the axis (1, 0, 0). Height is left out, or the axis would depend on
    // where the striker's feet are.
    axis = Normalized(Cross({0, 1, 0}, {away.x, 0, away.z}));
    // With four blows the first three make the tree spring back from 1.5 degrees, and the fourth
    // fells it. Stands is false from that moment, before the tree has landed.
    if (--_blows) Animate(this, &Timber::SetLean, 1.5f, 0, 0.4f).SetEase(Ease::OutElastic);
    else
    {
        PlaySound("Tree_Fall", Object());
        if (Ref<Collider> trunk = Object().Get<Collider>()) trunk->SetEnabled(false);
        Animate(this, &Timber::SetLean, 0, 86, 1.6f).SetEase(Ease::In).Then(this, &Timber::Land);
    }
}

void Woodcutter::Started()
{
    animator = Object().Get<Animator>();
    animator->SetSecondGrip(_secondGrip);
    if (Ref<Ways> ways = Find<Ways>()) ways->OnReady.Add(this, &Woodcutter::Begin);
}
Routine Woodcutter::Work()
{
    for (size_t i = 0; i < _trees.size(); i++)
    {
        // Hit has no parameter, so the blow of a clip goes to the tree that is stored here.
        tree = _trees[i];
        co_await Fell();
    }
    OnDone.Raise();
}
Routine Woodcutter::Fell()
{
    Ref<NavigationAgent> agent = Object().Get<NavigationAgent>();
    Vector3 trunk = tree->Object().Position(), side = Object().Position() - trunk;
    // Stops _reach short of the trunk, on the side he comes from: from (5, 0, 0) to a trunk at the
    // origin he goes to (1.15, 0, 0).
    agent->SetDestination(trunk + Normalized(Vector3{side.x, 0, side.z}) * _reach);
    co_await Until([agent] { return !agent->HasPath(); });
    // Measured anew, since he may have stopped elsewhere than planned. Without the height he stays
    // upright while he faces the trunk.
    Vector3 way = tree->Object().Position() - Object().Position();
    Object().SetForward({way.x, 0, way.z});
    // The number is set before the trigger, so that the change of state already sees it.
    animator->SetInteger("WorkType", 5);
    animator->SetTrigger("SwitchWork");
    // Only the clip's calls of Hit bring this wait to an end.
    co_await Until([this] { return !tree->Stands(); });
    co_await Seconds(0.3f);
    animator->SetInteger("WorkType", 0);
    animator->SetTrigger("StopWorking");
    co_await Seconds(2);
}
void Woodcutter::Hit()
{
    // The clip still swings for a moment after the last blow, and such late calls must not count.
    if (!tree || !tree->Stands()) return;
    PlaySound("Hit_Wood", tree.Object());
    tree->Strike(Object().Position());
    OnBlow.Raise(++blows);
}

void Follower::Started()
{
    if (Ref<Ways> ways = Find<Ways>()) ways->OnReady.Add(this, &Follower::Begin);
}
Routine Follower::Follow()
{
    Ref<NavigationAgent> agent = Object().Get<NavigationAgent>();
    while (_whom)
    {
        Vector3 there = _whom->Position(), way = Object().Position() - there;
        float far = Length(way);
        // The margin keeps him from shuffling after every small move. With a _distance of 3 he
        // sets out beyond 3.9, and hurries beyond 7.5.
        if (far > _distance * 1.3f)
        {
            agent->SetSpeed(far > _distance * 2.5f ? 4.5f : 1.3f);
            // The point on the line between the two that is _distance away from the other. The
            // check above has made sure that `far` isn't 0.
            agent->SetDestination(there + way * (_distance / far));
        }
        co_await Seconds(0.5f);
    }
}

COMPONENT(Footsteps)
OPERATIONS(Footsteps, StepLeft, StepRight, StepFrontLeft, StepFrontRight)
COMPONENT(Timber, _blows)
COMPONENT(Woodcutter, _trees, _secondGrip, _reach)
OPERATIONS(Woodcutter, Hit, ActionClipEnd, WeaponPrepare)
COMPONENT(Follower, _whom, _distance)

}
