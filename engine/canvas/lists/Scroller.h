#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

// Follows the finger that drags it, and glides on when that lets go.
class Scroller : public Component, public IPress, public IDrag, public IScroll, public IFitsItself
{
public:
    // Stands still at once.
    void Stop() { speed = {}; }
    bool IsGliding() const { return speed.x != 0 || speed.y != 0; }
    bool IsDragged() const { return finger >= 0; }
    // How far its content can move in all, in units: 0 when all of it is in view.
    virtual Vector2 Range() const = 0;

    void Update() override;
    void Disabled() override { finger = -1, Stop(); }
    void OnPointerDown(Pointer&) override { Stop(); }
    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;
    void OnScroll(Pointer& pointer, float lines) override;

protected:
    bool _glides = true;
    // Moves the view over its content, and says how far it went.
    virtual Vector2 Move(Vector2 by) = 0;
    Rect& View() const { return *Part<Rect>(Object()); }
private:
    int finger = -1;                             // the one that drags
    Vector2 last, dragged, speed;                // units of the canvas; since the last frame; a second
};

}
