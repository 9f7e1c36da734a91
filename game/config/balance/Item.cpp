#include "game/config/balance/Item.h"
#include "game/config/balance/Search.h"

namespace config {

void BaseItemModel::FindIcon(const SpriteAtlas& sprites) { Icon = PictureIn(sprites); }
Sprite BaseItemModel::PictureIn(const SpriteAtlas& sprites) const
{
    if (Sprite own = sprites.GetSprite(id))
        return own;
    // The id of the item's regular version. For 1 to 4, the numbers of the qualities, the picture has the quality's name in place of the id.
    int regular = id - int(quality) + 1;
    std::string_view named = NameOf(ItemQualityTypes(regular));
    return named.empty() ? sprites.GetSprite(regular) : sprites.GetSprite(named);
}

void WeaponModel::Init(const ElementIndex& elements) { Ammo = elements.Find<AmmoModel>(targetAmmo); }

void ToolModel::Init(const ElementIndex& elements)
{
    Attack = elements.Find<WeaponModel>(id);
    Targets = elements.FindAll<ResourceModel>(targetResources);
}

void TransmuteModel::Init(const ElementIndex& elements)
{
    Target = elements.Seek<BaseItemModel>(targetItem, *this);
    Use = useItem ? elements.Seek<BaseItemModel>(useItem, *this) : nullptr;
}

}
