#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/core/timers/ITimerManager.h"
#include "game/shop/Offers.h"
#include "game/shop/ShopCellSettings.h"
#include "game/ui/languages/Countdown.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/things/BaseItem.h"

// The goods of the shop, each in a cell. The layouts show a cell's settings, and know which buttons there are. What these do depends
// on the settings: packs can be bought and previewed, boxes can be bought and opened.
namespace windows {

// An item on a cell.
class BaseShopItem : public BaseItem
{
public:
    void Set(const std::optional<player::Ingredient>& thing) { BaseItem::Set(thing, showRarity); }
    bool showRarity = true;
};
// An item on a cell, or the number of further items.
class ShopMoreItem : public BaseShopItem
{
public:
    void Set(const player::Ingredient& thing);
    void SetMore(int count, Handler<> onClick);
    void Release() override;

    Ref<Label> labelMore;

private:
    void OnMoreClick(Pointer&) { onClick(); }
    Handler<> onClick;
};
// Fills a row with items. When `more` is above 0, the last place shows that number instead of its item.
void ShowContent(const std::vector<Ref<ShopMoreItem>>& row, const std::vector<player::Ingredient>& show, int more, Handler<> onMore);

struct IShopOfferCell
{
    virtual ~IShopOfferCell() = default;
    virtual Ref<shop::BaseOffer> GetOffer() const = 0;
};

class BaseShopCell : public ui::UIPoolObject
{
public:
    using Settings = Ref<shop::ShopCellSettings>;
    using OnGet = Handler<Settings>;

    virtual Settings GetSettings() const = 0;
    // `onGet` is called after a purchase, `onFail` when the player has too few coins.
    virtual void Subscribe(OnGet onGet, Handler<> onFail);
    virtual void Unsubscribe();
    virtual void Show();
    virtual void Hide() {}
    void Release() override;

    Ref<Label> labelItemName, labelItemDescription, labelRibbon, labelSale;
    Ref<SceneObject> panelRibbon;
    Ref<Plate> imageSale;

protected:
    virtual void Set(const shop::ShopCellSettings& settings);
    void OnRealClick();
    void OnCurrencyClick();
    void OnMoreClick();

    OnGet onGet;
    Handler<> onFail;
};

// A pool for shop cells and the items on them. Stands ready: nothing in the game uses it yet.
class ShopPool : public core::LaterPool {};
struct ShopPoolObjectList : core::PoolableObjectList
{
    bool AssetFilter(const core::PoolableObject& model) const override { return Fills<BaseShopCell>(model) || Fills<BaseShopItem>(model); }
};

// ---------------------------------------------------------------- layouts

// For goods that are only sold for real money.
class PricedCell : public BaseShopCell
{
public:
    Settings GetSettings() const override { return settings; }
    void Subscribe(OnGet onGet, Handler<> onFail) override;
    void Unsubscribe() override;
    void Release() override;

    Settings settings;
    Ref<ui::SimpleButton> btnReal;
    Ref<Label> labelRealCost;

protected:
    void Set(const shop::ShopCellSettings& settings) override;
};
// For a single item.
class BaseShopSingleCell : public PricedCell
{
public:
    void Release() override;

    Ref<ShopMoreItem> preview;

protected:
    void Set(const shop::ShopCellSettings& settings) override;
};
// For coins: a picture and their number.
class BaseShopMoneyCell : public PricedCell
{
public:
    Ref<Label> labelItemCount;
    Ref<Image> imageIcon;

protected:
    void Set(const shop::ShopCellSettings& settings) override;
};

// For packs and boxes: a picture, the contents, and both prices.
class BaseShopDoubleCell : public BaseShopCell
{
public:
    Settings GetSettings() const override { return settings; }
    void Subscribe(OnGet onGet, Handler<> onFail) override;
    void Unsubscribe() override;
    void Release() override;

    Settings settings;
    Ref<Image> imageItemIcon;
    Ref<ui::SimpleButton> btnMore, btnName, btnBuyReal, btnBuyCurrency;
    Ref<Label> labelRealCost, labelCurrencyCost, labelItemCount;
    std::vector<Ref<ShopMoreItem>> content;

protected:
    void Set(const shop::ShopCellSettings& settings) override;
    void SetCount(int count);
};

// A layout for an offer: the cell sells the goods of the offer, and shows the time until it ends.
template<class Layout> class OfferCell : public Layout, public IShopOfferCell
{
public:
    BaseShopCell::Settings GetSettings() const override { return offer->GetPurchase(); }
    Ref<shop::BaseOffer> GetOffer() const override { return offer; }
    void Subscribe(BaseShopCell::OnGet onGet, Handler<> onFail) override;
    void Unsubscribe() override;
    void Release() override;

    Ref<shop::BaseOffer> offer;
    Ref<SceneObject> panelTimer;
    Ref<Label> labelTimer;

private:
    void OnTimerUpdate(TimeSpan rest, float);
    void OnTimerComplete() { Release(); }
    ui::CountdownText countdown;
};
class BaseShopOfferCell : public OfferCell<BaseShopDoubleCell>
{
public:
    void Subscribe(OnGet onGet, Handler<> onFail) override;
};

// ---------------------------------------------------------------- cells

class FixedDoubleCell : public BaseShopDoubleCell {};
class FixedOfferCell : public BaseShopOfferCell {};
class LootDoubleCell : public BaseShopDoubleCell {};
class MoneyCell : public BaseShopMoneyCell {};
class MoneyOfferCell : public OfferCell<MoneyCell> {};
// These two stand ready: nothing in the game uses them yet.
class FixedSingleCell : public BaseShopSingleCell {};
class LootOfferCell : public BaseShopOfferCell {};

}
