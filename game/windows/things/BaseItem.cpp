/*
 * Draws an item's icon, number and rarity background, and clears them again for the next use. Set
 * accepts an empty ingredient, which leaves the images invisible, and Release also closes the card
 * that a long press may have opened.
 */
#include "game/windows/things/BaseItem.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/items/ItemAsset.h"

namespace windows {

using player::ItemAsset;

COMPONENT(BaseItem, imageRarity, imageIcon, labelCount, panelCount, forceShowCount)

// Makes the image invisible when there is no sprite.
static void Show(const Ref<Image>& image, Sprite sprite, Color color)
{
    if (!image)
        return;
    image->SetColor(sprite ? color : Color{0, 0, 0, 0});
    image->SetSprite(sprite);
}

void BaseItem::Set(const std::optional<player::Ingredient>& ingredient, bool showRarity)
{
    Ingredient = ingredient;
    const ItemAsset* item = ingredient ? ingredient->Item : nullptr;
    Show(imageIcon, item ? item->GetSprite() : Sprite{}, {1, 1, 1, 1});
    // One piece of an item without stacks gets no number, but two pieces do. With forceShowCount
    // even an empty cell shows one, which is 0.
    bool counts = forceShowCount || (item && !ItemAsset::IsEmpty(*item) && (item->IsStackable() || ingredient->Count > 1));
    SetCount(counts ? ToText(ingredient ? ingredient->Count : 0) : "");
    Show(imageRarity, item && showRarity ? core::Game().Presets().ColorPresets->GetItemRarityBackgroundSprite(item->GetRarity()) : Sprite{}, {1, 1, 1, 0.7f});
    Object().SetActive(true);
}
void BaseItem::SetCount(const std::string& text)
{
    labelCount->SetText(text);
    // An empty text also hides the panel, so that no bare background remains.
    if (panelCount)
        panelCount->SetActive(!text.empty());
}
void BaseItem::Release()
{
    Ingredient.reset();
    Show(imageIcon, {}, {});
    SetCount("");
    Show(imageRarity, {}, {});
    DisablePopup();
}

}
