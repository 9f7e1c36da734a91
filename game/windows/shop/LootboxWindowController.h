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
    // Nothing can be touched while a box opens.
    void Buttons(bool enabled);
    // All that can lie in such a box.
    void DrawContent(const std::vector<player::Ingredient>& things);
    // What lay in it; not seen until PlayOpenLootbox brings them up, one by one.
    void SetReward(const std::vector<player::Ingredient>& things);
    void HideItems() { SetReward({}); }
    void PlayOpenLootbox(Handler<> onComplete);

    Ref<EnergyPanelController> energyPanel;
    Ref<CurrencyPanelController> currencyPanel;
    Ref<ui::SimpleButton> btnBuyMore, btnOpen, btnClose;
    Ref<Label> labelName, labelCount, labelTitle, labelMore, labelBuyMore;
    Ref<BoxStage> boxParent;
    Ref<SceneObject> containerScroll, containerReward;
    Ref<LootboxContentItem> contentItem;                         // a template
    Ref<LootboxModelController> boxPrefab;                       // the box on the stage

private:
    using Items = std::vector<Ref<LootboxContentItem>>;
    void Draw(Items& items, const std::vector<player::Ingredient>& things, const Ref<SceneObject>& parent) const;
    Routine Reveal(int place, int count, Handler<> onComplete);

    Items itemList, rewardList;
};

// Opens boxes out of the mail. What lies in one is the player's before anything moves.
class LootboxWindowController : public ui::AbstractWindowController<LootboxWindowView>, public ui::IOpen<Ref<shop::LootboxSettings>>
{
public:
    void Open(const Ref<shop::LootboxSettings>& value) override { settings = value; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"item_id", settings->uid}}; }
    // Those that wait in the mail, or none.
    static player::ItemPtr BoxesOf(const shop::LootboxSettings& settings);

private:
    int Count() const;
    void Refresh();
    void OnOpenClick();
    void OnComplete();
    void OnShowRewardComplete();
    void OnBuyClick();

    Ref<shop::LootboxSettings> settings;
    bool first = true;                                           // the next one to open stands there already
    bool isOpening = false;
};

}
