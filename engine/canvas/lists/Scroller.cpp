/*
 * Drags and wheel steps scroll at once through Move; Update turns the dragged way into a speed
 * and, after the finger has gone, glides with it. While one finger drags, others are ignored.
 */
#include "engine/canvas/lists/Scroller.h"
#include "engine/frame/Clock.h"

namespace engine {

static constexpr float wheelStep = 60, slowest = 12, keptPerSecond = 0.08f;

bool Scroller::Catch()
{
    constexpr float Visible = 100;                                           // units per second; slower lists seem to stand still
    const bool wasVisible = Length(speed) > Visible;
    Stop();
    return wasVisible;
}
void Scroller::OnBeginDrag(Pointer& pointer)
{
    if (finger >= 0) return;
    finger = pointer.finger;
    last = pointer.position;
    dragged = speed = {};
}
void Scroller::OnDrag(Pointer& pointer)
{
    if (pointer.finger != finger) return;
    dragged += Move(last - pointer.position);
    last = pointer.position;
}
void Scroller::OnEndDrag(Pointer& pointer)
{
    if (pointer.finger == finger) finger = -1;
}
void Scroller::OnScroll(Pointer&, float lines)
{
    Stop();
    Move({0, -lines * wheelStep});
}
void Scroller::Update()
{
    float time = UnscaledDeltaTime();
    if (time <= 0) return;
    if (finger >= 0)
    {
        // From rest, 10 units in 0.02 s give 10 * 0.6 / 0.02 = 300 units per second.
        speed = speed * 0.4f + std::exchange(dragged, {}) * (0.6f / time);   // averaged, so that one late frame doesn't decide how far it glides
        return;
    }
    if (!IsGliding()) return;
    Vector2 went = Move(speed * time);
    // Raised to the frame time, so that the glide slows alike at any frame rate: 8 % is left after
    // a second.
    speed *= std::pow(keptPerSecond, time);
    if (Length(speed) < slowest || Length(went) == 0) Stop();
}

}
