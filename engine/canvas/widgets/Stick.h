#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

// The stick on the screen with which the player walks. While a finger holds it, it sets two axes of the input. They go back to 0 when that finger is lifted, and also
// when the stick is hidden or the game loses the focus.
class Stick : public Graphic, public IPress, public IDrag
{
public:
    // Its direction: x to the right, y up, with a length of at most 1.
    Vector2 Offset() const { return offset; }
    void Release() { finger = -1, Push({}); }

    void Draw(Painter& to, Area area) override;
    bool IsTouched() const override { return true; }
    void OnPointerDown(Pointer& pointer) override { if (finger < 0) finger = pointer.finger, Follow(pointer); }
    void OnDrag(Pointer& pointer) override { if (pointer.finger == finger) Follow(pointer); }
    void OnPointerUp(Pointer& pointer) override { if (pointer.finger == finger) Release(); }
    void Disabled() override { Graphic::Disabled(), Release(); }
    void FocusChanged(bool) override { Release(); }

private:
    std::string _across = "Horizontal", _up = "Vertical";
    void Follow(const Pointer& pointer);
    void Push(Vector2 value);
    Vector2 offset;
    int finger = -1;                             // the one that holds it; -1: none
};

}
