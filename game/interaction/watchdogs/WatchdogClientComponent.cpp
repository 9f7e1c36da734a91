/*
 * Makes a pooled object's model, shares it with the watchdogable parts and reports its changes.
 * Default and Restore both run TakeModel, which lets go of the former model, and then Distribute,
 * which starts listening and hands out the new one. From then on changes go to UpdateDataCallback,
 * and death or return to the pool to DeleteDataCallback. The watchdog must have set both callbacks
 * before.
 */
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/interaction/InteractionModelContainerBase.h"

namespace interaction {

COMPONENT(WatchdogClientComponent)
COMPONENT(SimpleWatchdogClient)

void WatchdogClientComponent::Created()
{
    poolableObject = Object().Get<core::PoolableObject>();
    _watchdogables = Object().GetAllInChildren<IWatchdogable>(true);
}

int64_t WatchdogClientComponent::DataBaseRowId() const
{
    auto* row = model ? model->GetElement<DataRowIdInteractionModelElement>() : nullptr;
    return row ? row->RowId : -1;
}
// Needs a model, so it can't come before Default or Restore.
void WatchdogClientComponent::UpdateRowId(int64_t rowId) { model->AddElement(std::make_shared<DataRowIdInteractionModelElement>(rowId)); }

ModelContainer WatchdogClientComponent::CreateModel(const Value::List*) { return std::make_shared<InteractionModelContainerBase>(); }
void WatchdogClientComponent::Default(const Value::List* data)
{
    TakeModel(CreateModel(data));
    Distribute();
}
void WatchdogClientComponent::Restore(int64_t id, const Value::List& data)
{
    TakeModel(CreateModel(&data));
    // The id and whatever OnAfterRestore changes go in before Distribute starts to listen, so
    // restoring them doesn't save the row again.
    UpdateRowId(id);
    OnAfterRestore();
    Distribute();
}

void WatchdogClientComponent::TakeModel(ModelContainer newModel)
{
    Listen(false);                                       // others may still have the former model, which isn't this object's any more
    model = std::move(newModel);
}
void WatchdogClientComponent::Distribute()
{
    Listen(true);
    for (const Ref<IWatchdogable>& part : _watchdogables)
        part->AddModel(model);
}
void WatchdogClientComponent::Listen(bool value)
{
    if (!model)
        return;
    auto change = [&](auto& event, auto operation) { value ? event.Add(this, operation) : event.Remove(this, operation); };
    change(model->OnElementChangedEvent, &WatchdogClientComponent::OnElementChanged);
    // Deaths are heard from the damageable elements that the model holds at this moment. One added
    // later is not subscribed here.
    for (IDamageableInteractionModelElement* element : model->GetElements<IDamageableInteractionModelElement>())
        change(element->OnDeadEvent, &WatchdogClientComponent::OnDead);
}
void WatchdogClientComponent::CleanUp()
{
    for (const Ref<IWatchdogable>& part : _watchdogables)
        part->RemoveModel();
}

void WatchdogClientComponent::OnElementChanged(InteractionModelContainerBase&, IInteractionModelElement& element)
{
    // A stroke that leaves the element alive is saved. A deadly one is not, because OnDead has the
    // row deleted.
    auto* damageable = dynamic_cast<IDamageableInteractionModelElement*>(&element);
    if (!damageable || !damageable->IsDead())
        UpdateDataCallback(*this);
}
void WatchdogClientComponent::OnPush()
{
    IPoolable::OnPush();
    // For an object that has died this is the second call, so the callback has to cope with a row
    // that is already deleted.
    DeleteDataCallback(*this);
}

}
