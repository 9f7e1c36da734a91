/*
 * Switches an object on or off with the completion of one order: the status is read on enabling,
 * and later changes arrive through the manager's event until this is disabled.
 */
#include "game/orders/ThereAfterOrder.h"
#include "game/core/Dependency.h"
#include "game/orders/CollectableManager.h"

namespace orders {

COMPONENT(ThereAfterOrder, _what, _receiptId)

void ThereAfterOrder::Enabled()
{
    Ref<CollectableManager> orders = core::Dependency::Get<CollectableManager>();
    if (!orders)
        return;
    _what->SetActive(orders->GetCollectableStatus(_receiptId) == CollectableStatus::Completed);
    orders->OnCollectableChange.Add(this, &ThereAfterOrder::OnOrderChange);
}
void ThereAfterOrder::Disabled()
{
    if (Ref<CollectableManager> orders = core::Dependency::Get<CollectableManager>())
        orders->OnCollectableChange.Remove(this, &ThereAfterOrder::OnOrderChange);
}
void ThereAfterOrder::OnOrderChange(ICollectable& order)
{
    // Goes by the model's own id, so other levels of the same family change nothing.
    if (order.GetModel().GetId() == _receiptId)
        _what->SetActive(order.GetStatus() == CollectableStatus::Completed);
}

}
