#pragma once
#include "game/windows/things/BaseItem.h"

namespace windows {

// One thing of a recipe: how many are needed, and how many the player owns. At home, what lies in boxes counts, too.
class BaseIngredientItem : public BaseItem
{
public:
    // `count`: how many times the recipe is made.
    void Set(const std::optional<player::Ingredient>& ingredient, int count);
    // What the player owns may have changed.
    void Refresh();
    int Needed() const { return Ingredient ? Ingredient->Count * _ingredientCount : 0; }
    bool IsEnough() const { return containsResources->ActiveSelf(); }
    void Show() { Object().SetActive(true); }
    void Hide();
    void Release() override;
    // A short touch is for the row that it lies in.
    void OnPointerClick(Pointer& pointer) override;

    Ref<Label> labelAllCount;                                    // needed; labelCount shows what is owned
    Ref<SceneObject> containsResources;                          // seen when that is enough
    Color colorNormal, colorNeeded;

protected:
    int _ingredientCount = 1;
};

}
