/*
 * Holds the colours and sprites that the game shares, and answers which one fits a rarity, a state
 * of the connection or a count. The public fields hold the asset's data, and the getters only read
 * them. A Gradient turns a share into a colour by blending the two keys around it.
 */
#pragma once
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"

namespace core {

enum class ConnectionStatus;
enum class ItemRarity;

// Colours at positions from 0 to 1, with smooth changes between them.
struct Gradient
{
    struct Key { float at = 0; Color color; };
    // At takes the first key that isn't below the share, so unsorted keys would blend the wrong
    // pair.
    std::vector<Key> keys;                               // by rising position
    Color At(float share) const;
};

class ColorPresets : public Asset
{
public:
    Color GetRarityColor(ItemRarity rarity) const;
    Color GetConnectionColor(ConnectionStatus status) const;
    // The rarity's number is the index: the list needs a sprite for each rarity, in the enum's
    // order, and at() throws where one is missing.
    Sprite GetItemRarityBackgroundSprite(ItemRarity rarity) const { return rarityCellBGSprites.at(size_t(rarity)); }
    // The colour of a number that says how many of the needed things there are.
    Color GetTextColorByCount(int count, int receipt) const { return count < receipt ? textNeedColor : count > receipt ? textOverflowColor : textNormalColor; }
    Color GetTextNormalColor() const { return textNormalColor; }
    Color BrickSelectedColor() const { return brickSelectedColor; }
    Color BrickCantPlaceColor() const { return brickCantPlaceColor; }
    const Gradient& DurabilityGradient() const { return durabilityGradient; }
    const Gradient& HealthGradient() const { return healthGradient; }

    Color brickSelectedColor, brickCantPlaceColor, itemCommonColor, itemUncommonColor, itemRareColor, itemUniqueColor;
    Color colorConnectionOnline, colorConnectionOffline, colorConnectionReconnect, textNormalColor, textNeedColor, textOverflowColor;
    Gradient durabilityGradient, healthGradient;
    std::vector<Sprite> rarityCellBGSprites;
};

}
