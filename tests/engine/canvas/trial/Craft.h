/*
 * Declares the recipe list and the views of the crafting window. The grid binds tiles by index, a
 * tile keeps that index so that a click can report it, and the window holds the count and the
 * order slots. Started gives the grid its size from the recipe table.
 */
#pragma once
#include "engine/Engine.h"
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"

// A window put together from the kit, with made-up recipes: one is chosen, counted, and made by the bench.
namespace trial {
using namespace engine;

// Both pointers are borrowed, so the text must outlive the recipe, as string literals do.
struct Recipe { const char *key, *icon; int level; bool isNew = false; };
const std::vector<Recipe>& Recipes();

class TrialRecipe : public View, public IClick
{
public:
    Ref<Image> imageIcon;
    Ref<Label> labelName, labelLevel;
    Ref<SceneObject> panelLevel, imageNew, imageSelected;
    void Show(int recipe, bool chosen);
    void OnPointerClick(Pointer&) override;
private:
    // Written by every Show, so a tile bound to another recipe reports the new one when clicked.
    int index = 0;
};
class TrialRecipes : public VirtualGrid
{
public:
    int chosen = 0;
protected:
    void Bind(SceneObject& cell, int index) override { cell.Get<TrialRecipe>()->Show(index, index == chosen); }
};
class TrialOrder : public View
{
public:
    Ref<SceneObject> panelEmpty, panelFull;
    Ref<Image> imageIcon;
    Ref<Label> labelCount;
    Ref<Bar> imageProgress;
    Ref<Button> btnTake, btnCancel;
    void Show(const char* icon, int made, int wanted, float progress);
    // Leaves icon, count and buttons as they were, since Show writes them all again.
    void Clear() { panelEmpty->SetActive(true), panelFull->SetActive(false); }
};
class TrialCraft : public View
{
public:
    Ref<TrialRecipes> recipes;
    Ref<Image> item;
    Ref<Label> labelName, labelCount, labelTime;
    Ref<Button> btnLess, btnMore, btnMost, btnCraft;
    std::vector<Ref<TrialOrder>> orders;
    // Pieces per order, from 1 to 3; choosing a recipe sets it back to 1.
    int count = 1;
    void Created() override;
    void Started() override { recipes->Reset(int(Recipes().size())); }
    void Choose(int recipe);
    void Refresh();
    void Less() { count--, Refresh(); }
    void More() { count++, Refresh(); }
    void Most() { count = 3, Refresh(); }
    void Craft();
};

}
