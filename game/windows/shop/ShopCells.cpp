#include "game/windows/shop/ShopCells.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/BoxPreviewPopupController.h"
#include "game/windows/shop/LootboxWindowController.h"
#include "game/windows/shop/ShopPurchases.h"

namespace windows {

using shop::FixedSettings;
using shop::LootboxSettings;
using shop::ShopCellSettings;
using ui::WindowsManager;

COMPONENT(BaseShopItem, showRarity)
COMPONENT(ShopMoreItem, labelMore)
COMPONENT(ShopPool)
ASSET(ShopPoolObjectList)
COMPONENT(BaseShopCell, labelItemName, labelItemDescription, labelRibbon, labelSale, panelRibbon, imageSale)
COMPONENT(PricedCell, settings, btnReal, labelRealCost)
COMPONENT(BaseShopSingleCell, preview)
COMPONENT(BaseShopMoneyCell, labelItemCount, imageIcon)
COMPONENT(BaseShopDoubleCell, settings, imageItemIcon, btnMore, btnName, btnBuyReal, btnBuyCurrency, labelRealCost, labelCurrencyCost, labelItemCount, content)
COMPONENT(BaseShopOfferCell, offer, panelTimer, labelTimer)
COMPONENT(FixedSingleCell)
COMPONENT(FixedDoubleCell)
COMPONENT(FixedOfferCell)
COMPONENT(LootDoubleCell)
COMPONENT(LootOfferCell)
COMPONENT(MoneyCell)
COMPONENT(MoneyOfferCell, offer, panelTimer, labelTimer)

// ---------------------------------------------------------------- items on a cell

void ShopMoreItem::Set(const player::Ingredient& thing)
{
    BaseShopItem::Set(thing);
    labelMore.Object().SetActive(false);
}
void ShopMoreItem::SetMore(int count, Handler<> handler)
{
    BaseShopItem::Set(std::nullopt);
    onClick = handler;
    OnClick.RemoveAll();
    OnClick.Add(this, &ShopMoreItem::OnMoreClick);
    labelMore->SetText(Format("+{0}", count));
    labelMore.Object().SetActive(true);
}
void ShopMoreItem::Release()
{
    BaseItem::Release();
    onClick = {};
    OnClick.RemoveAll();
    labelMore.Object().SetActive(false);
}
void ShowContent(const std::vector<Ref<ShopMoreItem>>& row, const std::vector<player::Ingredient>& show, int more, Handler<> onMore)
{
    for (size_t i = 0; i < row.size(); i++)
        if (i < show.size())
            row[i]->Set(show[i]);
        else
        {
            row[i]->Release();
            row[i].Object().SetActive(false);
        }
    if (more > 0 && !row.empty())
        row.back()->SetMore(more, onMore);
}

// ---------------------------------------------------------------- BaseShopCell

void BaseShopCell::Show()
{
    Settings settings = GetSettings();
    if (settings && settings->GetItemList().empty())
        return Release();                                // the game's data has none of its items
    if (settings)
        Set(*settings);
    Object().SetActive(true);
}
void BaseShopCell::Set(const ShopCellSettings& settings)
{
    labelItemName->SetText(settings.GetName());
    labelItemDescription->SetText(settings.GetDescription());
    imageSale.Object().SetActive(settings.saleColor != Color{0, 0, 0, 0});
    imageSale->SetFill(settings.saleColor);
    labelSale->SetText(settings.GetSale());
    panelRibbon->SetActive(settings.IsRibbon());
    labelRibbon->SetText(settings.GetRibbon());
}
void BaseShopCell::Release()
{
    for (const Ref<Label>& label : {labelItemName, labelItemDescription, labelSale, labelRibbon})
        label->SetText("");
    imageSale.Object().SetActive(false);
    Object().SetActive(false);
}
void BaseShopCell::Subscribe(OnGet get, Handler<> fail)
{
    onGet = get;
    onFail = fail;
}
void BaseShopCell::Unsubscribe()
{
    onGet = {};
    onFail = {};
}

void BaseShopCell::OnRealClick()
{
    Settings bought = GetSettings();
    ShopPurchases::BuyReal(*bought, "shop", "shop", {this, [this, bought] { onGet(bought); }});
}
void BaseShopCell::OnCurrencyClick()
{
    Settings bought = GetSettings();                     // kept, since the purchase draws this cell anew
    ShopPurchases::BuyInShop(*bought) ? onGet(bought) : onFail();
}
void BaseShopCell::OnMoreClick()
{
    Settings settings = GetSettings();
    if (auto* box = dynamic_cast<LootboxSettings*>(settings.Get()))
    {
        services::AnalyticsHelper::Store::store_lootbox_show(box->uid, "shop_more", "0");
        WindowsManager::Open<LootboxWindowController>(Ref<LootboxSettings>(box), false);
    }
    else if (auto* pack = dynamic_cast<FixedSettings*>(settings.Get()))
        WindowsManager::Open<BoxPreviewPopupController>(Ref<FixedSettings>(pack), true);
}

// ---------------------------------------------------------------- BaseShopDoubleCell

void BaseShopDoubleCell::Set(const ShopCellSettings& settings)
{
    imageItemIcon->SetSprite(settings.icon);
    std::string real = settings.GetRealCost(), coins = settings.GetCurrencyCost();
    btnBuyReal->SetActive(!real.empty());
    btnBuyCurrency->SetActive(!coins.empty());
    labelRealCost->SetText(real);
    labelCurrencyCost->SetText(Format("<sprite=12 color=white> {0}", coins));
    std::vector<player::Ingredient> show = settings.GetShowItemList();
    const size_t total = settings.GetItemList().size();
    ShowContent(content, show, total == content.size() ? 0 : int(total) - int(show.size()), {this, &BaseShopDoubleCell::OnMoreClick});
    BaseShopCell::Set(settings);
    auto* box = dynamic_cast<const LootboxSettings*>(&settings);
    SetCount(box ? box->count : 0);
}
void BaseShopDoubleCell::SetCount(int count)
{
    labelItemCount->SetText(ToText(count));
    labelItemCount.Object().Parent()->SetActive(count > 1);
}
void BaseShopDoubleCell::Subscribe(OnGet get, Handler<> fail)
{
    BaseShopCell::Subscribe(get, fail);
    btnBuyReal->Subscribe({this, &BaseShopDoubleCell::OnRealClick});
    btnBuyCurrency->Subscribe({this, &BaseShopDoubleCell::OnCurrencyClick});
    btnMore->Subscribe({this, &BaseShopDoubleCell::OnMoreClick});
    btnName->Subscribe({this, &BaseShopDoubleCell::OnMoreClick});
}
void BaseShopDoubleCell::Unsubscribe()
{
    BaseShopCell::Unsubscribe();
    for (const Ref<ui::SimpleButton>& button : {btnBuyReal, btnBuyCurrency, btnMore, btnName})
        button->UnsubscribeAll();
    for (const Ref<ShopMoreItem>& thing : content)
        thing->DisablePopup();
}
void BaseShopDoubleCell::Release()
{
    for (const Ref<ShopMoreItem>& thing : content)
        thing->Release();
    BaseShopCell::Release();
}

// ---------------------------------------------------------------- PricedCell and those that derive from it

void PricedCell::Set(const ShopCellSettings& settings)
{
    labelRealCost->SetText(settings.GetRealCost());
    BaseShopCell::Set(settings);
}
void PricedCell::Subscribe(OnGet get, Handler<> fail)
{
    BaseShopCell::Subscribe(get, fail);
    btnReal->Subscribe({this, &PricedCell::OnRealClick});
}
void PricedCell::Unsubscribe()
{
    BaseShopCell::Unsubscribe();
    btnReal->UnsubscribeAll();
}
void PricedCell::Release()
{
    labelRealCost->SetText("");
    BaseShopCell::Release();
}

void BaseShopSingleCell::Set(const ShopCellSettings& settings)
{
    preview->Set(settings.GetItemList().at(0));
    PricedCell::Set(settings);
}
void BaseShopSingleCell::Release()
{
    preview->Release();
    PricedCell::Release();
}
void BaseShopMoneyCell::Set(const ShopCellSettings& settings)
{
    labelItemCount->SetText(ToText(settings.GetItemList().at(0).Count));
    imageIcon->SetSprite(settings.icon);
    PricedCell::Set(settings);
}

// ---------------------------------------------------------------- OfferCell

template<class Layout> void OfferCell<Layout>::Subscribe(BaseShopCell::OnGet get, Handler<> fail)
{
    Layout::Subscribe(get, fail);
    if (!offer->IsActive())
        return Release();                                // the offer may have ended while another window was open
    panelTimer->SetActive(true);
    OnTimerUpdate(offer->EndTime() - DeviceTime(), 0);
    offer->Timer()->Subscribe({this, &OfferCell::OnTimerUpdate}, {}, {this, &OfferCell::OnTimerComplete});
}
template<class Layout> void OfferCell<Layout>::Unsubscribe()
{
    Layout::Unsubscribe();
    if (Ref<core::ITimer> timer = offer->Timer())
        timer->Unsubscribe({this, &OfferCell::OnTimerUpdate}, {}, {this, &OfferCell::OnTimerComplete});
}
template<class Layout> void OfferCell<Layout>::Release()
{
    panelTimer->SetActive(false);
    Layout::Release();
}
template<class Layout> void OfferCell<Layout>::OnTimerUpdate(TimeSpan rest, float) { countdown.Show(*labelTimer, "format.timer.hh_mm_ss", rest); }
template class OfferCell<BaseShopDoubleCell>;
template class OfferCell<MoneyCell>;

void BaseShopOfferCell::Subscribe(OnGet get, Handler<> fail)
{
    OfferCell::Subscribe(get, fail);
    btnBuyCurrency->UnsubscribeAll();                    // offers are only sold for real money
}

}
