#pragma once
#include "game/windows/things/BaseItem.h"

namespace windows {

// An ingredient of a recipe: the required number, and how many the player has. At home, the contents of his boxes count, too.
class BaseIngredientItem : public BaseItem
{
public:
    // `count`: how many times the recipe will be used.
    void Set(const std::optional<player::Ingredient>& ingredient, int count);
    // Call when the player's items may have changed.
    void Refresh();
    int Needed() const { return Ingredient ? Ingredient->Count * _ingredientCount : 0; }
    bool IsEnough() const { return containsResources->ActiveSelf(); }
    void Show() { Object().SetActive(true); }
    void Hide();
    void Release() override;
    // Passes a short touch on to the row of this ingredient.
    void OnPointerClick(Pointer& pointer) override;

    Ref<Label> labelAllCount;                                    // the required number; labelCount shows how many the player has
    Ref<SceneObject> containsResources;                          // shown when the player has enough
    Color colorNormal, colorNeeded;

protected:
    int _ingredientCount = 1;
};

}
