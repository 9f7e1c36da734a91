#include "game/ui/windowing/ComesUnasked.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"

namespace ui {

COMPONENT(ComesUnasked, _unseen)

void ComesUnasked::Enabled()
{
    since = UnscaledTime();
    Update();
}
void ComesUnasked::Update()
{
    constexpr float FadeTime = 0.15f;
    const float seen = float(UnscaledTime() - since) - _unseen;
    Rect& rect = *Part<Rect>(Object());
    rect.SetOpacity(Clamp01(seen / FadeTime));
    rect.SetLocked(seen < 0);
}

}
