#pragma once
#include "game/windows/orders/BaseCollectableFrameController.h"
#include "game/windows/orders/OrderPanels.h"

namespace windows {

class CollectableFrameView : public ui::InterfaceComponent
{
public:
    void Open(const orders::ICollectable& order, CentralPanel::OnContent onContentChange, CentralPanel::OnTransfer onItemTransfer);
    void Show(orders::ICollectable& order);
    // Shows the order's status, and the buttons that are possible now.
    void UpdateBottom(orders::ICollectable& order);
    void Subscribe(Handler<> onProcess, Handler<> onComplete, Handler<> onBoost, Handler<float> onRotate);
    void Hide() override;
    void Unsubscribe() override;
    void Release() override {}

    Ref<CommonPanel> commonPanel;
    Ref<CentralPanel> centralPanel;
    Ref<CollectableFooterPanel> collectableFooterPanel;
};

// The order of a thing that can be repaired: the player puts in all parts, waits until the work is done, and then completes the order.
class CollectableFrameController : public PreviewedFrameController<CollectableFrameView>
{
public:
    void Open(Ref<orders::ICollectable> collectable, Handler<orders::ICollectable&> onCollectableChange, int baseId) override;
    void Show() override;
    void Subscribe() override;
    void Unsubscribe() override;

protected:
    virtual void OnCompleteClick();

private:
    void OnProcessClick();
    void OnBoostClick();
    void Finish();
    void OnContentChange(player::InventoryItem& item);
    void OnItemTransfer(bool put, player::InventoryItem& item) { TellTransfer(*Collectable, put, item); }
    void UpdateBottom();
    // Subscribes to the end of the work, or unsubscribes from it.
    void ListenToWork(bool listens);
};

}
