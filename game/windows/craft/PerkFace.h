#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace player { class Perquisite; }

namespace windows {

// "8FCC7B", as texts name colours.
std::string Hexadecimal(Color color);

// What every card of a perk says: its name, what it gives, and its rank, in the colour of its quality.
class PerkFace : public View
{
public:
    Ref<Label> labelTitle, labelRarity, labelDescription, labelCurrent, labelMax;
    Ref<Image> imageIcon;
    Color someColor;                                             // of the last rank's number while that isn't reached

protected:
    void ShowPerk(const player::Perquisite& perquisite);
    static Color ColorOf(const player::Perquisite& perquisite);
};

}
