/*
 * Works out both marks anew from each value that the slider reports, and once at the start.
 */
#include "game/ui/widgets/SimpleSlider.h"

namespace ui {

COMPONENT(SimpleSlider, slider, leftCursor, rightCursor)

void SimpleSlider::Enabled() { slider->OnChange.Add(this, &SimpleSlider::OnValueUpdate); }
void SimpleSlider::OnValueUpdate(float value)
{
    constexpr float near = 0.1f;
    // A value closer than 0.1 to an end counts as being there: between 0 and 1, 0.95 hides the
    // right mark.
    leftCursor->SetActive(value - slider->Least() >= near);
    rightCursor->SetActive(slider->Most() - value >= near);
}

}
