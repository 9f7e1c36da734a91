/*
 * Declares an area that takes press, hover and click events for a button elsewhere and offers one
 * callback for each event.
 */
#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Button.h"
#include "game/Game.h"

namespace ui {

// A larger area for touching a button: passes all touches on to it.
class ButtonClickArea : public Component, public IPress, public IHover, public IClick
{
public:
    Handler<> OnPointerDownCallback, OnPointerUpCallback, OnPointerEnterCallback, OnPointerExitCallback, OnPointerClickCallback;
    // The method hides the class name in here, so the type needs its engine:: prefix.
    engine::Button& Button() const { return *_button; }

    void OnPointerDown(Pointer& pointer) override;
    void OnPointerUp(Pointer& pointer) override;
    void OnPointerEnter(Pointer& pointer) override;
    void OnPointerExit(Pointer& pointer) override;
    void OnPointerClick(Pointer& pointer) override;

    // Must be set before Button() or a touch uses it.
    Ref<engine::Button> _button;
};

}
