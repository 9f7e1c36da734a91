/*
 * Compares the number of items a recipe needs with the number the player has. Set stores the
 * ingredient and the multiplier, and Refresh derives both numbers, the colour and the mark from
 * them, so it can be repeated alone when the stock changes.
 */
#include "game/windows/things/BaseIngredientItem.h"
#include "game/player/inventory/AtHand.h"

namespace windows {

COMPONENT(BaseIngredientItem, labelAllCount, containsResources, colorNormal, colorNeeded)

void BaseIngredientItem::Set(const std::optional<player::Ingredient>& ingredient, int count)
{
    BaseItem::Set(ingredient, false);
    _ingredientCount = count;
    Refresh();
}

void BaseIngredientItem::Refresh()
{
    if (!Ingredient)
        return;
    // An ingredient with a count of 3 in a recipe used twice needs 6. With 5 owned, the number
    // gets colorNeeded and the mark stays hidden.
    int needed = Needed(), owned = player::CountAtHand(GetItemID());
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
    BaseItem::Release();
}
void BaseIngredientItem::OnPointerClick(Pointer& pointer)
{
    // Has to be read before the base method, which resets the flag.
    const bool hasOpenedCard = _isLongClick;                     // the touch has already opened the item's card
    BaseItem::OnPointerClick(pointer);
    const Ref<IClick> row = hasOpenedCard ? nullptr : Above<IClick>(Object().Parent());
    if (!row)
        return;
    for (const Ref<IClick>& taker : row.Object().GetAll<IClick>())
        if (taker)
            taker->OnPointerClick(pointer);
}

}
