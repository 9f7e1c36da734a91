/*
 * Resolves the ids in recipes and blueprints, so that a blueprint can take its text key and
 * picture from what it makes.
 */
#include "game/config/balance/Blueprint.h"
#include "game/config/balance/Search.h"

namespace config {

void ReceiptModel::Init(const ElementIndex& elements)
{
    // The test also stores the item, so each entry that remains has one.
    std::erase_if(resources, [&](Receipt& resource) { return !(resource.Item = elements.Seek<BaseItemModel>(resource.id, *this)); });
}

void BaseBlueprintModel::Init(const ElementIndex& elements)
{
    target.Item = elements.Seek(target.id, *this);
    receipt = elements.Seek<ReceiptModel>(receiptId, *this);
    localizationKey = target.Item ? target.Item->localizationKey : "";
}
void BaseBlueprintModel::FindIcon(const SpriteAtlas& sprites)
{
    if (target.id <= 0)
        return;
    auto item = dynamic_cast<const BaseItemModel*>(target.Item);
    // A target that is no item is looked up by its id. Without a sprite, Icon stays as it was.
    if (Sprite sprite = item ? item->PictureIn(sprites) : sprites.GetSprite(target.id))
        Icon = sprite;
}

}
