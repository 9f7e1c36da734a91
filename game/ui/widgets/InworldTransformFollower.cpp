#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target, _tall)

void InworldTransformFollower::Follow()
{
    if (!_target)
        return;
    Vector2 at = UIManager::WorldToCanvasPoint(_target->Position());
    if (at.y > 0)                                        // else it goes with what it stands over
        at.y = std::max(at.y, _tall);
    Part<Rect>(Object())->SetShift(UIManager::FromMiddle(at));
}

}
