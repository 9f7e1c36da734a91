#include "game/places/scene/BloodSplashController.h"
#include "engine/base/Random.h"
#include "engine/picture/Camera.h"
#include "engine/picture/DecalRenderer.h"
#include "game/core/pools/Decal.h"

namespace places {

COMPONENT(BloodSplashController, _projection)

void BloodSplashController::Enabled()
{
    static Random chance;
    float start = chance.Range(0.05f, 0.25f);
    SetSize(start);                                      // at once: else its first frame would show the size of the template
    spreading = Animate(this, &BloodSplashController::SetSize, start, start + 0.25f, 7.5f).SetEase(Ease::Out);
}
void BloodSplashController::Disabled()
{
    spreading.Stop();
    SetSize(1);
}
// Skips tiny changes: each change cuts the decal out of the ground anew.
void BloodSplashController::SetSize(float value)
{
    constexpr float step = 0.01f;
    if (std::abs(value - shown) < step)
        return;
    shown = value;
    _projection.Object().SetLocalScale({value, value, value});
}
// Whether the main camera can see a splash there.
static bool IsSeen(Vector3 place)
{
    Ref<Camera> camera = Camera::Main();
    if (!camera) return false;
    Vector3 seen = camera->ViewportFrom(place);
    constexpr float margin = 0.1f;                       // a share of the picture, since the edge of a splash can be seen when its middle can't
    return seen.x >= -margin && seen.x <= 1 + margin && seen.y >= -margin && seen.y <= 1 + margin;
}
void BloodSplashController::Update()
{
    if (IsSeen(Object().Position())) return;
    if (Ref<core::Decal> decal = Object().Get<core::Decal>())
        decal->Release();
}

}
