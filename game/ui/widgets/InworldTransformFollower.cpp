#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target, _tall, _aside)

void InworldTransformFollower::Follow()
{
    Rect& sign = *Part<Rect>(Object());
    if (_target)
        sign.SetShift(UIManager::FloatOver(_target->Position(), {-sign.Box().width / 2 - _aside, -_tall, sign.Box().width + _aside, _tall}));
}

}
