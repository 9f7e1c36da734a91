/*
 * Init subscribes Place to the launch event, Place takes the animals from the enemies' pool and
 * holds them inactive, and OnStageActivated wakes or stops them with the place. The launch must
 * come before the activation, or the animals would stay inactive until the next one.
 */
#include "game/world/enemies/Wildlife.h"
#include "game/actors/ActorController.h"
#include "game/core/CurrentGame.h"
#include "game/world/Grounded.h"
#include "game/world/enemies/EnemyManager.h"

namespace world {

COMPONENT(Wildlife, _animals)

void Wildlife::Init(StageManager& stageManager)
{
    StageManagerComponentBase::Init(stageManager);
    stageManager.OnLaunchCompleteEvent.Add(this, &Wildlife::Place);
}
void Wildlife::Place()
{
    for (const Animal& animal : _animals)
    {
        Vector3 point = Object().WorldMatrix().Point(animal.Point);
        // Only x and z of the animal's point count for where it stands; the height comes from the
        // ground.
        Ref<SceneObject> body = core::Game().Enemys->Pop(core::StringPoolIdentifier(animal.Key), {point.x, GroundAt(point), point.z}, Rotation(0, animal.Turn, 0));
        if (Ref<actors::ActorController> actor = body ? body->Get<actors::ActorController>() : nullptr)
        {
            actor->SetActive(false);
            placed.push_back(actor);
        }
        else
            LogError(Format("there is no animal \"{0}\"", animal.Key));
    }
}
void Wildlife::OnStageActivated(bool isActive)
{
    // An animal may be gone by now, and a dead one must not be switched on again.
    for (const Ref<actors::ActorController>& actor : placed)
        if (actor && !actor->IsDead())
            actor->SetActive(isActive);
}

}
