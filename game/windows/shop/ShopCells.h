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

// What the shop sells, one cell each. The layouts draw a cell from its settings, and know which of its buttons there are; what these do follows
// from the settings: packs are bought and looked into, boxes are bought and opened.
namespace windows {

// A thing on a cell.
class BaseShopItem : public BaseItem
{
public:
    void Set(const std::optional<player::Ingredient>& thing) { BaseItem::Set(thing, showRarity); }
    bool showRarity = true;
};
// The same, or how many more there are.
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
// Fills a row with things. Above 0, `more` takes its last place, whatever lies there.
void ShowContent(const std::vector<Ref<ShopMoreItem>>& row, const std::vector<player::Ingredient>& show, size_t more, Handler<> onMore);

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
    // It was bought; or there were too few coins.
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

// For a pool that holds them, and what lies on them.
class ShopPool : public core::LaterPool {};
struct ShopPoolObjectList : core::PoolableObjectList
{
    bool AssetFilter(const core::PoolableObject& model) const override { return Fills<BaseShopCell>(model) || Fills<BaseShopItem>(model); }
};

// ---------------------------------------------------------------- layouts

// Sold for money alone.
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
// One thing.
class BaseShopSingleCell : public PricedCell
{
public:
    void Release() override;

    Ref<ShopMoreItem> preview;

protected:
    void Set(const shop::ShopCellSettings& settings) override;
};
// Coins: a picture, and how many there are.
class BaseShopMoneyCell : public PricedCell
{
public:
    Ref<Label> labelItemCount;
    Ref<Image> imageIcon;

protected:
    void Set(const shop::ShopCellSettings& settings) override;
};

// A picture, what is in it, and both prices.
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

// Any of them, while an offer lasts: it sells what the offer does, and counts down.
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

class FixedSingleCell : public BaseShopSingleCell {};
class FixedDoubleCell : public BaseShopDoubleCell {};
class FixedOfferCell : public BaseShopOfferCell {};
class LootDoubleCell : public BaseShopDoubleCell {};
class LootOfferCell : public BaseShopOfferCell {};
class MoneyCell : public BaseShopMoneyCell {};
class MoneyOfferCell : public OfferCell<MoneyCell> {};

}
