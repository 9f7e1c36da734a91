/*
 * Fills the part that perk cards share: one colour, taken from the perk's rarity, tints the icon
 * and the labels for rarity and rank, and goes as text into the description.
 */
#include "game/windows/craft/PerkFace.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/settings/StringPresets.h"
#include "game/player/perks/Perquisite.h"

namespace windows {

COMPONENT(PerkFace, labelTitle, labelRarity, labelDescription, labelCurrent, labelMax, imageIcon, someColor)

std::string Hexadecimal(Color color)
{
    std::string text;
    // Two digits for each channel, without alpha: 0.5 * 255 = 127.5 is rounded to 128 and written
    // as "80".
    for (float part : {color.r, color.g, color.b})
        text += Format("{0:X2}", int(std::lround(part * 255)));
    return text;
}

Color PerkFace::ColorOf(const player::Perquisite& perquisite) { return core::Game().Presets().ColorPresets->GetRarityColor(perquisite.GetRarity()); }
void PerkFace::ShowPerk(const player::Perquisite& perquisite)
{
    Color color = ColorOf(perquisite);
    labelTitle->Say(perquisite.GetModel().getNameKey());
    labelDescription->Say(perquisite.GetModel().getDescriptionKey(), Hexadecimal(color));
    imageIcon->SetSprite(perquisite.GetModel().Icon);
    imageIcon->SetColor(color);
    labelRarity->SetColor(color);
    labelRarity->Say(core::Game().Presets().StringPresets->GetRarity(perquisite.GetRarity()));
    labelCurrent->SetColor(color);
    labelCurrent->SetText(ToText(perquisite.GetTier()));
    // At rank 2 of 3 the "/3" keeps someColor; at 3 of 3 it takes the rarity's colour.
    labelMax->SetColor(perquisite.GetTier() == perquisite.GetMaxRankTier() ? color : someColor);
    labelMax->SetText(Format("/{0}", perquisite.GetMaxRankTier()));
}

}
