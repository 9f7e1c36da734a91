#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target, _aside, _above)

void InworldTransformFollower::Follow()
{
    Rect& sign = *Part<Rect>(Object());
    const Area own = sign.Box();
    if (_target)                                         // a sign moves down by its width at most
        sign.SetShift(UIManager::FloatOver(_target->Position(), {-own.width / 2 - _aside.x, _above - own.height, own.width + _aside.x + _aside.y, own.height - _above}, own.width) - Vector2{0, own.height / 2});
}

}
