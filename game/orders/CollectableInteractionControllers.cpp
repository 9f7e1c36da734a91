/*
 * Ties things and traders in the world to their orders. A model element holds the current order,
 * and the controllers fetch it from their model container to open the order's window when the
 * player works on the thing. A trader also follows the life timer of his order: when it ends,
 * SelectCollectable draws the next one, at once or, if a trade window is open, after that has
 * closed. Enabled and Disabled frame this, since the subscriptions to the manager, the timer and
 * the windows must not outlive the enabled state.
 */
#include "game/orders/CollectableInteractionControllers.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/orders/CollectableManager.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows { class CollectableWindowController; class TradeWindowController; }

namespace orders {

using namespace interaction;
using ui::WindowsManager;
using windows::TradeWindowController;

COMPONENT(OldMineGateInteractionController)
COMPONENT(BrokenRadioInteractionController)
COMPONENT(TradeInteractionController)

// ---- the element with the order
static Ref<ICollectable> FindOrMake(int recipeId)
{
    CollectableManager& orders = The<CollectableManager>();
    Ref<ICollectable> known = orders.GetCollectable(recipeId);
    // The search by id makes nothing, so the second call is what creates the order, under a fresh
    // Guid.
    return known ? known : orders.GetCollectable(Guid::New(), recipeId);
}
// The Guid is copied once and stays right, because an order that takes the place of this one keeps
// the Guid.
CollectableInteractionModelElement::CollectableInteractionModelElement(Ref<ICollectable> collectable, int baseId)
    : uuid(collectable->GetUuid()), collectable(collectable), baseId(baseId)
{
    // Harmless for an order that comes from the save and was offered before, as Start does nothing
    // then.
    collectable->Start();
}
CollectableInteractionModelElement::CollectableInteractionModelElement(int recipeId) : CollectableInteractionModelElement(FindOrMake(recipeId), recipeId) {}
CollectableInteractionModelElement::CollectableInteractionModelElement(const Guid& uuid, int recipeId)
    : CollectableInteractionModelElement(The<CollectableManager>().GetCollectable(uuid, recipeId), recipeId) {}

void CollectableInteractionModelElement::UpdateCollectable(ICollectable& value)
{
    // A mere change of status arrives with the same object, and the event is not raised for it.
    if (collectable == &value)
        return;
    // Set before the event, so that a listener who asks for Collectable() gets the new order.
    collectable = value;
    OnCollectableUpdatedEvent.Raise(value);
}
// There is always an order to dereference: when no other is drawn, the manager makes a new one
// from the present model.
void CollectableInteractionModelElement::SelectNextCollectableByMass() { UpdateCollectable(*The<CollectableManager>().GetNextByMass(*collectable, baseId)); }

static CollectableInteractionModelElement* OrderOf(const InteractionControllerBase& thing)
{
    return thing.ModelContainer() ? thing.ModelContainer()->GetElement<CollectableInteractionModelElement>() : nullptr;
}

// ---- things
static std::string PreviewOf(const core::IPoolIdentifier& id) { return id.ToString() + core::Const::PREFAB_PREVIEW_POSTFIX; }

void CollectableInteractionController::Interact(BaseInteractionInfo& info)
{
    if (!info.HasElement<WorkInteractionInfoElement>())
        return WorkInteractionControllerBase::Interact(info);
    auto* order = OrderOf(*this);
    if (!order)
        return;
    CollectableView& view = order->Collectable()->GetView();
    // The view is filled before the window opens, so the window finds the thing and its preview
    // from the start.
    view.SetPoolableObject(PObject());
    view.PrewiewPrefabName = PreviewOf(PoolId());
    // The family goes along with the order, because the present order may be a different member of
    // it.
    WindowsManager::Open<windows::CollectableWindowController>(CollectableConfig{order->Collectable(), order->BaseId()}, false);
}

void OldMineGateInteractionController::Enabled()
{
    // Only Completed counts. With PendingComplete the gate stays, as the player still has to come
    // for the reward.
    if (auto* order = OrderOf(*this); order && order->Collectable()->GetStatus() == CollectableStatus::Completed)
        PObject()->Release();
}

void BrokenRadioInteractionController::Interact(BaseInteractionInfo& info)
{
    bool isBuilt = ModelContainer() && ModelContainer()->GetElement<IConstructionInteractionModelElement>();
    // Working on a radio that is not built does nothing here. A built one opens its order, and
    // interactions without the work element go on to the base class.
    if (isBuilt || !info.HasElement<WorkInteractionInfoElement>())
        CollectableInteractionController::Interact(info);
}
void BrokenRadioInteractionController::OnPop(core::PoolableObject& po)
{
    CollectableInteractionController::OnPop(po);
    // Set as soon as the radio leaves the pool, so the view has a preview before the first
    // interaction.
    if (auto* order = OrderOf(*this))
        order->Collectable()->GetView().PrewiewPrefabName = PreviewOf(po.ID());
}
void BrokenRadioInteractionController::OnPush()
{
    CollectableInteractionController::OnPush();
    RemoveModel();
}

// ---- traders
CollectableInteractionModelElement* TradeInteractionController::Order() const { return OrderOf(*this); }
void TradeInteractionController::Interact(BaseInteractionInfo& info)
{
    if (auto* order = info.HasElement<WorkInteractionInfoElement>() ? Order() : nullptr)
        WindowsManager::Open<TradeWindowController>(CollectableConfig{order->Collectable(), order->BaseId()}, false);
    // The base class gets its turn in every case, also when the window has just been opened.
    WorkInteractionControllerBase::Interact(info);
}
void TradeInteractionController::Enabled()
{
    if (!Order())
        return;
    // Runs before the subscription below, so changes caused by this first selection don't come
    // back to OnCollectableUpdate. The element already has the new order by then.
    SelectCollectable();
    The<CollectableManager>().OnCollectableChange.Add(this, &TradeInteractionController::OnCollectableUpdate);
}
void TradeInteractionController::Disabled()
{
    // The manager may be absent by now, so it is asked for with Get and tested.
    if (Ref<CollectableManager> orders = core::Dependency::Get<CollectableManager>())
        orders->OnCollectableChange.Remove(this, &TradeInteractionController::OnCollectableUpdate);
    // The timer may have run out while the window was open, and then OnTradeClose is still
    // waiting.
    WindowsManager::OnOpenWindow.Remove(this, &TradeInteractionController::OnTradeClose);
    if (_timer)
        _timer->Unsubscribe({}, {}, {this, &TradeInteractionController::OnTimerComplete});
}
void TradeInteractionController::SelectCollectable()
{
    // This method runs again and again, and the order may still have the same timer. Without this
    // step it would be subscribed twice.
    if (_timer)
        _timer->Unsubscribe({}, {}, {this, &TradeInteractionController::OnTimerComplete});
    if (auto* order = Order())
    {
        _timer = order->Collectable()->GetLifeTimer();
        // A missing timer and one that has stopped count alike: another order is drawn and
        // started.
        if (!_timer || !_timer->IsRunning())
        {
            order->SelectNextCollectableByMass();
            order->Collectable()->Start();
            // Read again, because the former timer belonged to the order that has just been
            // replaced.
            _timer = order->Collectable()->GetLifeTimer();
        }
    }
    if (_timer)
        _timer->Subscribe({}, {}, {this, &TradeInteractionController::OnTimerComplete});
}
void TradeInteractionController::OnTimerComplete()
{
    // The order must not change under the player's eyes, so the selection waits for the window to
    // close.
    if (WindowsManager::IsOpened<TradeWindowController>())
        WindowsManager::OnOpenWindow.Add(this, &TradeInteractionController::OnTradeClose);
    else
        SelectCollectable();
}
void TradeInteractionController::OnTradeClose(Ref<ui::IWindowController>, Ref<ui::IWindowController>, bool, bool)
{
    // The event also comes for other windows; the wait goes on as long as a trade window is open.
    if (WindowsManager::IsOpened<TradeWindowController>())
        return;
    // Removed before selecting, so that one expiry leads to one selection.
    WindowsManager::OnOpenWindow.Remove(this, &TradeInteractionController::OnTradeClose);
    SelectCollectable();
}
void TradeInteractionController::OnCollectableUpdate(ICollectable& collectable)
{
    // The manager reports the changes of all orders, so the Guid picks out this trader's. An order
    // put in place elsewhere under the same Guid reaches the element this way.
    if (auto* order = Order(); order && order->UUID() == collectable.GetUuid())
        order->UpdateCollectable(collectable);
}

}
