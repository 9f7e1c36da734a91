/*
 * Declares the recipe table and the views that show it. GalleryCraft owns the count, while the
 * chosen index lives in the grid, where Bind compares it with each cell's index. Cells report
 * clicks to the window instead of marking themselves.
 */
#pragma once
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

// A window put together from the kit, with made-up recipes: one is chosen, counted, and made by the bench.
namespace playground {

// Both strings are plain pointers, so they must outlive the recipe; the table uses literals.
struct Recipe { const char *key, *icon; int level; bool isNew = false; };
const std::vector<Recipe>& Recipes();

class GalleryRecipe : public View, public IClick
{
public:
    Ref<Image> imageIcon;
    Ref<Label> labelName, labelLevel;
    Ref<SceneObject> panelLevel, imageNew, imageSelected;
    void Show(int recipe, bool chosen);
    void OnPointerClick(Pointer&) override;
private:
    // The recipe that the cell shows now, as set by Show.
    int index = 0;
};
class GalleryRecipes : public VirtualGrid
{
public:
    int chosen = 0;
protected:
    void Bind(SceneObject& cell, int index) override { cell.Get<GalleryRecipe>()->Show(index, index == chosen); }
};
class GalleryOrder : public View
{
public:
    Ref<SceneObject> panelEmpty, panelFull;
    Ref<Image> imageIcon;
    Ref<Label> labelCount;
    Ref<Bar> imageProgress;
    Ref<Button> btnTake, btnCancel;
    void Show(const char* icon, int made, int wanted, float progress);
    void Clear() { panelEmpty->SetActive(true), panelFull->SetActive(false); }
};
class GalleryCraft : public View
{
public:
    Ref<GalleryRecipes> recipes;
    Ref<Image> item;
    Ref<Label> labelItemName, labelCount, labelTime;
    Ref<Button> btnLess, btnMore, btnMost, btnCraft;
    // Needs at least four entries, because Created and Craft use the indices 0 to 3.
    std::vector<Ref<GalleryOrder>> orders;
    int count = 1;
    void Created() override;
    void Started() override { recipes->Reset(int(Recipes().size())); }
    void Choose(int recipe);
    void Refresh();
    // Less and More do not check the range themselves. Refresh keeps the count within 1 to 3 by
    // switching off the button that would leave it.
    void Less() { count--, Refresh(); }
    void More() { count++, Refresh(); }
    void Most() { count = 3, Refresh(); }
    void Craft();
};

}
