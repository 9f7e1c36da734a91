#pragma once
#include "game/ui/toasts/NotificationBase.h"

namespace ui {

// A text that floats over something in the world, and goes with it when that moves.
class NotificationIW : public NotificationBase
{
public:
    void LateUpdate() override { Fly(DeltaTime()); }
    // Goes aside as far as it would lie over one of those before it has risen, and gives what it needs of the canvas until then.
    Area StandBeside(const std::vector<Area>& others);
    // Over nothing: it has a place of its own, and the others go aside for it, unless somebody's words lay there before.
    bool IsFixed() const { return !Below(); }
    void Release() override;

private:
    Vector2 aside;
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
