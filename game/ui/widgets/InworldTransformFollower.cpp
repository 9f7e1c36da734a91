#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target, _tall, _aside)

void InworldTransformFollower::Follow()
{
    Rect& sign = *Part<Rect>(Object());
    const float width = sign.Box().width;
    if (_target)
        sign.SetShift(UIManager::FloatOver(_target->Position(), {-width / 2 - _aside, -_tall, width + _aside, _tall}, width)); // a sign moves down by its width at most
}

}
