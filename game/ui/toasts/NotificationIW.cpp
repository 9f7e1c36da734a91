/*
 * Chooses the armour icon of a message that floats over the world.
 */
#include "game/ui/toasts/NotificationIW.h"

namespace ui {

COMPONENT(NotificationIW)
COMPONENT(NotificationIWEquip, sprites, iconColor)

void NotificationIWEquip::SetIcon(int iconId)
{
    // A negative id becomes a huge size_t, so -1 also ends up with the empty sprite.
    imageIcon->SetSprite(size_t(iconId) < sprites.size() ? sprites[size_t(iconId)] : Sprite{});
    imageIcon->SetColor(iconColor);
}

}
