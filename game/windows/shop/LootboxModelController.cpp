/*
 * Plays the fall and the opening of a box through animator triggers, and builds the stage on which
 * it stands. Drop waits 0.2 seconds before the fall; Open keeps its handler until the animation
 * calls OnOpen. Put replaces the stage, ties its camera to the Photo and returns the controller of
 * the copied model.
 */
#include "game/windows/shop/LootboxModelController.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/widgets/Photo.h"
#include "engine/object/Operations.h"
#include "engine/picture/Camera.h"
#include "game/core/tools/SrvLogger.h"

namespace windows {

using core::SrvLogger;

COMPONENT(LootboxModelController, animator)
OPERATIONS(LootboxModelController, OnDrop, OnOpen)
COMPONENT(BoxStage, _stage)

void LootboxModelController::Drop() { dropping = After(0.2f, this, &LootboxModelController::StartDrop); }
void LootboxModelController::StartDrop()
{
    SrvLogger::PostSoundEventGlobal("UI_Lootbox_Drop");
    animator->SetTrigger("Drop");
}
void LootboxModelController::Open(Handler<> onComplete)
{
    if (dropping.IsRunning())                            // it opens as soon as it has fallen
    {
        // OpenNext relies on this: Drop has just started the delay, so Open parks itself here and
        // runs again from OnDrop.
        OnDropComplete = {this, [this, onComplete] { Open(onComplete); }};
        return;
    }
    OnOpenComplete = onComplete;
    SrvLogger::PostSoundEventGlobal("UI_Lootbox_Open");
    animator->SetTrigger("Open");
}
void LootboxModelController::OpenNext(Handler<> onComplete)
{
    Drop();
    Open(onComplete);
}

Ref<LootboxModelController> BoxStage::Put(const Ref<SceneObject>& model)
{
    Clear();
    place = Copy(_stage);
    Object().Get<Photo>()->SetCamera(place->GetInChildren<Camera>());
    return Copy(model, place->FindPart("Stand"))->Get<LootboxModelController>();
}
void BoxStage::Clear()
{
    if (place)
        Destroy(*place);
    place = nullptr;
}

}
