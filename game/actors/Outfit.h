#pragma once
#include "engine/picture/Mesh.h"
#include "game/Game.h"

namespace actors {

// What somebody wears over his body, made one mesh with it: one call draws all, and everybody who wears the same shares it.
class Outfit : public Component
{
public:
    void Wear(const std::vector<std::shared_ptr<Mesh>>& pieces);

private:
    void Enabled() override { Wear(_pieces); }

    std::vector<std::shared_ptr<Mesh>> _pieces;
    std::shared_ptr<Mesh> body;                          // without them
};

}
