#pragma once
#include "game/Game.h"

namespace engine { class Mesh; }

namespace world {

// A circle in which Scatter puts nothing.
struct Glade
{
    Vector2 At;
    float Radius = 1;
};

// Makes many copies of one thing round its object, each with one of the models: a wood, a hedge, a field of stones.
// The same seed always gives the same.
class Scatter : public Component
{
private:
    void Enabled() override;
    bool IsFree(Vector2 place) const;

    Ref<SceneObject> _thing;
    std::vector<std::shared_ptr<Mesh>> _meshes;
    int _seed = 1, _count = 10;
    float _apart = 2;                                    // at least
    Vector2 _from, _to{10, 10};                          // between these two ellipses: half their width and depth
    Vector2 _size{1, 1.2f};                              // from the smallest to the largest
    std::vector<Glade> _free;
    std::vector<Vector2> taken;
};

}
