#pragma once
#include "game/Game.h"

namespace interaction { class GroundProgressController; }

namespace actors {

// Warns everybody around a creature of its special attack: a circle on the ground fills until that comes.
class AreaOfEffectController : public Component
{
public:
    // In metres.
    float Radius() const { return _areaOfEffectRadius; }
    void SetRadius(float value) { _areaOfEffectRadius = value; }
    engine::Color Color() const { return _areaOfEffectColor; }
    void SetColor(engine::Color value) { _areaOfEffectColor = value; }

    // Calls back after `interval` seconds, unless another circle begins or this one is removed before.
    void BeginAOEEffect(float interval, Handler<> onFinishCallback = {});
    void KillAOEEffect();

private:
    static constexpr const char* GROUND_PROGRESS_NAME = "GroundTargetProgress";

    void Disabled() override { KillAOEEffect(); }
    Routine Fill(float interval, Handler<> onFinishCallback);

    float _areaOfEffectRadius = 3;
    engine::Color _areaOfEffectColor{1, 0.25f, 0.15f, 1};
    Ref<interaction::GroundProgressController> _areaOfEffect;
    RoutineHandle _coroutine;
};

}
