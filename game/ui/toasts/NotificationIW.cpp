#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/UIManager.h"
#include "game/windows/hud/FreeRoom.h"

namespace ui {

COMPONENT(NotificationIW)
COMPONENT(NotificationIWEquip, sprites, iconColor)

Area NotificationIW::StandBeside(const std::vector<Area>& others)
{
    constexpr float Speed = 900, Begun = 0.4f;           // units a second; opacity: until then nobody has read it
    constexpr Vector2 Gap{3, 3};                         // units to the others
    const Vector2 screen = UIManager::ScreenSize(), wanted = Place() + screen / 2.f, way{0, StillRises() / 2};
    const Vector2 half = Vector2{Rect().Box().width, Rect().Box().height} / 2.f + way + Gap;
    if (IsFixed())
    {
        const Area words = labelText->Words();
        const Vector2 size{words.width, words.height + StillRises()}, middle = Vector2{words.x, words.y - StillRises()} + size / 2.f;
        if (Rect().Opacity() < Begun)
            aside = windows::FindRoom(others, middle, middle, size / 2.f).value_or(middle) - middle;
        Rect().SetShift(Place() + aside);
        return {middle.x + aside.x - size.x / 2, middle.y + aside.y - size.y / 2, size.x, size.y};
    }
    const bool isInPicture = Area{0, 0, screen.x, screen.y}.Contains(*Below() + screen / 2.f);
    const Vector2 whole = wanted - way, now = whole + aside;
    const Vector2 to = (isInPicture ? windows::FindRoom(others, now, now, half).value_or(whole) : whole) - now; // back only when it must, else it would swing
    const float step = Rect().Opacity() < Begun ? screen.x : Speed * DeltaTime();
    aside = Length(to) <= step ? aside + to : aside + Normalized(to) * step;
    Rect().SetShift(UIManager::FromMiddle(wanted + aside));
    const Vector2 middle = whole + aside;
    return {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
}

void NotificationIW::Release()
{
    aside = {};
    NotificationBase::Release();
}

void NotificationIWEquip::SetIcon(int iconId)
{
    imageIcon->SetSprite(size_t(iconId) < sprites.size() ? sprites[size_t(iconId)] : Sprite{});
    imageIcon->SetColor(iconColor);
    imageIcon.Object().SetActive(bool(imageIcon->Shown()));
}

}
