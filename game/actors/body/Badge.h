#pragma once
#include "engine/picture/Mesh.h"
#include "game/Game.h"
#include "game/player/items/ItemKinds.h"

namespace actors {

// A model, and how good the thing is that it shows. In content the model's name alone will do for a regular one.
struct Piece
{
    std::shared_ptr<Mesh> mesh;
    player::ItemRarity rarity = player::ItemRarity::Regular;
};
void ReadContent(Reader& reader, Piece& piece);

// All pieces as one mesh on the skeleton of the first, each with the badge of its rarity. Whoever asks for the same ones shares it.
std::shared_ptr<Mesh> Joined(const std::vector<Piece>& pieces);

// Stands on what somebody holds, and shows how good it is. Clothes have theirs from the Outfit.
class Badge : public Component
{
public:
    void SetRarity(player::ItemRarity value);

private:
    void Enabled() override { SetRarity(_rarity); }

    player::ItemRarity _rarity = player::ItemRarity::Regular;
    std::shared_ptr<Mesh> plain;                         // without it
};

}
