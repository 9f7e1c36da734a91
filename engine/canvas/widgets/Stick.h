#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

// The stick on the screen with which the player walks. While a finger holds it, it sets two axes of the input. They go back to 0 when the finger is lifted, and also
// when the stick is hidden or the game loses the focus.
class Stick : public Graphic, public IPress, public IDrag
{
public:
    // Its direction: x to the right, y up, with a length of at most 1.
    Vector2 Offset() const { return offset; }
    bool IsHeld() const { return held; }
    void Release() { held = false, Push({}); }

    void Draw(Painter& to, Area area) override;
    bool IsTouched() const override { return true; }
    void OnPointerDown(Pointer& pointer) override { held = true, Follow(pointer); }
    void OnDrag(Pointer& pointer) override { if (held) Follow(pointer); }
    void OnPointerUp(Pointer&) override { Release(); }
    void Disabled() override { Graphic::Disabled(), Release(); }
    void FocusChanged(bool) override { Release(); }

private:
    std::string _across = "Horizontal", _up = "Vertical";
    void Follow(const Pointer& pointer);
    void Push(Vector2 value);
    Vector2 offset;
    bool held = false;
};

}
