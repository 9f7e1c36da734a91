/*
 * Keeps a button locked until the time in `comes`, which Update can only move later, and then
 * fades it in. Disabled makes it opaque and unlocked again, so nothing of the wait stays behind.
 */
#include "game/ui/windowing/ComesUnasked.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "engine/window/Answers.h"

namespace ui {

COMPONENT(ComesUnasked, _unseen, _pale)

void ComesUnasked::Enabled()
{
    opened = UnscaledTime();
    comes = opened + _unseen;
    // Applied at once, so that the button isn't open to touches before the next Update.
    Update();
}
void ComesUnasked::Disabled()
{
    Rect& rect = *Part<Rect>(Object());
    rect.SetOpacity(1);
    rect.SetLocked(false);
}
void ComesUnasked::Update()
{
    constexpr double Pause = 0.8, Longest = 3;                   // seconds: after a touch, and in all
    constexpr float FadeTime = 0.15f;
    const double now = UnscaledTime();
    Rect& rect = *Part<Rect>(Object());
    // Opened at 10, it would come at 10.4; a finger down at 10.3 makes that 11.1. Touches alone
    // can't move it beyond 13.
    if (now < comes && IsAnyFingerDown())
        comes = std::max(comes, std::min(now + Pause, opened + Longest));
    if (now < comes && rect.Above() && rect.Above()->IsLocked())
        comes = std::max(comes, now + _unseen);                  // its panel is still coming
    rect.SetOpacity(std::max(_pale, Clamp01(float(now - comes) / FadeTime)));
    rect.SetLocked(now < comes);
}

}
