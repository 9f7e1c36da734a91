// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/widgets/Slider.h"
#include "game/Game.h"

namespace ui {

// Shows a mark on each side of a slider while it can still be moved to that side.
class SimpleSlider : public Component
{
public:
    void Enabled() override;
    void Disabled() override { slider->OnChange.Remove(this, &SimpleSlider::OnValueUpdate); }
    void Started() override { OnValueUpdate(slider->Value()); }

    Ref<Slider> slider;
    Ref<SceneObject> leftCursor, rightCursor;

private:
    void OnValueUpdate(float value);
};

}
