#pragma once
#include "game/actors/body/Badge.h"

namespace actors {

// What somebody wears over his body, made one mesh with it: one call draws all, and everybody who wears the same shares it.
class Outfit : public Component
{
public:
    void Wear(const std::vector<Piece>& pieces);

private:
    void Enabled() override { Wear(_pieces); }

    std::vector<Piece> _pieces;
    std::shared_ptr<Mesh> body;                          // without them
};

}
