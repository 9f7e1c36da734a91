#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

// The on-screen stick. It holds two axes of the input while a finger pushes it, and lets go with the finger, whatever happens to that.
class Stick : public Graphic, public IPress, public IDrag
{
public:
    // To the right and up, at most 1 long.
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
