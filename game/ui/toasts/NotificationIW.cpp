#include "game/ui/toasts/NotificationIW.h"

namespace ui {

COMPONENT(NotificationIW)
COMPONENT(NotificationIWEquip, sprites, iconColor)

bool NotificationIW::Meets(const std::string& words, const SceneObject& follow, Vector2 end) const
{
    constexpr float Letter = 15, Icon = 36, Line = 40;
    const float room = Letter * float(words.size() + GUID().size()) / 2 + Icon;
    return Object().IsActive() && Followed() == &follow && std::abs(End().x - end.x) < room && std::abs(End().y - end.y) < Line;
}

void NotificationIWEquip::SetIcon(int iconId)
{
    imageIcon->SetSprite(size_t(iconId) < sprites.size() ? sprites[size_t(iconId)] : Sprite{});
    imageIcon->SetColor(iconColor);
}

}
