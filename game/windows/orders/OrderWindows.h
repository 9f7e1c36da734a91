#pragma once
#include "game/orders/ICollectable.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/bag/InventoryFrameController.h"

// What somebody or something in the world asks for, beside what the player carries.
namespace windows {

// The half of a window that shows the order.
struct ICollectableController
{
    virtual ~ICollectableController() = default;
    // It tells when another order has taken the place of this one.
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

// A thing: a gate, a broken radio.
class CollectableWindowController : public BaseCollectableWindowController<CollectableWindowView> {};
// Somebody who swaps.
class TradeWindowController : public BaseCollectableWindowController<TradeWindowView> {};
// The lift, which asks for goods before each night.
class ElevatorWindowController : public BaseCollectableWindowController<ElevatorWindowView>
{
public:
    core::ParameterMap GetOpenParams() const override { return {}; }
};

}
