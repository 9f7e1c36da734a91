/*
 * Moves things and plays their sounds while they are used or at work. Things that move have their
 * renderers taken out of the batches at the start and put back at the finish. Those with an
 * Animator may finish later than the interaction itself: a state's exit is passed to the behaviour
 * that owns the Animator, which then plays the last sound and returns the renderers. Things
 * without an Animator switch objects or particles on and off instead.
 */
#include "game/things/behaviours/ThingBehaviours.h"
#include "engine/animation/Animator.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Particles.h"
#include "game/core/tools/SrvLogger.h"

namespace things {

using interaction::InteractionBehaviour;

COMPONENT(AnimatorInteractionBehaviour, _animator, _animatedRenderers, _soundEventNameAnimationStart, _soundEventNameAnimationFinish)
COMPONENT(ContainerInteractionBehaviour)
COMPONENT(MantrapInteractionBehaviour)
COMPONENT(PlaySoundInteractionBehaviour, _soundEventNameWorkStart, _soundEventNameWorkFinish)
COMPONENT(BonfireInteractionBehaviour, _particle, _atRest)
COMPONENT(SimpleInteractionBehaviour, _exclusiveRenderersParent)
COMPONENT(ObjectSwitcherInteractionBehaviour, _objectsToHide, _objectsToShow)
ASSET(AnimationFinishStateBehaviour)

// ---- with an animation
void AnimatorInteractionBehaviour::Post(const std::string& name) const
{
    if (!MuteSound)
        core::SrvLogger::PostSoundEvent(name, Object());
}
void AnimatorInteractionBehaviour::OnInteractionStart()
{
    ExcludeAnimatedRenderers();
    PostStartSoundEvent();
}
void AnimatorInteractionBehaviour::OnInteractionFinish()
{
    // The renderers go back after the finish sound, the reverse of the start, where they come out
    // before the sound.
    PostFinishSoundEvent();
    IncludeAnimatedRenderers();
}
void AnimatorInteractionBehaviour::OnAnimationStart()
{
    PostStartSoundEvent();
    ExcludeAnimatedRenderers();
}
void AnimatorInteractionBehaviour::OnAnimationFinish()
{
    PostFinishSoundEvent();
    IncludeAnimatedRenderers();
}
void AnimationFinishStateBehaviour::StateExited(engine::Animator& animator)
{
    // The state is handed nothing but the Animator, so the owner is found by comparing addresses
    // among the behaviours. The call is virtual, and a container answers it in its own way.
    for (const Ref<AnimatorInteractionBehaviour>& each : FindAll<AnimatorInteractionBehaviour>())
        if (each->Animator() == &animator)               // the two may stand on different parts of a thing
            each->OnAnimationFinish();
}

void ContainerInteractionBehaviour::OnInteractionStart()
{
    // The base takes the renderers out before the lid begins to move. Their return waits for
    // OnAnimationFinish, because the lid is still moving when the interaction ends.
    AnimatorInteractionBehaviour::OnInteractionStart();
    SetOpened(true);
}
// Only closes the lid. OnAnimationFinish follows when that is down.
void ContainerInteractionBehaviour::OnInteractionFinish() { SetOpened(isEmptied); }
void ContainerInteractionBehaviour::OnAnimationFinish()
{
    if (Animator()->GetFloat("IsOpened") == 0)           // else he has opened it again before it was shut
        AnimatorInteractionBehaviour::OnInteractionFinish();
}
// Called with true from OnDead and false from OnReset. The flag outlives the call:
// OnInteractionFinish reads it, so an emptied box keeps its lid up, while one with something left
// is shut.
void ContainerInteractionBehaviour::SetEmptied(bool value)
{
    isEmptied = value;
    SetOpened(value);
}
void ContainerInteractionBehaviour::SetOpened(bool value) const
{
    if (Animator())
        Animator()->SetBool("IsOpened", value);
}

// The flag is set before Show, which copies it to the Animator. It stays set after Settle, so the
// trap remains snapped until OnReset.
void MantrapInteractionBehaviour::OnInteractionStart()
{
    AnimatorInteractionBehaviour::OnInteractionStart();
    _isAffected = true;
    Show();
    Start(Settle());
}
Routine MantrapInteractionBehaviour::Settle()
{
    // Gives the snap 1.5 seconds to play before the finish sound comes and the renderers go back.
    co_await Seconds(1.5f);
    OnInteractionFinish();
}
void MantrapInteractionBehaviour::OnReset()
{
    _isAffected = false;
    Show();
}
void MantrapInteractionBehaviour::Show() const
{
    if (!Animator())
        return;
    // The two parameters are opposites: a snapped trap has Affect true and Reset false, a set one
    // the other way round. Enabled calls this too, so the Animator gets the state again when the
    // trap is switched on.
    Animator()->SetBool("Affect", _isAffected);
    Animator()->SetBool("Reset", !_isAffected);
}

// ---- without one
void PlaySoundInteractionBehaviour::OnWorkStart() { core::SrvLogger::PostSoundEvent(_soundEventNameWorkStart, Object()); }
// Silent when the place is left: the work goes on then.
void PlaySoundInteractionBehaviour::OnWorkFinish()
{
    if (Object().IsActive() && !Object().IsLeaving())
        core::SrvLogger::PostSoundEvent(_soundEventNameWorkFinish, Object());
}
void BonfireInteractionBehaviour::OnWorkStart()
{
    PlaySoundInteractionBehaviour::OnWorkStart();
    SetWorking(true);
}
void BonfireInteractionBehaviour::OnWorkFinish()
{
    // The sound may be held back when the place is left, but the particles are switched off in
    // either case.
    PlaySoundInteractionBehaviour::OnWorkFinish();
    SetWorking(false);
}
void BonfireInteractionBehaviour::SetWorking(bool value) const
{
    _particle.Object().SetActive(value);
    if (_atRest)
        _atRest->SetActive(!value);
}

// Collected anew at each call, so start and finish each look at what is under the parent at that
// moment. Without a parent the list is empty and nothing changes its batching.
InteractionBehaviour::Renderers SimpleInteractionBehaviour::Moving() const
{
    return _exclusiveRenderersParent ? _exclusiveRenderersParent->GetAllInChildren<MeshRenderer>() : Renderers();
}

static void SetActive(const std::vector<Ref<SceneObject>>& objects, bool value)
{
    // Empty entries in the lists are passed over.
    for (const Ref<SceneObject>& object : objects)
        if (object)
            object->SetActive(value);
}
void ObjectSwitcherInteractionBehaviour::OnInteractionStart()
{
    // The base comes first here and last in OnInteractionFinish. Both times it collects the
    // renderers while the objects are in their resting state, before the switch and after it is
    // undone.
    SimpleInteractionBehaviour::OnInteractionStart();
    SetActive(_objectsToHide, false);
    SetActive(_objectsToShow, true);
}
void ObjectSwitcherInteractionBehaviour::OnInteractionFinish()
{
    OnReset();
    SimpleInteractionBehaviour::OnInteractionFinish();
}
void ObjectSwitcherInteractionBehaviour::OnReset()
{
    // Hiding comes before showing, here as in OnInteractionStart, so an object that is in both
    // lists ends up visible either way.
    SetActive(_objectsToShow, false);
    SetActive(_objectsToHide, true);
}

}
