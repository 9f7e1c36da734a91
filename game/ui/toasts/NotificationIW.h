#pragma once
#include "game/ui/toasts/NotificationBase.h"

namespace ui {

// A text that floats over something in the world, and goes with it when that moves.
class NotificationIW : public NotificationBase
{
public:
    void LateUpdate() override { Fly(DeltaTime()); }
};

// One that also shows which piece of what the player wears was hit.
class NotificationIWEquip : public NotificationIW
{
public:
    // None of its icons: no icon.
    void SetIcon(int iconId);

    std::vector<Sprite> sprites;
    Color iconColor;
};

}
