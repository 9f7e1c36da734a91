/*
 * Finds out whether the player's figure covers a creature from the camera's view, and picks a free
 * place beside him from which it shows. The work is done in flat axes through the player: ahead
 * points from the camera to him, right to his side.
 */
#include "game/actors/creatures/SeenBeside.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/TargetBase.h"
#include "game/core/settings/Layers.h"

namespace actors {

// Whether others leave it room there, and nothing stands between.
static bool IsFree(const ActorController& creature, Vector3 place)
{
    constexpr float Chest = 0.5f;                        // metres
    const SceneObject& self = creature.Object();
    const Ref<NavigationAgent> agent = self.Get<NavigationAgent>();
    // The way there must be straight and unblocked, and within the agent's radius only the
    // creature's own parts may be on the Body layer.
    return agent && !WalkStraight(self.Position(), place).blocked
        && std::ranges::all_of(OverlapSphere(place + Vector3{0, Chest, 0}, agent->Radius(), LayerMask::Of(core::Layers::Body)), [&](const Ref<Collider>& body) { return body.Object().IsPartOf(self); });
}
std::optional<Vector3> FindSeenBeside(const ActorController& creature)
{
    constexpr float Head = 1.75f, Half = 0.65f, Beside = 0.8f, Ears = 0.35f; // metres: how tall he is; to his side where it is half hidden, and where it is seen
    const Ref<PlayerController> player = PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    const Ref<Collider> body = creature.SelfTargetComponent() ? creature.SelfTargetComponent()->Collider() : nullptr;
    if (!player || !camera || !body)
        return {};
    const Vector3 he = player.Object().Position(), eye = camera.Object().Position(), there = creature.Object().Position() - he;
    const Vector3 ahead = Normalized(Vector3{he.x - eye.x, 0, he.z - eye.z}), right = Cross({0, 1, 0}, ahead);
    const float behind = Dot(there, ahead), aside = Dot(there, right), far = Dot(he - eye, ahead);
    // The line from the eye over his head, followed on to the creature's depth. With his feet at
    // 0, the eye at 5.75, far 8 and behind 2, it gives 5.75 - 4 * 10 / 8 = 0.75, so a creature up
    // to 1.10 high counts as hidden.
    const float hidden = eye.y + (he.y + Head - eye.y) * (far + behind) / far - he.y; // so high
    if (behind <= 0 || std::abs(aside) > Half || body->Bounds().Max().y - he.y > hidden + Ears)
        return {};
    // Keeps the distance: 1 m straight behind gives back 0.6, as 0.8 and 0.6 make 1 again. Nearer
    // than 0.8, back is 0.
    const float away = std::hypot(behind, aside), back = std::sqrt(std::max(away * away - Beside * Beside, 0.f));
    for (const float side : {aside < 0 ? -Beside : Beside, aside < 0 ? Beside : -Beside})
        if (const Vector3 place = he + right * side + ahead * back; IsFree(creature, place))
            return place;
    return {};
}

}
