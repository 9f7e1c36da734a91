#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/UIManager.h"
#include "game/windows/hud/FreeRoom.h"

namespace ui {

COMPONENT(NotificationIW)
COMPONENT(NotificationIWEquip, sprites, iconColor)

Area NotificationIW::StandBeside(const std::vector<Area>& others)
{
    constexpr float Speed = 400, Begun = 0.4f;           // units a second; opacity: until then nobody has read it
    const Vector2 screen = UIManager::ScreenSize(), wanted = Place() + screen / 2.f, half = Vector2{Rect().Box().width, Rect().Box().height} / 2.f;
    if (!Below())
        return Rect().OnCanvas();
    const bool isInPicture = Area{0, 0, screen.x, screen.y}.Contains(*Below() + screen / 2.f);
    const Vector2 way = (isInPicture ? windows::FindRoom(others, wanted, wanted + aside, half).value_or(wanted) : wanted) - wanted - aside;
    const float step = Rect().Opacity() < Begun ? screen.x : Speed * DeltaTime();
    aside = Length(way) <= step ? aside + way : aside + Normalized(way) * step;
    const Vector2 middle = wanted + aside;
    Rect().SetShift(UIManager::FromMiddle(middle));
    return {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
}

void NotificationIWEquip::SetIcon(int iconId)
{
    imageIcon->SetSprite(size_t(iconId) < sprites.size() ? sprites[size_t(iconId)] : Sprite{});
    imageIcon->SetColor(iconColor);
}

}
