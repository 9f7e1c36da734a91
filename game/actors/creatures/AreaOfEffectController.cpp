/*
 * Runs a timed circle on the ground as a routine: it borrows a decal from the pool, fills it frame
 * by frame, calls back and gives the decal back. Beginning again or being disabled stops the
 * routine and releases the decal early.
 */
#include "game/actors/creatures/AreaOfEffectController.h"
#include "game/core/pools/PopFrom.h"
#include "game/interaction/GroundProgressController.h"

namespace actors {

COMPONENT(AreaOfEffectController, _areaOfEffectRadius, _areaOfEffectColor)

void AreaOfEffectController::BeginAOEEffect(float interval, Handler<> onFinishCallback)
{
    KillAOEEffect();
    _coroutine = Start(Fill(interval, onFinishCallback));
}
void AreaOfEffectController::KillAOEEffect()
{
    _coroutine.Stop();
    if (_areaOfEffect)
        _areaOfEffect.Object().Get<core::PoolableObject>()->Release();
    _areaOfEffect = nullptr;
}
// Fills the circle on the ground, then calls back. There may be no decal for it; then it only waits.
Routine AreaOfEffectController::Fill(float interval, Handler<> onFinishCallback)
{
    _areaOfEffect = core::PopFrom<core::DecalsPool, interaction::GroundProgressController>(GROUND_PROGRESS_NAME, Object().Position(), {}, &Object());
    if (_areaOfEffect)
    {
        _areaOfEffect->SetRadius(_areaOfEffectRadius);
        _areaOfEffect->SetColor(_areaOfEffectColor);
    }
    // With an interval of 2 and 0.5 left, the progress is 1 - 0.5 / 2 = 0.75. An interval of 0
    // still runs the loop once, with the circle full.
    for (float left = interval; left >= 0;)
    {
        left -= DeltaTime();
        if (_areaOfEffect)
            _areaOfEffect->SetProgress(interval > 0 ? 1 - left / interval : 1);
        co_await NextFrame();
    }
    onFinishCallback();
    KillAOEEffect();
}

}
