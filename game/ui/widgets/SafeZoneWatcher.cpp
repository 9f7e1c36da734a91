#include "game/ui/widgets/SafeZoneWatcher.h"
#include "engine/canvas/layout/Rect.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(SafeZoneWatcher, alignment)

void SafeZoneWatcher::Refresh(bool force)
{
    const Device& now = ThisDevice();
    auto facts = [](const Device& d) { return std::tuple(d.unsafe.left, d.unsafe.top, d.unsafe.right, d.unsafe.bottom, d.width, d.height, d.orientation); };
    if (force || facts(now) != facts(last))
        ApplySafeArea();
}
// Both sides keep the distance that one needs for its notch, so that the middle of the window is still the middle of the screen.
void SafeZoneWatcher::KeepAllEdges(Vector2 unit)
{
    Rect& rect = *Part<Rect>(Object());
    if (!pad)
        pad = rect.Where().pad;
    const float side = unit.x * std::max(last.unsafe.left, last.unsafe.right);
    const Sides wanted{std::max(pad->left, side), std::max(pad->top, unit.y * last.unsafe.top), std::max(pad->right, side), std::max(pad->bottom, unit.y * last.unsafe.bottom)};
    const Sides& now = rect.Where().pad;
    if (std::tie(now.left, now.top, now.right, now.bottom) != std::tie(wanted.left, wanted.top, wanted.right, wanted.bottom))
        rect.Change().pad = wanted;
}
void SafeZoneWatcher::ApplySafeArea()
{
    last = ThisDevice();
    Vector2 shift;
    if (last.width > 0 && last.height > 0)
    {
        // The notch is at one end of the phone: only a panel at that end moves.
        Vector2 unit = {UIManager::ScreenSize().x / float(last.width), UIManager::ScreenSize().y / float(last.height)};
        if (alignment == ScreenEdge::All)
        {
            Part<Rect>(Object())->SetShift({});          // an earlier alignment may have moved it
            return KeepAllEdges(unit);
        }
        if (alignment == ScreenEdge::Left && last.orientation == Orientation::LandscapeLeft)
            shift.x = unit.x * last.unsafe.left;
        else if (alignment == ScreenEdge::Right && last.orientation == Orientation::LandscapeRight)
            shift.x = -unit.x * last.unsafe.right;
        else if (alignment == ScreenEdge::Top)
            shift.y = unit.y * last.unsafe.top;
        else if (alignment == ScreenEdge::Bottom)
            shift.y = -unit.y * last.unsafe.bottom;
    }
    Part<Rect>(Object())->SetShift(shift);
}

}
