#pragma once
#include "game/Game.h"

namespace world {

// A rectangle under its object in which no grass grows when something asks for it. Each request to hide needs one to show.
class HideGrassArea : public Component
{
public:
    void SetGrassVisible(bool isVisible) const;

private:
    Vector2 _center, _size{1, 1};                        // along the object's x and z
};

// Hides the grass in these areas each time it is switched on.
class HideGrassOnEnable : public Component
{
    void Enabled() override;
    std::vector<Ref<HideGrassArea>> hideGrassAreas;
};

// Has no effect, since the place names no squares for a box. Stands ready: nothing in the game uses it yet.
class GrassHideBounds : public Component
{
    void Enabled() override;
    void Disabled() override;
    Box _bounds;
};

}
