#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/things/BaseIngredientItem.h"

namespace config { enum class CraftPlaceTypes; }
namespace things { class BenchInteractionController; }
namespace player { class CraftBlueprintAsset; }

namespace windows {

// The reason why something can't be made now.
enum class CraftProblemTypes { None, Level, CraftPlace, FreeCell, Resources };

class CraftPreviewItem : public BaseItem
{
public:
    void Set(const std::optional<player::Ingredient>& ingredient) { BaseItem::Set(ingredient, false); }
};
using CraftIngredientItem = BaseIngredientItem;

// The selected recipe: what it needs, how many times to make it, and the button for that.
class BlueprintCraftPanel : public View, public ui::IUnsubscribe
{
public:
    // Without a bench, things are made by hand: one at a time and without waiting.
    void Show(Ref<things::BenchInteractionController> bench, config::CraftPlaceTypes craftPlace);
    // Without a recipe the panel is hidden.
    void Set(const player::CraftBlueprintAsset* blueprint);
    void Subscribe(Handler<const player::CraftBlueprintAsset&, int> onBlueprintCraft, Handler<const player::CraftBlueprintAsset&, CraftProblemTypes> onDisableCraftClick);
    void UnsubscribeAll() override;
    // Call when the player's items or the bench's orders may have changed.
    void Refresh();
    void Release();
    // `finished`: whether the next thing can be made. Disables the button when it can't.
    void SwitchCraftProgress(bool finished);
    void SwitchCraftButton(bool value) { btnCraft->SetInteractable(value); }
    void ResetCraftProgress();
    const player::CraftBlueprintAsset* GetSelectedBlueprint() const { return _blueprint; }

    Ref<CraftPreviewItem> item;
    Ref<Label> labelItemName, labelParameters, labelItemDescription, labelItemCraftCount, labelTotalTime;
    Ref<Label> labelCraftPlace;                                  // the bench that the recipe needs; shown when the window was opened without a bench
    Ref<ui::SimpleButton> btnCraft, btnIncreaseCount, btnDecreaseCount, btnMaxCount;
    Ref<Gauge> sliderCraftProgress;
    std::vector<Ref<CraftIngredientItem>> _ingredientList;       // as many as a recipe can have
    Ref<SceneObject> panelCraftCount, panelTotalTime;

private:
    int MaxCount() const;
    bool ShowIngredients();
    void ShowTotalTime();
    CraftProblemTypes FindProblem(bool isEnough) const;
    void Choose(int count);
    void OnIncreaseCountClick() { Choose(_craftCount + 1); }
    void OnDecreaseCountClick() { Choose(_craftCount - 1); }
    void OnMaxCountClick();
    void OnCraftBtnClick();
    bool HasSpace() const;
    void OnDisableCraftBtnClick();
    void PlayCraftProgress();

    int _craftCount = 1;
    const player::CraftBlueprintAsset* _blueprint = nullptr;
    std::vector<player::Ingredient> _ingredients;                // those of _blueprint
    Ref<things::BenchInteractionController> _bench;
    config::CraftPlaceTypes _craftPlace{};
    CraftProblemTypes _problem = CraftProblemTypes::None;
    std::optional<Sequence> _buttonCraftAnimation;
    Handler<const player::CraftBlueprintAsset&, int> _onBlueprintCraft;
    Handler<const player::CraftBlueprintAsset&, CraftProblemTypes> _onDisableCraftClick;
};

}
