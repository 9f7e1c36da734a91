/*
 * Declares the popup that previews a pack: Open receives the pack, Show fills the view from it,
 * and Hide clears the view for the next one.
 */
#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/shop/ShopCells.h"

namespace windows {

// An item of the pack, with its rarity.
class BoxPreviewContentItem : public BaseShopItem {};

class BoxPreviewPopupView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;
    // Appends cells without removing old ones, so Release must run before the next Show.
    void Show(const shop::FixedSettings& settings);
    void Release();

    Ref<ui::SimpleButton> btnBuyReal, btnBuyCurrency, btnClose;
    Ref<Label> labelName, labelDescription, labelCostReal, labelCostCurrency;
    Ref<Image> imageBoxPreview;
    Ref<SceneObject> rectContent;
    Ref<BoxPreviewContentItem> contentItem;                      // copied for each item

private:
    // The copies made by Show; the view owns them until Release destroys them.
    std::vector<Ref<BoxPreviewContentItem>> itemList;
};

// Shows what is in a pack, before the player buys it.
class BoxPreviewPopupController : public ui::AbstractWindowController<BoxPreviewPopupView>, public ui::IOpen<Ref<shop::FixedSettings>>
{
public:
    // Must come before Show and GetOpenParams, as both use the config without a check for null.
    void Open(const Ref<shop::FixedSettings>& settings) override { config = settings; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"item_id", config->uid}}; }

private:
    bool IsOver() const;
    void OnRealClick();
    void OnCurrencyClick();
    void OnBought();

    Ref<shop::FixedSettings> config;
};

}
