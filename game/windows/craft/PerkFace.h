#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace player { class Perquisite; }

namespace windows {

// The colour as texts name it, such as "8FCC7B".
std::string Hexadecimal(Color color);

// Base of the cards of perks: shows the name, the description and the rank in the colour of the perk's rarity.
class PerkFace : public View
{
public:
    Ref<Label> labelTitle, labelRarity, labelDescription, labelCurrent, labelMax;
    Ref<Image> imageIcon;
    Color someColor;                                             // for the number of the last rank until the player has reached it

protected:
    void ShowPerk(const player::Perquisite& perquisite);
    static Color ColorOf(const player::Perquisite& perquisite);
};

}
