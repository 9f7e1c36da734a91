#pragma once
#include "game/windows/orders/BaseCollectableFrameController.h"
#include "game/windows/orders/OrderPanels.h"

namespace windows {

class CollectableFrameView : public ui::InterfaceComponent
{
public:
    void Open(const orders::ICollectable& order, CentralPanel::OnContent onContentChange, CentralPanel::OnTransfer onItemTransfer);
    void Show(orders::ICollectable& order);
    // Its status, and what can be done.
    void UpdateBottom(orders::ICollectable& order);
    void Subscribe(Handler<> onProcess, Handler<> onComplete, Handler<> onBoost, Handler<float> onRotate);
    void Hide() override;
    void Unsubscribe() override;
    void Release() override {}

    Ref<CommonPanel> commonPanel;
    Ref<CentralPanel> centralPanel;
    Ref<CollectableFooterPanel> collectableFooterPanel;
};

// A thing that can be mended: all parts go in, it takes its time, and then it is done.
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
    void OnContentChange(player::InventoryItem& item);
    void OnItemTransfer(bool put, player::InventoryItem& item) { TellTransfer(*Collectable, put, item); }
    void UpdateBottom();
    // Whether the end of the work is told here.
    void ListenToWork(bool listens);
};

}
