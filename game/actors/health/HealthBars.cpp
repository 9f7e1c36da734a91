/*
 * Draws health bars and decides when they are seen. The base class listens to the health event of
 * its model from OnPop to OnPush and redraws through the virtual UpdateBars. Derived bars run the
 * base step and set visibility by their own rule: night or damage, selection, or a recent change.
 */
#include "game/actors/health/HealthBars.h"
#include "engine/picture/SpriteRenderer.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/world/Here.h"

namespace actors {

using interaction::IDamageableInteractionModelElement;

COMPONENT(HealthBarControllerBase, _barSize, _backgroundBarSprite, _healthBarSprite, _gradientType)
COMPONENT(BunkerHealthBarController)
COMPONENT(TrapHealthBarController, _selectoinController)
COMPONENT(WallConstructionHealthBarController)

static bool IsNight() { return world::IsIn(world::StageType::Night); }
static IDamageableInteractionModelElement* HealthOf(const interaction::ModelContainer& model) { return model ? model->GetElement<IDamageableInteractionModelElement>() : nullptr; }

// ---- all bars
void HealthBarControllerBase::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    auto* element = HealthOf(_model);
    // With no health to show, the bar is hidden and no event is subscribed to.
    if (!element)
        return Object().SetActive(false);
    element->OnHealthValueChangedEvent.Add(this, &HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent);
    // The event tells of later changes only, so the first drawing is done here.
    UpdateBars(element->Health().NormalizedValue());
}
void HealthBarControllerBase::OnPush()
{
    // The model must still be the one from OnPop. If RemoveModel came first, the element wouldn't
    // be found and the handler would stay subscribed.
    if (auto* element = HealthOf(_model))
        element->OnHealthValueChangedEvent.Remove(this, &HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent);
    IPoolable::OnPush();
}
// The bar shrinks towards its left end.
void HealthBarControllerBase::UpdateBars(float normalized)
{
    const core::ColorPresets& colors = *core::Game().Presets().ColorPresets;
    _backgroundBarSprite->SetSize(_barSize);
    _healthBarSprite->SetSize({_barSize.x * normalized, _barSize.y});
    // The sprite is placed by its centre, so it moves left by half of what it loses. With width 1
    // and health 0.4 the bar is 0.4 wide and its centre is at -0.3; its left end stays at -0.5.
    _healthBarSprite.Object().SetLocalPosition({_barSize.x * (normalized - 1) / 2, 0, 0});
    _healthBarSprite->SetTint((_gradientType == HealthBarGradient::Trap ? colors.DurabilityGradient() : colors.HealthGradient()).At(normalized));
}
void HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent(int, int, int, float normalized) { UpdateBars(normalized); }

// ---- the lift
void BunkerHealthBarController::UpdateBars(float normalized)
{
    // Night is asked for only when the bar is drawn, that is at OnPop and at each health event.
    Object().SetActive(IsNight() || normalized < 1);
    HealthBarControllerBase::UpdateBars(normalized);
}

// ---- traps
void TrapHealthBarController::OnPop(core::PoolableObject& po)
{
    HealthBarControllerBase::OnPop(po);
    _selectoinController->OnSelectionChanged.Add(this, &TrapHealthBarController::OnSelectionChanged);
    // Comes after the base class and applies the present selection at once, since the event
    // reports changes only.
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
    // The base class has drawn the bar, but it stays hidden until the health changes.
    Object().SetActive(false);
}
void WallConstructionHealthBarController::DamageableElement_OnHealthValueChangedEvent(int previous, int current, int max, float normalized)
{
    HealthBarControllerBase::DamageableElement_OnHealthValueChangedEvent(previous, current, max, normalized);
    // An event without a real change redraws the bar but neither shows it nor prolongs its time.
    if (previous == current)
        return;
    Object().SetActive(normalized > 0 && normalized < 1);
    // Each change starts the time anew: one at 20 s hides the bar at 21.5 s. At night the time is
    // infinite, so Update doesn't hide it and only full or no health does, through the line above.
    _hideTime = IsNight() ? INFINITY : Time() + VisibleTime;
}
void WallConstructionHealthBarController::Update()
{
    if (Time() >= _hideTime)
        Object().SetActive(false);
}

}
