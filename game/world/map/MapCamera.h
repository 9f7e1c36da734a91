#pragma once
#include "game/Game.h"
#include <set>

namespace engine { struct Touch; class Sun; class Surroundings; }

namespace world {

// Looks down on a land that a thumb drags. Two fingers or the wheel bring it nearer, and so does a single thumb that taps, presses again and slides.
// While nobody touches it, it stands still, and no picture is drawn.
class MapCamera : public Component
{
public:
    void LookAt(Vector3 place);

private:
    void Enabled() override { Look(); }
    void Update() override;
    void Look();
    // What lies under a pixel, at the height of the plains.
    Vector2 Ground(Vector2 pixel) const;
    void NoteTaps(const Touch& touch);

    Vector2 _middle, _extents{40, 40};                   // what it looks at stays within these
    float _distance = 34;                                // metres to what it looks at
    Vector2 _distances{20, 105}, _down{38, 58};           // from the nearest to the farthest, and degrees down at both

    Ref<Sun> _sun;
    Ref<Surroundings> _air;                              // shadow and fog reach as far as one sees
    Vector2 _fog{0.5f, 1.9f};                            // where it begins and ends, in distances to the middle
    Ref<SceneObject> _focus;                             // moves along with what is looked at

    Vector2 speed;                                       // of the land, after it was let go
    double lastTap = -1;
    bool slides = false;                                 // one thumb changes the distance
};

}
