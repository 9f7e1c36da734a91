/*
 * Runs the window of an order from putting in parts to completing it. Open stores the order and
 * fills the central panel, Show displays it, and Subscribe connects the buttons and the work
 * timer. Changes of the content, the end of the work and the start of a process lead to
 * UpdateBottom, which reads the order's state again. Completing and boosting both end in Finish.
 * Hiding drops the order, so Open has to come before each Show.
 */
#include "game/windows/orders/CollectableFrameController.h"
#include "game/config/balance/Collectable.h"
#include "game/orders/ICollectable.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace windows {

using orders::ICollectable;
namespace Tell = services::AnalyticsHelper::Collectable;

COMPONENT(CollectableFrameView, commonPanel, centralPanel, collectableFooterPanel)
COMPONENT(CollectableFrameController, view)

// ---------------------------------------------------------------- the view

void CollectableFrameView::Open(const ICollectable& order, CentralPanel::OnContent onContentChange, CentralPanel::OnTransfer onItemTransfer)
{
    // The last argument is true from Processed on, the same limit at which TakesMore stops
    // allowing items.
    centralPanel->Initialize(order.GetModel().GetReceipt(), order.GetContainer().GetContainer(), onContentChange, onItemTransfer,
                             order.GetStatus() >= orders::CollectableStatus::Processed);
}
void CollectableFrameView::Show(ICollectable& order)
{
    centralPanel->Show();
    UpdateBottom(order);
}
void CollectableFrameView::UpdateBottom(ICollectable& order)
{
    commonPanel->Show(order.GetModel().GetData().getNameKey(), order.GetModel().GetData().getDescriptionKey(), order.GetStatus());
    collectableFooterPanel->Show(order);
    // This is decided again at each update, so the button goes as soon as the last part is in.
    centralPanel->container->btnPutIn->SetActive(TakesMore(order));
}
void CollectableFrameView::Subscribe(Handler<> onProcess, Handler<> onComplete, Handler<> onBoost, Handler<float> onRotate)
{
    centralPanel->Subscribe(onRotate);
    collectableFooterPanel->Subscribe(onProcess, onComplete, onBoost);
}
void CollectableFrameView::Hide()
{
    commonPanel->Hide();
    centralPanel->Hide();
    collectableFooterPanel->Hide();
}
void CollectableFrameView::Unsubscribe()
{
    commonPanel->Unsubscribe();
    centralPanel->Unsubscribe();
    collectableFooterPanel->Unsubscribe();
}

// ---------------------------------------------------------------- shown and hidden

void CollectableFrameController::Open(Ref<ICollectable> collectable, Handler<ICollectable&> onCollectableChange, int baseId)
{
    // The base comes first: it sets Collectable, which the next line uses, and mails surplus items
    // before the panel gets the container.
    PreviewedFrameController::Open(collectable, onCollectableChange, baseId);
    view->Open(*Collectable, {this, &CollectableFrameController::OnContentChange}, {this, &CollectableFrameController::OnItemTransfer});
}
void CollectableFrameController::Show()
{
    // Hide clears the shared target, so it is set again each time the window is shown.
    SetTarget(Collectable.Get());
    CreatePreview();
    view->Show(*Collectable);
}
void CollectableFrameController::Subscribe()
{
    using Me = CollectableFrameController;
    view->Subscribe({this, &Me::OnProcessClick}, {this, &Me::OnCompleteClick}, {this, &Me::OnBoostClick}, {this, &Me::OnRotate});
    ListenToWork(true);
    UpdateBottom();                                              // the work may have ended under a popup
}
void CollectableFrameController::Unsubscribe()
{
    PreviewedFrameController::Unsubscribe();
    // Hide sets Collectable to null, and then there is no timer to reach through it.
    if (Collectable)
        ListenToWork(false);
}

// ---------------------------------------------------------------- updates

void CollectableFrameController::ListenToWork(bool listens)
{
    Ref<core::ITimer> work = Collectable->GetProcessTimer();
    // An order has no timer when there is no work to wait for.
    if (!work)
        return;
    // Only the third handler is given. Unsubscribe gets the same three arguments, so that it
    // matches this subscription.
    if (listens)
        work->Subscribe({}, {}, {this, &CollectableFrameController::UpdateBottom});
    else
        work->Unsubscribe({}, {}, {this, &CollectableFrameController::UpdateBottom});
}
void CollectableFrameController::UpdateBottom() { view->UpdateBottom(*Collectable); }
void CollectableFrameController::OnContentChange(player::InventoryItem& item)
{
    TellFull(*Collectable, item);
    UpdateBottom();
}

// ---------------------------------------------------------------- buttons

void CollectableFrameController::OnProcessClick()
{
    Collectable->Process();
    Tell::collectable_process(Collectable->GetModel().GetId(), PlayerLevel());
    // The timer is asked for after Process, which can change it. Without one there is nothing to
    // wait for, and the window closes.
    if (!Collectable->GetProcessTimer())
        return ui::GoBack();
    UpdateBottom();
    // Subscribe ran before this work began and may have found no timer, so the end of the work is
    // listened to from here.
    ListenToWork(true);
}
void CollectableFrameController::OnCompleteClick()
{
    // The report comes before Finish, because closing the window clears Collectable.
    Tell::collectable_complete(Collectable->GetModel().GetId(), PlayerLevel());
    Finish();
}
void CollectableFrameController::OnBoostClick()
{
    // This is sent before the payment, so it also counts boosts that the player couldn't pay for.
    Tell::collectable_boost(Collectable->GetModel().GetId(), PlayerLevel());
    if (!PayBoost(*Collectable))
        return SendToShop();
    Finish();
}
// Closes the window first: what the order gives may open another one.
void CollectableFrameController::Finish()
{
    const Ref<ICollectable> order = Collectable;                 // a hidden window has none
    ui::GoBack();
    order->Complete();
}

}
