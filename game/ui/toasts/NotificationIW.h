#pragma once
#include "game/ui/toasts/NotificationBase.h"

namespace ui {

// A text that floats over something in the world, and goes with it when that moves.
class NotificationIW : public NotificationBase
{
public:
    void LateUpdate() override { Fly(DeltaTime()); }
    // Whether such words over the same thing would come to lie over it.
    bool Meets(const std::string& words, const SceneObject& follow, Vector2 end) const;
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
