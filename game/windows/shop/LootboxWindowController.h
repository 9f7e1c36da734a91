#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/shop/ShopCellSettings.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/panels/CurrencyPanelController.h"
#include "game/windows/panels/EnergyPanelController.h"
#include "game/windows/shop/LootboxModelController.h"
#include "game/windows/shop/ShopCells.h"

namespace windows {

class LootboxContentItem : public BaseShopItem {};

class LootboxWindowView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Hide;
    using AbstractWindowView::Show;
    void Show(const Ref<SceneObject>& model);
    void Hide();
    void SetParams(const shop::LootboxSettings& settings, int count);
    void SetOpenButton(bool openEnabled, bool closeEnabled);
    void SetBuyButton(bool value) { btnBuyMore->SetActive(value); }
    // Enables or disables all buttons. They are disabled while a box opens.
    void Buttons(bool enabled);
    // Shows all items that can be in such a box.
    void DrawContent(const std::vector<player::Ingredient>& things);
    // Sets the items that were in the box. They are invisible until PlayOpenLootbox shows them one by one.
    void SetReward(const std::vector<player::Ingredient>& things);
    void HideItems() { SetReward({}); }
    void PlayOpenLootbox(Handler<> onComplete);

    Ref<EnergyPanelController> energyPanel;
    Ref<CurrencyPanelController> currencyPanel;
    Ref<ui::SimpleButton> btnBuyMore, btnOpen, btnClose;
    Ref<Label> labelName, labelCount, labelTitle, labelMore, labelBuyMore;
    Ref<BoxStage> boxParent;
    Ref<SceneObject> containerScroll, containerReward;
    Ref<LootboxContentItem> contentItem;                         // copied for each item
    Ref<LootboxModelController> boxPrefab;                       // the box on the stage

private:
    using Items = std::vector<Ref<LootboxContentItem>>;
    void Draw(Items& items, const std::vector<player::Ingredient>& things, const Ref<SceneObject>& parent) const;
    Routine Reveal(int place, int count, Handler<> onComplete);

    Items itemList, rewardList;
};

// Opens boxes out of the player's mail. He has the items already when the animation begins.
class LootboxWindowController : public ui::AbstractWindowController<LootboxWindowView>, public ui::IOpen<Ref<shop::LootboxSettings>>
{
public:
    void Open(const Ref<shop::LootboxSettings>& value) override { settings = value; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"item_id", settings->uid}}; }
    // The player's boxes of this kind in the mail; empty when there are none.
    static player::ItemPtr BoxesOf(const shop::LootboxSettings& settings);

private:
    int Count() const;
    void Refresh();
    void OnOpenClick();
    void OnComplete();
    void OnShowRewardComplete();
    void OnBuyClick();

    Ref<shop::LootboxSettings> settings;
    bool first = true;                                           // whether the box on the stage is still closed
    bool isOpening = false;
};

}
