/*
 * Links an animation machine's states to the rest of the game. One behaviour tells the
 * ActionController on the animator's object that a clip has ended, while the others share the
 * animator's integer "Random": blows draw it from 0, idling redraws it from 1 upwards whenever a
 * countdown runs out, and leaving the machine sets it back to 0.
 */
#include "game/actors/body/StateBehaviours.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "game/actors/actions/ActionController.h"

namespace actors {

ASSET(ActionEndStateBehaviour, _isRanged)
ASSET(RandomAnimationAttack, _animationCount)
ASSET(RandomAnimationIdle, _animationCount, _randomTimeMin, _randomTimeMax)
ASSET(ResetRandomAnim)

// Not SharedRandom: places are generated from that, and animations that play meanwhile would change them.
static Random& Chance()
{
    static Random chance(1);
    return chance;
}

static void EndAction(Animator& animator)
{
    // An object without a controller, or one whose action no longer waits for its hit, is passed
    // over.
    if (Ref<ActionController> controller = animator.Object().Get<ActionController>(); controller && controller->IsHitWaiting())
        controller->ActionClipEnd();
}
void ActionEndStateBehaviour::StateEntered(Animator& animator)
{
    if (!_isRanged)
        EndAction(animator);
}
void ActionEndStateBehaviour::StateExited(Animator& animator)
{
    if (_isRanged)
        EndAction(animator);
}

void RandomAnimationAttack::Draw(Animator& animator) const { animator.SetInteger("Random", Chance().Range(0, _animationCount)); }

void RandomAnimationIdle::InitRandomTime() { _nextRandomTime = Chance().Range(_randomTimeMin, _randomTimeMax); }
void RandomAnimationIdle::StateUpdated(Animator& animator)
{
    // The countdown is drawn on entering the machine, not the state, so it goes on where it
    // stopped when the state is entered again.
    _nextRandomTime -= DeltaTime();
    if (_nextRandomTime > 0)
        return;
    animator.SetInteger("Random", Chance().Range(1, _animationCount + 1));
    InitRandomTime();
}

void ResetRandomAnim::MachineExited(Animator& animator) { animator.SetInteger("Random", 0); }

}
