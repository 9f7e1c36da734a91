/*
 * Fills a crafting window from a fixed recipe table. A click on a recipe tile passes its index to
 * the window, which marks it as chosen, rebinds the list, shows its icon and name and puts the
 * count back to 1. Craft then writes the chosen recipe and count into the last of four order
 * slots. Orders only display the numbers given to them; nothing here advances their progress.
 */
#include "tests/engine/canvas/trial/Craft.h"
#include "engine/base/ColorNames.h"

namespace trial {

COMPONENT(TrialRecipe, imageIcon, labelName, labelLevel, panelLevel, imageNew, imageSelected)
COMPONENT(TrialRecipes)
COMPONENT(TrialOrder, panelEmpty, panelFull, imageIcon, labelCount, imageProgress, btnTake, btnCancel)
COMPONENT(TrialCraft, recipes, item, labelName, labelCount, labelTime, btnLess, btnMore, btnMost, btnCraft, orders)

const std::vector<Recipe>& Recipes()
{
    // Built on the first call and kept, so the returned reference stays valid. A recipe is known
    // by its position here: tiles and window pass indices into this list.
    static const std::vector<Recipe> all{{"club", "item/club", 1}, {"bow", "item/bow", 3}, {"trap", "item/trap", 3, true}, {"axe", "item/axe", 1}, {"pick", "item/pick", 2}, {"nailed", "item/club", 4},
        {"bag", "item/backpack", 5}, {"longbow", "item/bow", 9}, {"ironaxe", "item/axe", 10}, {"ironpick", "item/pick", 11}, {"pistol", "item/pistol", 15}, {"jaw", "item/trap", 17}};
    return all;
}

void TrialRecipe::Show(int recipe, bool chosen)
{
    index = recipe;
    const Recipe& r = Recipes()[size_t(recipe)];
    // Levels 1 to 7 count as reached: bow at 3 is drawn in full, longbow at 9 is faded and shows
    // its level panel.
    bool reached = r.level < 8;
    imageIcon->SetSprite(SpriteOf(r.icon));
    imageIcon->Rect().SetOpacity(reached ? 1 : 0.32f);
    labelName->Say(r.key);
    labelName->SetColor(ColorOf(reached ? "text" : "off"));
    labelLevel->Say("trial.needs_level", r.level);
    panelLevel->SetActive(!reached);
    imageNew->SetActive(r.isNew);
    imageSelected->SetActive(chosen);
}
void TrialRecipe::OnPointerClick(Pointer&) { Find<TrialCraft>()->Choose(index); }

void TrialOrder::Show(const char* icon, int made, int wanted, float progress)
{
    panelEmpty->SetActive(false);
    panelFull->SetActive(true);
    imageIcon->SetSprite(SpriteOf(icon));
    labelCount->SetText(made == wanted ? Format("{0}", made) : Format("{0}/{1}", made, wanted));
    // A finished order ignores progress: 1 of 1 reads "1" with a full bar, while 2 of 3 reads
    // "2/3" with the bar at progress.
    imageProgress->SetFill(made == wanted ? 1 : progress);
    imageProgress->SetColor(ColorOf(made == wanted ? "good" : "news"));
    // One finished piece is enough to take, and from then on cancelling is no longer offered.
    btnTake->Object().SetActive(made > 0);
    btnCancel->Object().SetActive(made == 0);
}

void TrialCraft::Created()
{
    orders[0]->Show("item/club", 2, 3, 0.4f);
    orders[1]->Show("item/trap", 0, 2, 0);
    orders[2]->Show("item/axe", 1, 1, 0);
    orders[3]->Clear();
    btnLess->OnClick.Add(this, &TrialCraft::Less);
    btnMore->OnClick.Add(this, &TrialCraft::More);
    btnMost->OnClick.Add(this, &TrialCraft::Most);
    btnCraft->OnClick.Add(this, &TrialCraft::Craft);
    Choose(0);
}
void TrialCraft::Choose(int recipe)
{
    // Must be set before Rebind, because binding compares each index with it to place the mark.
    recipes->chosen = recipe;
    recipes->Rebind();
    item->SetSprite(SpriteOf(Recipes()[size_t(recipe)].icon));
    labelName->Say(Recipes()[size_t(recipe)].key);
    count = 1;
    Refresh();
}
void TrialCraft::Refresh()
{
    // Less and More change the count without a check, so the range 1 to 3 rests on these two
    // switches.
    btnLess->SetInteractable(count > 1);
    btnMore->SetInteractable(count < 3);
    labelCount->SetText(ToText(count));
    labelTime->Say("trial.takes", 0, count * 2);
}
void TrialCraft::Craft() { orders[3]->Show(Recipes()[size_t(recipes->chosen)].icon, 0, count, 0); }

}
