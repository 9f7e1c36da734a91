/*
 * Draws a warning circle from two ground decals, a border and a fill that grows to the border's
 * size. The fill takes a new radius only at the next SetProgress.
 */
#include "game/interaction/GroundProgressController.h"
#include "engine/picture/DecalRenderer.h"

namespace interaction {

COMPONENT(GroundProgressController, _projectorBorder, _projectorFill)

void GroundProgressController::SetColor(Color value)
{
    _projectorBorder->SetTint(value);
    value.a *= 0.55f;
    _projectorFill->SetTint(value);
}
float GroundProgressController::Radius() const { return _projectorBorder->Size().x / 2 * Line - Breadth; }
// The inverse of Radius(): for 1 m, (1 + 0.35) / 0.9 = 1.5, so the picture is 3 m wide.
void GroundProgressController::SetRadius(float value) { _projectorBorder->SetSize(Vector2{2, 2} * ((value + Breadth) / Line)); }
void GroundProgressController::SetProgress(float value)
{
    _progress = std::clamp(value, 0.f, 1.f);
    _projectorFill->SetSize(_projectorBorder->Size() * _progress);
}

}
