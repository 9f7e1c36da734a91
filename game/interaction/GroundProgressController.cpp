#include "game/interaction/GroundProgressController.h"
#include "engine/picture/DecalRenderer.h"

namespace interaction {

COMPONENT(GroundProgressController, _projectorBorder, _projectorFill)

void GroundProgressController::SetColor(Color value)
{
    _projectorBorder->SetTint(value);
    value.a *= 0.4f;
    _projectorFill->SetTint(value);
}
float GroundProgressController::Radius() const { return _projectorBorder->Size().x / 2; }
void GroundProgressController::SetRadius(float value) { _projectorBorder->SetSize({value * 2, value * 2}); }
void GroundProgressController::SetProgress(float value)
{
    _progress = std::clamp(value, 0.f, 1.f);
    _projectorFill->SetSize(_projectorBorder->Size() * _progress);
}

}
