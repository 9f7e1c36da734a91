/*
 * Fills a crafting window from a fixed table of recipes. A click on a recipe cell goes to
 * GalleryCraft::Choose, which stores the choice in the grid, binds the cells again and resets the
 * count to one. Craft then puts the chosen icon and count into the last order slot. The orders
 * only show the numbers they are given; nothing here makes them progress.
 */
#include "game/playground/gallery/Craft.h"
#include "engine/base/ColorNames.h"

namespace playground {

COMPONENT(GalleryRecipe, imageIcon, labelName, labelLevel, panelLevel, imageNew, imageSelected)
COMPONENT(GalleryRecipes)
COMPONENT(GalleryOrder, panelEmpty, panelFull, imageIcon, labelCount, imageProgress, btnTake, btnCancel)
COMPONENT(GalleryCraft, recipes, item, labelItemName, labelCount, labelTime, btnLess, btnMore, btnMost, btnCraft, orders)

const std::vector<Recipe>& Recipes()
{
    // Cells and the choice refer to recipes by their index here, so the order of the table is the
    // order in the grid.
    static const std::vector<Recipe> all{
        {"gallery.club", "item/club", 1}, {"gallery.bow", "item/bow", 3}, {"gallery.trap", "item/trap", 3, true},
        {"gallery.axe", "item/axe", 1}, {"gallery.pick", "item/pick", 2}, {"gallery.nailed", "item/club", 4},
        {"gallery.bag", "item/backpack", 5}, {"gallery.longbow", "item/bow", 9}, {"gallery.ironaxe", "item/axe", 10},
        {"gallery.ironpick", "item/pick", 11}, {"gallery.pistol", "item/pistol", 15}, {"gallery.jaw", "item/trap", 17},
    };
    return all;
}

void GalleryRecipe::Show(int recipe, bool chosen)
{
    // Kept for the click, since a cell may be bound to another recipe later.
    index = recipe;
    const Recipe& r = Recipes()[size_t(recipe)];
    // Levels below 8 count as reached: the bow at 3 is shown in full, the long bow at 9 is faded
    // and shows its level.
    bool reached = r.level < 8;
    imageIcon->SetSprite(SpriteOf(r.icon));
    imageIcon->Rect().SetOpacity(reached ? 1 : 0.32f);
    labelName->Say(r.key);
    labelName->SetColor(ColorOf(reached ? "text" : "off"));
    labelLevel->Say("gallery.needs_level", r.level);
    panelLevel->SetActive(!reached);
    imageNew->SetActive(r.isNew);
    imageSelected->SetActive(chosen);
}
void GalleryRecipe::OnPointerClick(Pointer&) { Find<GalleryCraft>()->Choose(index); }

// 2 of 3 shows "2/3" with the given progress, while 1 of 1 shows "1" with a full bar in another
// colour. As soon as one piece is made the order can be taken, and until then it can be cancelled.
void GalleryOrder::Show(const char* icon, int made, int wanted, float progress)
{
    panelEmpty->SetActive(false);
    panelFull->SetActive(true);
    imageIcon->SetSprite(SpriteOf(icon));
    labelCount->SetText(made == wanted ? Format("{0}", made) : Format("{0}/{1}", made, wanted));
    imageProgress->SetFill(made == wanted ? 1 : progress);
    imageProgress->SetColor(ColorOf(made == wanted ? "good" : "news"));
    btnTake->Object().SetActive(made > 0);
    btnCancel->Object().SetActive(made == 0);
}

void GalleryCraft::Created()
{
    orders[0]->Show("item/club", 2, 3, 0.4f);
    orders[1]->Show("item/trap", 0, 2, 0);
    orders[2]->Show("item/axe", 1, 1, 0);
    orders[3]->Clear();
    btnLess->OnClick.Add(this, &GalleryCraft::Less);
    btnMore->OnClick.Add(this, &GalleryCraft::More);
    btnMost->OnClick.Add(this, &GalleryCraft::Most);
    btnCraft->OnClick.Add(this, &GalleryCraft::Craft);
    Choose(0);
}
void GalleryCraft::Choose(int recipe)
{
    recipes->chosen = recipe;
    // Binding again moves the mark from the old cell to the new one.
    recipes->Rebind();
    item->SetSprite(SpriteOf(Recipes()[size_t(recipe)].icon));
    labelItemName->Say(Recipes()[size_t(recipe)].key);
    count = 1;
    Refresh();
}
void GalleryCraft::Refresh()
{
    btnLess->SetInteractable(count > 1);
    btnMore->SetInteractable(count < 3);
    labelCount->SetText(ToText(count));
    // Two units of time for each piece, so three pieces show 6.
    labelTime->Say("gallery.takes", 0, count * 2);
}
// Always writes to the fourth slot, which starts empty, so crafting again replaces what was there.
void GalleryCraft::Craft() { orders[3]->Show(Recipes()[size_t(recipes->chosen)].icon, 0, count, 0); }

}
