/*
 * Repeats a full turn without end while enabled, and puts the angle back to 0 afterwards.
 */
#include "game/ui/widgets/SimpleRotation.h"

namespace ui {

COMPONENT(SimpleRotation, rotationTime)

void SimpleRotation::Enabled()
{
    // With 0.005 seconds for each degree, a turn takes 1.8 seconds.
    tween = Animate(Object().Get<Rect>(), &Rect::SetAngle, 0, 360, 360 * rotationTime).SetRepeats(-1);
}
void SimpleRotation::Disabled()
{
    tween.Stop();
    Object().Get<Rect>()->SetAngle(0);
}

}
