/*
 * Shows a recipe as an item with its name and required level, on top of what BaseItem displays.
 */
#include "game/windows/things/BaseBlueprintItem.h"
#include "game/player/items/BlueprintAsset.h"

namespace windows {

COMPONENT(BaseBlueprintItem, btnClick, labelName, labelNeedLevel, canvasGroup, selected, imageNotifyNew)

void BaseBlueprintItem::Set(const player::BlueprintAsset& blueprint)
{
    // The blueprint itself is the ingredient, with a count of 1, so the icon and the rarity
    // background are its own.
    BaseItem::Set(player::Ingredient{&blueprint, 1}, true);
    labelName->Say(blueprint.GetNameKey());
    labelNeedLevel->Say("craft.content.need_lvl", blueprint.GetLevel());
}
void BaseBlueprintItem::Release()
{
    // The mark would otherwise still be on when the widget shows another recipe.
    selected->SetActive(false);
    BaseItem::Release();
}

}
