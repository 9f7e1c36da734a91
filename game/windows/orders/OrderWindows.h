#pragma once
#include "game/orders/ICollectable.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/bag/InventoryFrameController.h"

// Windows that show an order, and beside it the player's bags.
namespace windows {

// The part of the window that shows the order.
struct ICollectableController
{
    virtual ~ICollectableController() = default;
    // `onCollectableChange` is called when another order has replaced this one.
    virtual void Open(Ref<orders::ICollectable> collectable, Handler<orders::ICollectable&> onCollectableChange, int baseId) = 0;
    virtual void Release() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
};

class BaseCollectableWindowView : public ui::AbstractWindowView
{
public:
    Ref<ICollectableController> collectable;
    Ref<InventoryFrameController> inventory;
    Ref<ui::SimpleButton> btnClose;
};
class CollectableWindowView : public BaseCollectableWindowView {};
class ElevatorWindowView : public BaseCollectableWindowView {};
class TradeWindowView : public BaseCollectableWindowView {};

template<class T> class BaseCollectableWindowController : public ui::AbstractWindowController<T>, public ui::IOpen<orders::CollectableConfig>
{
public:
    void Open(const orders::CollectableConfig& config) override;
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    core::ParameterMap GetOpenParams() const override;
    core::ParameterMap GetCloseParams() const override { return GetOpenParams(); }

private:
    using ui::AbstractWindowController<T>::Open;
    void OnChange(orders::ICollectable& collectable) { Config.Collectable = collectable; }
    void OnCloseClick();

    orders::CollectableConfig Config;
    Handler<orders::ICollectable&> OnCollectableChange;
};

// The order of a thing, such as a gate or a broken radio.
class CollectableWindowController : public BaseCollectableWindowController<CollectableWindowView> {};
// The offer of a trader.
class TradeWindowController : public BaseCollectableWindowController<TradeWindowView> {};
// The order of the lift, which needs goods before each night.
class ElevatorWindowController : public BaseCollectableWindowController<ElevatorWindowView>
{
public:
    core::ParameterMap GetOpenParams() const override { return {}; }
};

}
