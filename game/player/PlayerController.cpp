/*
 * Moves the player's body and tells PlayerManager when there is one. Leaving the pool hands the
 * body to the manager and returning takes it back, while enabling makes it the current one and
 * looks up its agent and animator. Each Update turns the stick into a wished velocity, eases the
 * real one towards it, leads it round narrow obstacles and then moves and turns the body.
 */
#include "game/player/PlayerController.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/picture/Camera.h"
#include "game/actors/body/PlayerMeshCombinerHolder.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace player {

COMPONENT(PlayerController)

// None where the game's services don't run.
static Ref<PlayerManager> Manager() { return core::Dependency::Get<PlayerManager>(); }

void PlayerController::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    if (Ref<PlayerManager> manager = Manager())
        manager->SetController(this);
}
void PlayerController::OnPush()
{
    IPoolable::OnPush();
    if (Ref<PlayerManager> manager = Manager())
        manager->SetController(nullptr);
}
void PlayerController::Enabled()
{
    current = this;
    velocity = {};
    agent = Object().Get<NavigationAgent>();
    animator = Object().GetInChildren<Animator>();
    Ref<PlayerManager> manager = Manager();
    if (!manager)
        return;
    manager->OnPlayerControllerActive(true);
    if (Ref<actors::PlayerMeshCombinerHolder> look = Object().GetInChildren<actors::PlayerMeshCombinerHolder>())
        look->Construct(manager->PlayerMeshCombiner());
}
void PlayerController::Disabled()
{
    // Another body may have been enabled meanwhile and be the current one; it must not be cleared
    // by this one.
    if (current.Get() == this)
        current = nullptr;
    if (Ref<PlayerManager> manager = Manager())
        manager->OnPlayerControllerActive(false);
}

void PlayerController::SetIsCrouching(bool value)
{
    // Kept even without an animator, since Update takes the walking speed from it.
    isCrouching = value;
    if (animator)
        animator->SetBool("IsCrouching", value);
}
void PlayerController::Warp(Vector3 point, Vector3 forward)
{
    velocity = {};
    // When the agent accepts the warp, the place where it put the body is read back, so that the
    // next line doesn't move it off that place.
    if (agent && agent->Warp(point))
        point = Object().Position();
    Object().SetPosition(point);
    // The height is dropped from the direction, so the body stays upright.
    Object().SetRotation(LookRotation({forward.x, 0, forward.z}));
}

void PlayerController::OnWeaponBroken(const ItemAsset& weapon) { ui::NotificationHelper::PushErrorUI("notify.ui.item_destroy", weapon.GetLocalizedName()); }

// Who walks straight at a trunk or a stone passes it on the nearer side; before a wall one stands.
static Vector3 PastWhatIsNarrow(Vector3 place, Vector3 velocity)
{
    Vector3 way = Normalized(velocity), aside = Cross({0, 1, 0}, way);
    // The velocity must not be near zero here, as its direction is needed; Update returns before
    // that.
    if (!WalkStraight(place, place + way * 0.2f).blocked)
        return velocity;
    // Smaller steps come first, on both sides, so the shortest way round wins. Both the step aside
    // and 1.5 metres ahead from there must be free. If 0.4 fails on both sides and 0.8 is free on
    // one, the body goes to that side.
    for (float step : {0.4f, 0.8f, 1.2f, 1.6f})
        for (float side : {step, -step})
            if (Vector3 there = place + aside * side; !WalkStraight(place, there).blocked && !WalkStraight(there, there + way * 1.5f).blocked)
                return aside * (side > 0 ? Length(velocity) : -Length(velocity));
    return velocity;
}

void PlayerController::Update()
{
    const core::Settings& settings = core::Game().Settings();
    Ref<core::InputManager> input = core::Game().InputManager;
    // Stays zero without input, so the body slows down by the same easing as it speeds up.
    Vector3 wish;
    if (input && input->IsGameInputEnable() && input->IsDrugingEnoughToMove())
    {
        Vector2 offset = input->GetAxisOffset();
        Ref<Camera> camera = Camera::Main();
        // Only the camera's turn about the vertical counts, not its tilt. The clamp keeps
        // diagonals from being faster: (1, 1) has a length of 1.41 and is cut to 1.
        wish = ClampLength(Rotation(0, camera ? camera->Object().Angles().y : 0, 0) * Vector3{offset.x, 0, offset.y}, 1);
        wish *= settings.Get<float>("PlayerMaxSpeed") * (isCrouching ? settings.Get<float>("PlayerCrouchingSpeedFactor") : 1);
    }
    // The exponent makes the easing independent of the frame rate: one frame of 1/30 s covers 33%
    // of the gap, and two of 1/60 s at 18% each cover the same.
    velocity = Lerp(velocity, wish, 1 - std::exp(-12 * DeltaTime()));
    // Below this the body stands and keeps its facing, since so small a velocity gives no useful
    // direction.
    if (Length(velocity) < 0.05f)
        return;
    if (agent && agent->IsOnMesh())
        agent->Move(PastWhatIsNarrow(Object().Position(), velocity) * DeltaTime());
    else
        Object().SetPosition(Object().Position() + velocity * DeltaTime());
    // Turns towards the velocity itself, not the sidestep, so the body keeps facing the obstacle
    // while it slides past.
    Object().SetRotation(RotateTowards(Object().Rotation(), LookRotation(velocity), 600 * DeltaTime()));
}

}
