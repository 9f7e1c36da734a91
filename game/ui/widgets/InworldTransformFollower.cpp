/*
 * Places the sign over its target and slides the tip sideways towards it.
 */
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target, _aside, _above, _tip)

void InworldTransformFollower::Follow()
{
    constexpr float Corner = 24;                         // canvas units
    if (!_target)
        return;
    Rect& sign = *Part<Rect>(Object());
    const Area own = sign.Box();
    const Vector2 at = UIManager::FloatOver(_target->Position(), {-own.width / 2 - _aside.x, _above - own.height, own.width + _aside.x + _aside.y, own.height - _above}, own.width); // a sign moves down by its width at most
    sign.SetShift(at - Vector2{0, own.height / 2});
    // FloatOver may keep the sign away from its target, so `aside` is the horizontal distance left
    // between them. With a width of 200, reach is 76: a target 90 to the right puts the tip at 76,
    // clear of the corner.
    const float reach = own.width / 2 - Corner, aside = UIManager::FromMiddle(UIManager::WorldToCanvasPoint(_target->Position())).x - at.x;
    if (_tip)
        _tip->SetShift({std::max(-reach, std::min(aside, reach)), 0});
}

}
