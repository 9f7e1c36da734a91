/*
 * Shows the contents of one pack and sells it for real money or for the game's own currency. The
 * controller hands its config to the view, which makes a cell for each item, and Hide removes
 * those cells again. Both ways to buy first check whether the offer has ended. A purchase with
 * currency is answered at once, one with real money later through a callback, and both successes
 * end in OnBought.
 */
#include "game/windows/shop/BoxPreviewPopupController.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Offers.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/ShopPurchases.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using ui::NotificationHelper;
using ui::WindowsManager;

COMPONENT(BoxPreviewContentItem)
COMPONENT(BoxPreviewPopupView, screenId, btnBuyReal, btnBuyCurrency, btnClose, labelName, labelDescription, labelCostReal, labelCostCurrency, imageBoxPreview, rectContent, contentItem)
WINDOW(BoxPreviewPopupController)

void BoxPreviewPopupView::Show(const shop::FixedSettings& settings)
{
    imageBoxPreview->SetSprite(settings.icon);
    labelName->SetText(settings.GetName());
    labelDescription->SetText(settings.GetDescription());
    std::string real = settings.GetRealCost(), coins = settings.GetCurrencyCost();
    // An empty cost means that the pack can't be bought this way, so the button disappears.
    btnBuyReal->SetActive(!real.empty());
    btnBuyCurrency->SetActive(!coins.empty());
    labelCostReal->SetText(real);
    labelCostCurrency->SetText(coins);
    for (const player::Ingredient& thing : settings.GetItemList())
    {
        itemList.push_back(Copy(contentItem, rectContent.Get()));
        itemList.back()->Set(thing);
    }
}
void BoxPreviewPopupView::Release()
{
    // The list is emptied before the cells are destroyed, so a second Release finds nothing to do.
    for (const Ref<BoxPreviewContentItem>& item : std::exchange(itemList, {}))
    {
        item->Release();
        Destroy(item.Object());
    }
}

void BoxPreviewPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Show(*config);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void BoxPreviewPopupController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Release();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void BoxPreviewPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    view->btnBuyReal->Subscribe({this, &BoxPreviewPopupController::OnRealClick});
    view->btnBuyCurrency->Subscribe({this, &BoxPreviewPopupController::OnCurrencyClick});
}

// An offer can end while the player looks at its contents.
bool BoxPreviewPopupController::IsOver() const
{
    const auto& offers = The<shop::OfferManager>().OfferList();
    // Purchases of another type become null in the cast and never equal the config. A pack that
    // belongs to no offer isn't found, and so is never over.
    const auto offer = std::ranges::find(offers, config.Get(), [](const Ref<shop::BaseOffer>& each) { return dynamic_cast<shop::FixedSettings*>(each->GetPurchase().Get()); });
    return offer != offers.end() && !(*offer)->IsActive();
}
// The answer can come after the popup was closed, or opened with another pack.
void BoxPreviewPopupController::OnRealClick()
{
    if (IsOver())
        return ui::GoBack();
    // The callback keeps its own reference to the pack, to compare it with the one shown later.
    // Without this test GoBack could close some other window.
    ShopPurchases::BuyReal(*config, "shop", "box", {this, [this, bought = config] {
        if (IsActive() && config == bought)
            OnBought();
    }});
}
void BoxPreviewPopupController::OnBought()
{
    NotificationHelper::PushNewsUI("notify.ui.export_to_mail");
    ui::GoBack();
}
void BoxPreviewPopupController::OnCurrencyClick()
{
    if (IsOver())
        return ui::GoBack();
    if (ShopPurchases::BuyVirtual(*config))
        return OnBought();
    // A refused purchase is treated as a lack of money. The popup closes first, then the shop
    // opens on the panel where money is sold.
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    ui::GoBack();
    ShopWindowController::OpenOn(ShopPanel::Money);
}

}
