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
void SafeZoneWatcher::ApplySafeArea()
{
    last = ThisDevice();
    Vector2 shift;
    if (last.width > 0 && last.height > 0)
    {
        // The notch lies at one end of the phone: only the panel at that end gives way.
        Vector2 unit = {UIManager::ScreenSize().x / float(last.width), UIManager::ScreenSize().y / float(last.height)};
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
