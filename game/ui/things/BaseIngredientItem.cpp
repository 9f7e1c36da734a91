/*
 * Shows how many pieces of an ingredient are needed and how many are owned, and marks whether that
 * is enough. Set stores the ingredient and a multiplier and then calls Refresh, which counts the
 * inventory anew, so Refresh alone is enough after the inventory has changed.
 */
#include "game/ui/things/BaseIngredientItem.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/world/HomeStageManager.h"

namespace ui {

using player::InventoryItem;

COMPONENT(BaseIngredientItem, labelAllCount, containsResources, colorNormal, colorNeeded)

void BaseIngredientItem::Set(const std::optional<player::Ingredient>& ingredient, int count)
{
    BaseItem::Set(ingredient, false);
    _ingredientCount = count;
    Refresh();
}

int BaseIngredientItem::Owned(int id)
{
    const player::Inventory& things = The<player::PlayerManager>().Inventory();
    auto is = [id](const InventoryItem& item) { return item.ItemAsset().GetId() == id; };
    constexpr player::ContainerType own[] = {player::ContainerType::PlayerProperty};
    int count = 0;
    // In a stage that has a HomeStageManagerBase all storages count; elsewhere only what is in
    // PlayerProperty does.
    for (const player::ItemPtr& item : core::Game().GetStage<world::HomeStageManagerBase>() ? things.FindItemsInAllStorages(is) : things.FindItems(is, own))
        count += item->Amount();
    return count;
}

void BaseIngredientItem::Refresh()
{
    if (!Ingredient)
        return;
    // With a Count of 3 and a multiplier of 4, 12 are needed. Owning 12 keeps colorNormal and
    // turns containsResources on; owning 11 gives colorNeeded and turns it off.
    int needed = Ingredient->Count * _ingredientCount, owned = Owned(GetItemID());
    labelAllCount->SetText(ToText(needed));
    SetCount(ToText(owned));
    labelCount->SetColor(needed > owned ? colorNeeded : colorNormal);
    containsResources->SetActive(owned >= needed);
}
void BaseIngredientItem::Hide()
{
    Release();
    Object().SetActive(false);
}
void BaseIngredientItem::Release()
{
    labelAllCount->SetText("");
    labelCount->SetColor(colorNormal);
    labelAllCount->SetColor(colorNormal);
    BaseItem::Release();
}

}
