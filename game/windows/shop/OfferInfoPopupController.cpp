/*
 * Presents one offer in a popup with its price, items and remaining time. Open has to come before
 * Show, as it stores the config that the other methods read and starts the offer. The view copies
 * the texts and the end time, and its Update turns the latter into a countdown. A touch on the
 * shop button closes the popup and opens the shop at the panel of the offer, and Hide reports
 * whether that happened.
 */
#include "game/windows/shop/OfferInfoPopupController.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemAsset.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/OfferManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/ShopPurchases.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Store;

COMPONENT(OfferView, labelTitle, labelSubtitle, labelDescription, imageIcon, btnShop)
COMPONENT(OfferInfoPopupView, screenId, btnClose, btnShop, labelTitle, labelDescription, labelSubTitle, labelTimer, labelCost, labelName, labelRibbon, imagePreview,
          panelRibbon, panelTimer, panelItems, panelNoItems, cells)
WINDOW(OfferInfoPopupController)

// ---------------------------------------------------------------- the views

void OfferView::Set(const shop::BaseOffer& offer)
{
    labelTitle->SetText(offer.Subtitle());               // its kind is shown above its name
    labelSubtitle->SetText(offer.Title());
    labelDescription->SetText(offer.Description());
    imageIcon->SetSprite(offer.ImagePreview);
}
void OfferView::Release()
{
    for (const Ref<Label>& label : {labelTitle, labelSubtitle, labelDescription})
        label->SetText("");
    imageIcon->SetSprite({});
}

void OfferInfoPopupView::Show(shop::BaseOffer& offer, Handler<> onShopClick)
{
    const shop::ShopCellSettings& purchase = *offer.GetPurchase();
    labelTitle->SetText(offer.Title());
    labelDescription->SetText(offer.Description());
    labelSubTitle->SetText(purchase.GetDescription());
    imagePreview->SetSprite(offer.ImagePreview);
    panelRibbon->SetActive(purchase.IsRibbon());
    labelRibbon->SetText(purchase.GetRibbon());
    panelTimer->SetActive(offer.shoWTimer);
    _endTime = offer.shoWTimer ? offer.EndTime() : DateTime();

    // The shown items can be fewer than those of GetItemList. With five cells, three shown items
    // and seven in all, the last cell gets 4; five shown items fill the cells, and it gets 0.
    std::vector<player::Ingredient> show = purchase.GetShowItemList();
    bool isRow = show.size() > 1;
    panelItems->SetActive(isRow);
    panelNoItems->SetActive(!isRow);
    // A single item gives its count and name, as in "3 × Hammer"; with none or several the name of
    // the purchase stands here.
    labelName->SetText(show.size() == 1 ? Format("{0} × {1}", show[0].Count, show[0].Item->GetLocalizedName()) : purchase.GetName());
    labelCost->SetText(purchase.GetRealCost());
    // The last cell shows the number of further items, but not when the shown ones already take all cells.
    if (isRow)
        ShowContent(cells, show, show.size() == cells.size() ? 0 : int(purchase.GetItemList().size()) - int(show.size()), onShopClick);
}
void OfferInfoPopupView::Release()
{
    for (const Ref<ShopMoreItem>& cell : cells)
        cell->Release();
    // Stops Update from drawing the countdown of the former offer.
    _endTime = {};
}
void OfferInfoPopupView::Update()
{
    // The rest is derived from the end on each call, not counted down, so a pause between calls
    // doesn't falsify it.
    if (_endTime != DateTime())
        countdown.Show(*labelTimer, "format.timer.hh_mm_ss", _endTime - DeviceTime());
}

// ---------------------------------------------------------------- the popup

void OfferInfoPopupController::Open(const Config& config)
{
    _config = config;
    _isAccepted = false;
    // Comes before Show, which reads EndTime() for the countdown.
    The<shop::OfferManager>().StartOffer(_config.Offer->uid);
    Tell::store_offer_show(_config.Offer->uid, "screen_start_night");
}
void OfferInfoPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    _openTime = Time();
    view->Show(*_config.Offer, {this, &OfferInfoPopupController::OnShopClick});
    AbstractWindowController::Show(playAnimation, onComplete);
}
void OfferInfoPopupController::Hide(bool playAnimation, Handler<> onComplete)
{
    // A popup closed after 2 seconds isn't reported, one closed after 4 is.
    if (Time() - _openTime > 3)
        Tell::offer_popup_close_3sec(_config.Offer->uid, _config.Source, _isAccepted);
    view->Release();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void OfferInfoPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    // The cells got the same handler in Show, so both ways lead to the shop.
    view->btnShop->Subscribe({this, &OfferInfoPopupController::OnShopClick});
}
void OfferInfoPopupController::OnShopClick()
{
    Tell::store_offer_open(_config.Offer->uid, "screen_start_night");
    // Set before GoBack, because closing the popup leads to Hide, which reports this flag.
    _isAccepted = true;
    // The popup goes first; after OpenOn, going back would concern the shop.
    ui::GoBack();
    ShopWindowController::OpenOn(_config.Offer->panel);
}

}
