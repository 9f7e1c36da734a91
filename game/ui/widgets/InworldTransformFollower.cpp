#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target)

void InworldTransformFollower::Follow()
{
    if (_target)
        Part<Rect>(Object())->SetShift(UIManager::FromMiddle(UIManager::WorldToCanvasPoint(_target->Position())));
}

}
