/*
 * Shows how a gathered thing takes its strokes: it leans and swings back, gives way to its remains
 * when used up, and gets its first look again on reset. Before it moves or vanishes, its renderers
 * are taken out of the batches, and the reset hands the same list back. Rocks add pieces that lie
 * about for a while. Trees replace the sudden disappearance with a fall, in which OnDead prepares
 * the trunk and the following OnAfterInteract gives the push. The lean axis, taken from the latest
 * stroke, serves both the trembling and the fall.
 */
#include "game/things/behaviours/ResourceBehaviours.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/BatchablePool.h"
#include "game/core/tools/SrvLogger.h"

namespace things {

using interaction::BaseInteractionInfo;
using interaction::CollisionInfoElement;
using interaction::WorkInteractionInfoElement;

COMPONENT(ResourceInteractionBehaviour, _resourceDeadSoundEventID, _resourceVisual, _resourceRest, _tremor)
COMPONENT(OreResourceInteractionBehaviour, _resourceObstacles, _resourceDead)
COMPONENT(TreeResourceInteractionBehaviour, _stumpCollider, _treeFellSoundEventID)

// ---- anything that is gathered
void ResourceInteractionBehaviour::Created() { startRotation = _resourceVisual->LocalRotation(); }
void ResourceInteractionBehaviour::Separate()
{
    // A filled list means that the renderers are out already, so strokes after the first one cost
    // nothing here.
    if (!separated.empty())
        return;
    separated = _resourceVisual->GetAllInChildren<MeshRenderer>();
    SetRenderersExclusive(separated);
}
void ResourceInteractionBehaviour::PostVisualSound(const std::string& name) const { core::SrvLogger::PostSoundEvent(name, *_resourceVisual); }

// Silent for what was used up before the player came: that is told before the thing is switched on.
void ResourceInteractionBehaviour::PostDeadSound() const
{
    if (Object().IsActive())
        PostVisualSound(_resourceDeadSoundEventID);
}

void ResourceInteractionBehaviour::OnDead()
{
    if (std::exchange(isDead, true))                     // a trolley tells so each time somebody has looked into it
        return;
    // The lean animation must end before the visual is put away. The sound is posted on the
    // visual, so it goes out before that is switched off.
    StopTrembling();
    PostDeadSound();
    Separate();
    _resourceVisual->SetActive(false);
    if (_resourceRest)
        _resourceRest->SetActive(true);
}
// Undoes OnDead as well as a mere trembling. The animation is stopped before Straighten, or it
// could tilt the visual again afterwards. The renderers go back last, once the visual stands
// upright and is switched on, and the emptied list lets the next stroke separate them anew.
void ResourceInteractionBehaviour::OnReset()
{
    isDead = false;
    StopTrembling();
    Straighten();
    _resourceVisual->SetActive(true);
    if (_resourceRest)
        _resourceRest->SetActive(false);
    SetRenderersInclusive(std::exchange(separated, {}));
}
void ResourceInteractionBehaviour::Straighten() { _resourceVisual->SetLocalRotation(startRotation); }

// Finds the level axis that tips the top away from the striker. A push along (0, 0, 1) gives
// Cross((0, 1, 0), (0, 0, 1)) = (1, 0, 0), and turning about x carries the top from y towards z. A
// stroke without a level part leaves the axis as it was.
void ResourceInteractionBehaviour::TurnFrom(const BaseInteractionInfo& info)
{
    CollisionInfoElement collision;
    info.TryGetElement(collision);
    Vector3 away = Normalized(Vector3{collision.Direction.x, 0, collision.Direction.z});
    if (away != Vector3{})
        axis = Cross({0, 1, 0}, away);
}
void ResourceInteractionBehaviour::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    if (isDead || !info.HasElement<WorkInteractionInfoElement>())
        return;
    Separate();
    TurnFrom(info);
    // Runs from the full tilt to 0, so the thing jumps aside at once and then swings about its
    // rest position until it stands still.
    trembling = Animate(this, &ResourceInteractionBehaviour::SetLean, _tremor, 0, 0.4f).SetEase(Ease::OutElastic);
}
// The tilt is multiplied in front of the parent's rotation and the first rotation, so the axis
// counts in world space and the lean goes the right way however the thing is turned. Zero degrees
// gives exactly the rest pose.
void ResourceInteractionBehaviour::SetLean(float degrees)
{
    SceneObject* parent = _resourceVisual->Parent();
    _resourceVisual->SetRotation(RotationAbout(axis, degrees) * (parent ? parent->Rotation() : Quaternion()) * startRotation);
}

// ---- rocks
void OreResourceInteractionBehaviour::OnDead()
{
    ResourceInteractionBehaviour::OnDead();
    if (_resourceObstacles)
        _resourceObstacles->SetActive(false);
    if (!_resourceDead)
        return;
    _resourceDead->SetActive(true);
    hiding = After(TIME_BEFORE_HIDE, this, &OreResourceInteractionBehaviour::HidePieces); // also while the player is away
}
void OreResourceInteractionBehaviour::HidePieces() { _resourceDead->SetActive(false); }
void OreResourceInteractionBehaviour::OnReset()
{
    ResourceInteractionBehaviour::OnReset();
    // A timer left from the last time would cut the next one short: used up at 0 s, reset at 1 s
    // and used up again at 2 s, the new pieces would vanish at 3 s, after one second instead of
    // three.
    hiding.Stop();
    if (_resourceObstacles)
        _resourceObstacles->SetActive(true);
    if (_resourceDead)
        _resourceDead->SetActive(false);
}

// ---- trees
void TreeResourceInteractionBehaviour::Created()
{
    ResourceInteractionBehaviour::Created();
    // Physics shifts the trunk as well as turning it, so the position is kept beside the rotation.
    // The base's OnReset reaches both through the virtual Straighten.
    _startLocalPosition = ResourceVisual()->LocalPosition();
    trunk = ResourceVisual()->Get<Rigidbody>();
}
void TreeResourceInteractionBehaviour::Straighten()
{
    ResourceInteractionBehaviour::Straighten();
    ResourceVisual()->SetLocalPosition(_startLocalPosition);
}
// Doesn't call the base's OnDead, which would hide the tree at once. From here until the reset
// isFalling stands in for isDead, and Fall does the hiding later.
void TreeResourceInteractionBehaviour::OnDead()
{
    StopTrembling();
    PostDeadSound();
    Separate();
    isFalling = true;
    isPushed = false;
    // While the body is kinematic, physics doesn't move it. It is set free here so that the push
    // in OnAfterInteract can take effect.
    if (trunk)
        trunk->SetKinematic(false);
    Start(Fall());
}
// Also called for the stroke that has felled the tree: it decides the direction of the fall.
void TreeResourceInteractionBehaviour::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    if (!isFalling)
        return ResourceInteractionBehaviour::OnAfterInteract(info, model);
    // One push for each fall; OnDead clears the flag. Later strokes on the falling trunk neither
    // turn it nor start the animation over.
    if (std::exchange(isPushed, true))
        return;
    static constexpr float pushed = 22, down = 96;       // degrees a second, and degrees: its crown lies lower than its foot on the stump
    TurnFrom(info);
    if (trunk)
        trunk->SetAngularVelocity(Axis() * pushed);
    else
        falling = Animate(this, &TreeResourceInteractionBehaviour::SetLean, 0, down, 1.6f).SetEase(Ease::In).Then(this, &TreeResourceInteractionBehaviour::Land);
}
// Counts five seconds in physics steps, about 250 at 0.02 s a step, and then hides the trunk.
// Meanwhile it looks straight down from the centre of mass for the floor and plays the sound at
// the first hit within 3 metres. Without a body it merely waits.
Routine TreeResourceInteractionBehaviour::Fall()
{
    for (float left = TIME_BEFORE_HIDE; left > 0; left -= FixedDeltaTime)
    {
        co_await FixedStep();
        if (_isFell || !trunk)
            continue;
        Vector3 middle = ResourceVisual()->WorldMatrix().Point(trunk->CenterOfMass());
        _isFell = bool(Raycast({middle, {0, -1, 0}}, SOUND_PLAY_FELL_DISTANCE, core::Game().DefaultFloorLayerMask()));
        if (_isFell)
            PostVisualSound(_treeFellSoundEventID);
    }
    HideTrunk();
}
void TreeResourceInteractionBehaviour::Disabled()
{
    if (isFalling)                                       // the player has left meanwhile
        HideTrunk();
}
// May run twice, at the end of Fall and again from Disabled, because isFalling stays set until the
// reset. Repeating it changes nothing.
void TreeResourceInteractionBehaviour::HideTrunk()
{
    ResourceVisual()->SetActive(false);
    if (_stumpCollider)
        _stumpCollider->SetEnabled(false);
}
void TreeResourceInteractionBehaviour::OnReset()
{
    // Fall must stop first, or it would hide the tree that has just been restored. The body is
    // made kinematic before the base straightens it, so that physics doesn't pull it out of place
    // again.
    StopAllRoutines();
    falling.Stop();
    if (trunk)
        trunk->SetKinematic(true);
    ResourceInteractionBehaviour::OnReset();
    _isFell = isFalling = false;
    if (_stumpCollider)
        _stumpCollider->SetEnabled(true);
}

}
