/*
 * Sets an influence's background from its colour text, fully transparent if that can't be parsed,
 * and finds its picture by iconName.
 */
#include "game/config/balance/Influence.h"
#include "game/config/balance/Search.h"

namespace config {

void InfluenceModel::ColorChanged() { backgroundColor = ParseColor(colorHex).value_or(Color{0, 0, 0, 0}); }
void InfluenceModel::FindIcon(const SpriteAtlas& sprites)
{
    if (id <= 0)
        return;
    if (Sprite sprite = sprites.GetSprite(iconName))
        Icon = sprite;
}

}
