#pragma once
#include "game/shop/Offers.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/shop/ShopCells.h"

namespace windows {

// The texts and the picture of an offer, with a button that opens the shop. Stands ready: nothing in the game uses it yet.
class OfferView : public View
{
public:
    void Set(const shop::BaseOffer& offer);
    void Release();
    void Subscribe(Handler<> onShop) { btnShop->Subscribe(onShop); }
    void Unsubscribe() { btnShop->UnsubscribeAll(); }

    Ref<Label> labelTitle, labelSubtitle, labelDescription;
    Ref<Image> imageIcon;
    Ref<ui::SimpleButton> btnShop;
};

class OfferInfoPopupView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;
    void Show(shop::BaseOffer& offer, Handler<> onShopClick);
    void Release();

    Ref<ui::SimpleButton> btnClose, btnShop;
    Ref<Label> labelTitle, labelDescription, labelSubTitle, labelTimer, labelCost, labelName, labelRibbon;
    Ref<Image> imagePreview;
    Ref<SceneObject> panelRibbon, panelTimer, panelItems, panelNoItems;
    std::vector<Ref<ShopMoreItem>> cells;

private:
    void Update() override;

    DateTime _endTime;                                           // when the countdown ends; the smallest date: there is none
    ui::CountdownText countdown;
};

// Presents an offer, whose time begins now. A button leads to it in the shop.
class OfferInfoPopupController : public ui::AbstractWindowController<OfferInfoPopupView>, public ui::IOpen<shop::OfferInfoConfig>
{
public:
    using Config = shop::OfferInfoConfig;

    void Open(const Config& config) override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    void OnShopClick();

    Config _config;
    double _openTime = 0;
    bool _isAccepted = false;                                    // the player has touched the button to the shop
};

}
