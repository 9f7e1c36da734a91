#pragma once
#include "game/ui/toasts/NotificationBase.h"

namespace ui {

// A text that floats over an object in the world, and moves with it.
class NotificationIW : public NotificationBase
{
public:
    void LateUpdate() override { Fly(DeltaTime()); }
};

// Also shows an icon for the piece of armour that was hit.
class NotificationIWEquip : public NotificationIW
{
public:
    // An index into `sprites`; without an icon when there is none of that index.
    void SetIcon(int iconId);

    std::vector<Sprite> sprites;
    Color iconColor;
};

}
