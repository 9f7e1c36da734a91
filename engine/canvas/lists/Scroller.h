#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

// Base of everything that scrolls: it follows the finger, and glides on when that lets go.
class Scroller : public Component, public IDrag, public IScroll, public IFitsItself
{
public:
    // Stops gliding.
    void Stop() { speed = {}; }
    bool IsGliding() const { return speed.x != 0 || speed.y != 0; }
    // How far the content can be scrolled in all, in units; 0 when all of it is visible.
    virtual Vector2 Range() const = 0;

    void Update() override;
    void Disabled() override { finger = -1, Stop(); }
    bool Catch() override;
    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;
    void OnScroll(Pointer& pointer, float lines) override;

protected:
    // Scrolls by so many units, or as far as possible, and returns how far that was.
    virtual Vector2 Move(Vector2 by) = 0;
    Rect& View() const { return *Part<Rect>(Object()); }
private:
    int finger = -1;                             // the one that drags it; -1: none
    Vector2 last, dragged, speed;                // in units: where the finger was, how far it has scrolled since the last frame, and units per second
};

}
