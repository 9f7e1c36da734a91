#include "game/windows/hud/TouchedThings.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/BrickBase.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/interaction/scene/ReplicaController.h"
#include "game/player/items/BuildingAsset.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/RightControlsView.h"

namespace windows {

COMPONENT(TouchedThings)

static bool IsOnTree(const Ray& ray, Vector3 ground)
{
    constexpr float Tall = 4, Wide = 1, Around = 5;      // metres
    return std::ranges::any_of(OverlapSphere(ground, Around), [&](const Ref<Collider>& thing) {
        if (thing.Object().Tag() != "Tree")
            return false;
        const Vector3 foot = thing.Object().Position();
        const float up = std::clamp(ray.At(Dot(foot + Vector3{0, Tall / 2, 0} - ray.origin, ray.direction)).y - foot.y, 0.f, Tall);
        const Vector3 trunk = foot + Vector3{0, up, 0};
        return Distance(trunk, ray.At(Dot(trunk - ray.origin, ray.direction))) < Wide;
    });
}
// Its bush is bare, or its box taken.
static bool IsUsedUp(Vector3 ground)
{
    constexpr float Wide = 0.9f;                         // metres
    return std::ranges::any_of(FindAll<interaction::WorkInteractionControllerBase>(), [&](const auto& thing) { return !thing->IsSelectable() && Distance(thing.Object().Position(), ground) < Wide; });
}
// What to say of something that nothing can be done with; empty for the ground.
static std::string WhatToSay(const Ray& ray)
{
    constexpr float Thumb = 0.25f;                       // metres
    const RayHit hit = Raycast(ray, Far, core::Game().FindTerrainLayerMask());
    if (!hit)
        return {};
    const RayHit beside = SphereCast(ray, Thumb, hit.distance, LayerMask::Of(core::Layers::Solid));
    const SceneObject& thing = (beside ? beside : hit).collider.Object();
    const Ref<interaction::BrickBase> piece = thing.GetInParents<interaction::BrickBase>();
    if (piece && piece->Asset && !piece.Object().GetInChildren<actors::PlayerTargetWork>(true))
        return piece->ConstructionType() == config::ConstructionTypes::ConstructionFloor ? "" : piece->Asset->GetDescriptionKey();
    if (thing.GetInParents<interaction::TrapInteractionController>())
        return "notify.ui.touched.trap";
    if (thing.Tag() != "Tree" && IsUsedUp(hit.point))
        return "notify.ui.touched.used_up";
    if (IsOnTree(ray, hit.point))
        return "notify.ui.touched.old_tree";
    if (thing.Tag() == "Rock")
        return "notify.ui.touched.old_rock";
    return thing.Layer() == core::Layers::Solid ? "notify.ui.touched.scenery" : "";
}
static Ref<interaction::ReplicaController> FindSpeaker(const Ray& ray)
{
    const RayHit hit = Raycast(ray, Far, core::Game().FindTerrainLayerMask());
    return hit ? hit.collider.Object().GetInChildren<interaction::ReplicaController>() : nullptr;
}
static bool IsOnSomebody(Vector2 touch)
{
    return std::ranges::any_of(WhereFoesAre(), [touch](const Area& foe) { return foe.Contains(touch); });
}
// Where signs lie over each other, it is that whose middle is nearest.
static Ref<actors::IWorkTarget> FindBelowSign(Vector2 touch)
{
    Ref<actors::IWorkTarget> below;
    float least = Far;
    for (const Ref<CraftInfoBubble>& sign : FindAll<CraftInfoBubble>())
    {
        const SceneObject* place = sign.Object().Get<ui::InworldTransformFollower>()->Target();
        const float aside = sign->IsSeenAt(touch) ? Distance(touch, sign->Middle()) : Far;
        const Ref<actors::PlayerTargetWork> thing = place && place->Parent() && aside < least ? place->Parent()->GetInChildren<actors::PlayerTargetWork>() : nullptr;
        if (thing && thing->IsSelectable())
            below = thing, least = aside;
    }
    return below;
}
void TouchedThings::OnPointerUp(Pointer& pointer)
{
    constexpr double Short = 0.4;                        // seconds
    auto* game = dynamic_cast<GameWindowController*>(ui::WindowsManager::GetCurrentWindow().Get());
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    if (!game || !player || !camera || pointer.isDragging)
        return;
    auto work = [&] { game->GetView().Get<GameWindowView>()->rightControlsView->Work(pointer); };
    if (const Ref<actors::IWorkTarget> thing = FindBelowSign(pointer.position); thing && player->PointAtThing(thing))
        return work();
    if (UnscaledTime() - pointer.since >= Short)
        return;
    if (IsOnSomebody(pointer.position))
    {
        if (!Object().Get<core::VirtualJoystick>())      // there he steps aside
            ui::NotificationHelper::PushInfoUI("notify.ui.touched.foe");
        return;
    }
    const Ray ray = camera->RayThrough(pointer.screen);
    if (player->PointAt(ray))
        work();
    else if (const Ref<interaction::ReplicaController> speaker = FindSpeaker(ray))
        speaker->Answer();
    else if (const std::string words = WhatToSay(ray); !words.empty())
        ui::NotificationHelper::PushInfoUI(words);
}

}
