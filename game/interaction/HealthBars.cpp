/*
 * Draws a thing's health as two sprites, a background and a bar that shortens and changes colour.
 * OnPop listens to the health in the model and draws it once; each later change comes through
 * DamageableElement_OnHealthValueChangedEvent to the virtual UpdateBars, until OnPush stops
 * listening. The model has to be there before OnPop and stay until after OnPush. Two switches work
 * apart from each other: the kinds turn the whole object on and off, while LateUpdate turns only
 * its renderers on and off with the game's window.
 */
#include "game/interaction/HealthBars.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SpriteRenderer.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/ColorPresets.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/UIManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/PlayerStatusView.h"
#include "game/world/Here.h"

namespace interaction {

COMPONENT(HealthBarControllerBase, _barSize, _backgroundBarSprite, _healthBarSprite, _gradientType)
COMPONENT(BunkerHealthBarController)
COMPONENT(TrapHealthBarController, _selectoinController)
COMPONENT(WallConstructionHealthBarController)

static bool IsNight() { return world::IsIn(world::StageType::Night); }
static IDamageableInteractionModelElement* HealthOf(const save::ModelContainer& model) { return model ? model->GetElement<IDamageableInteractionModelElement>() : nullptr; }
// What lies over the world while he plays; none in the pictures of a ride and of a night's end, which show the place alone.
static Ref<windows::GameWindowView> Playing()
{
    const Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    const Ref<windows::GameWindowView> window = interface ? interface->GameWindowView : nullptr;
    return window && window.Object().IsActive() && Part<Rect>(window.Object())->Opacity() > 0 ? window : nullptr;
}

// ---- all
void HealthBarControllerBase::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    auto* element = HealthOf(_model);
    if (!element)
        return Object().SetActive(false);
    element->OnHealthValueChangedEvent.Add(this, &HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent);
    // The event tells only of changes, so the first state is drawn here.
    UpdateBars(element->Health().NormalizedValue());
}
void HealthBarControllerBase::OnPush()
{
    if (auto* element = HealthOf(_model))
        element->OnHealthValueChangedEvent.Remove(this, &HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent);
    IPoolable::OnPush();
}
// It shrinks towards its left end.
void HealthBarControllerBase::UpdateBars(float normalized)
{
    const core::ColorPresets& colors = *core::Game().Presets().ColorPresets;
    _backgroundBarSprite->SetSize(_barSize);
    _healthBarSprite->SetSize({_barSize.x * normalized, _barSize.y});
    // Moves the middle left by half of what is missing. With a width of 1 and a quarter left, the
    // middle goes to -0.375, and the left end stays at -0.5.
    _healthBarSprite.Object().SetLocalPosition({_barSize.x * (normalized - 1) / 2, 0, 0});
    _healthBarSprite->SetTint((_gradientType == HealthBarGradient::Trap ? colors.DurabilityGradient() : colors.HealthGradient()).At(normalized));
}
void HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent(int, int, int, float normalized) { UpdateBars(normalized); }
void HealthBarControllerBase::LateUpdate()
{
    const bool isSeen = bool(Playing());
    // The renderers are touched only when the answer changes, which is why _isSeen has to start
    // out as they do.
    if (std::exchange(_isSeen, isSeen) == isSeen)
        return;
    for (const Ref<SpriteRenderer>& part : Object().GetAllInChildren<SpriteRenderer>())
        part->SetEnabled(isSeen);
}

// ---- the lift
void BunkerHealthBarController::UpdateBars(float normalized)
{
    Object().SetActive(IsNight() || normalized < 1);
    HealthBarControllerBase::UpdateBars(normalized);
}
float BunkerHealthBarController::FindRoom(Vector3 there, Vector3 down) const
{
    constexpr float Gap = 14;                            // units of the canvas, from its middle
    const Ref<windows::GameWindowView> window = Playing();
    if (!window || !window->enemyStatusView || !window->enemyStatusView.Object().IsActive())
        return 0;
    // The two overlap sideways unless their middles are further apart than half of both widths
    // together.
    const Area foe = Part<Rect>(window->enemyStatusView.Object())->OnCanvas();
    const Vector2 at = ui::UIManager::WorldToCanvasPoint(there);
    // How many units of the canvas one metre down covers at this distance from the camera; it
    // turns the result back into metres.
    const float metre = Distance(ui::UIManager::WorldToCanvasPoint(there + down), at);
    const bool isBeside = std::abs(at.x - foe.Middle().x) > (foe.width + _barSize.x * metre) / 2;
    // With the foe's bottom at 100, the bar at 64 and 50 units to the metre, (100 + 14 - 64) / 50
    // = 1 metre down. A bar that is low enough already gets 0. Testing metre first avoids a
    // division by zero.
    return isBeside || at.y < 0 || metre <= 0 ? 0 : std::max(foe.Bottom() + Gap - at.y, 0.f) / metre;
}
void BunkerHealthBarController::LateUpdate()
{
    constexpr float Pace = 8;
    HealthBarControllerBase::LateUpdate();
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !Object().Parent())
        return;
    // Starts from the parent and the stored place, not from the bar's own position: that one
    // already contains the last shift, which would add up frame by frame. Down is the camera's, so
    // the bar sinks straight down in the picture.
    const Vector3 there = Object().Parent()->WorldMatrix().Point(place), down = camera.Object().Up() * -1.f;
    // The exponent makes the glide independent of the frame rate: after 1/8 second about 63% of
    // the way is done, in however many frames.
    lower = Lerp(lower, FindRoom(there, down), 1 - std::exp(-Pace * DeltaTime()));
    Object().SetPosition(there + down * lower);
}

// ---- traps
void TrapHealthBarController::OnPop(core::PoolableObject& po)
{
    HealthBarControllerBase::OnPop(po);
    _selectoinController->OnSelectionChanged.Add(this, &TrapHealthBarController::OnSelectionChanged);
    // Asks for the present selection, since the event brings only later ones. It comes after the
    // base's OnPop, so the selection has the last word on whether the object is active.
    OnSelectionChanged(_selectoinController->IsSelected());
}
void TrapHealthBarController::OnPush()
{
    _selectoinController->OnSelectionChanged.Remove(this, &TrapHealthBarController::OnSelectionChanged);
    HealthBarControllerBase::OnPush();
}

// ---- walls
void WallConstructionHealthBarController::OnPop(core::PoolableObject& po)
{
    HealthBarControllerBase::OnPop(po);
    // Even a damaged wall starts hidden; the next change of its health shows it.
    Object().SetActive(false);
}
void WallConstructionHealthBarController::DamageableElement_OnHealthValueChangedEvent(int previous, int current, int max, float normalized)
{
    HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent(previous, current, max, normalized);
    // Health set to the same value redraws the bar, but doesn't bring it up.
    if (previous == current)
        return;
    Object().SetActive(normalized < 1);
    if (normalized >= 1 || (IsNight() && normalized > 0))            // then one wants to see how long a wall holds
        return;
    // Moves the end on even while Hide is waiting, as that reads _hideTime anew. Changes at 10 and
    // 11 seconds hide the bar at 12.5, with one routine for both.
    _hideTime = Time() + VisibleTime;
    if (!hiding.IsRunning())
        hiding = Start(Hide());
}
Routine WallConstructionHealthBarController::Hide()
{
    co_await Until([this] { return Time() >= _hideTime; });
    Object().SetActive(false);
}

}
