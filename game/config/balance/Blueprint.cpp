#include "game/config/balance/Blueprint.h"
#include "game/config/balance/Search.h"

namespace config {

void ReceiptModel::Init(const ElementIndex& elements)
{
    for (Receipt& resource : resources)
        resource.Item = elements.Find<BaseItemModel>(resource.id);
}

void BaseBlueprintModel::Init(const ElementIndex& elements)
{
    target.Item = elements.Find(target.id);
    receipt = elements.Find<ReceiptModel>(receiptId);
    localizationKey = target.Item ? target.Item->localizationKey : "";
}
void BaseBlueprintModel::FindIcon(const SpriteAtlas& sprites)
{
    if (target.id <= 0)
        return;
    auto item = dynamic_cast<const BaseItemModel*>(target.Item);
    if (Sprite sprite = item ? item->PictureIn(sprites) : sprites.GetSprite(target.id))
        Icon = sprite;
}

}
