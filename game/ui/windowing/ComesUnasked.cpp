#include "game/ui/windowing/ComesUnasked.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"

namespace ui {

COMPONENT(ComesUnasked, _unseen)

void ComesUnasked::Enabled()
{
    shown = UnscaledTime();
    Part<Rect>(Object())->SetLocked(true);
}
void ComesUnasked::Update()
{
    if (UnscaledTime() - shown >= _unseen)
        Part<Rect>(Object())->SetLocked(false);
}

}
