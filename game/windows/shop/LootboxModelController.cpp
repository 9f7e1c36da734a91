#include "game/windows/shop/LootboxModelController.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Photo.h"
#include "engine/object/Operations.h"
#include "engine/picture/Camera.h"
#include "game/core/tools/SrvLogger.h"

namespace windows {

using core::SrvLogger;

COMPONENT(LootboxModelController, animator)
OPERATIONS(LootboxModelController, OnDrop, OnOpen)
COMPONENT(BoxStage, _stage)

void LootboxModelController::Drop() { After(0.2f, this, &LootboxModelController::StartDrop); }
void LootboxModelController::StartDrop()
{
    SrvLogger::PostSoundEventGlobal("UI_Lootbox_Drop");
    animator->SetTrigger("Drop");
}
void LootboxModelController::Open(Handler<> onComplete)
{
    OnOpenComplete = onComplete;
    SrvLogger::PostSoundEventGlobal("UI_Lootbox_Open");
    animator->SetTrigger("Open");
}
void LootboxModelController::OpenNext(Handler<> onComplete)
{
    OnDropComplete = {this, [this, onComplete] { Open(onComplete); }};
    Drop();
}

Ref<LootboxModelController> BoxStage::Put(const Ref<SceneObject>& model)
{
    Clear();
    place = Copy(_stage);
    return Copy(model, place->FindPart("Stand"))->Get<LootboxModelController>();
}
void BoxStage::Clear()
{
    if (place)
        Destroy(*place);
    place = nullptr;
    shown = {};
}
// As sharp as its place on the screen.
void BoxStage::LateUpdate()
{
    Area area = Part<Rect>(Object())->OnCanvas();
    Vector2 size = Vector2{std::round(area.width), std::round(area.height)} * Canvas::PixelsPerUnit();
    if (!place || size == shown || size.x < 1 || size.y < 1)
        return;
    shown = size;
    Ref<Camera> camera = place->GetInChildren<Camera>();
    camera->SetTarget(std::make_shared<Texture>(int(size.x), int(size.y)));
    Object().Get<Photo>()->SetPicture(camera->Target());
}

}
