/*
 * Decides whether furniture may be moved or taken down, and gives out the values with which
 * another piece can take over its orders or contents. The answers come from elements of the
 * brick's model; Element gives null when the model or the element is absent, and each method has
 * an answer for that case. A chest also remembers that it was handed over, so HandOver must run
 * before OnPush if its contents are to stay.
 */
#include "game/building/Furniture.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/orders/CollectableInteractionControllers.h"
#include "game/orders/CollectableManager.h"
#include "game/things/BenchInteractionController.h"

namespace building {

using interaction::IUuidProviderInteractionModelElement;
using interaction::PermanentContainerInteractionModelElement;
using things::CraftQueueInteractionModelElement;

COMPONENT(BrickFurniture)
COMPONENT(BrickBench)
COMPONENT(StorageBrick)
COMPONENT(BrickCollectable)

template<class T> static T* Element(const BrickBase& brick) { return brick.Model() ? brick.Model()->GetElement<T>() : nullptr; }

Guid BrickFurniture::UUID() const
{
    auto* element = Element<IUuidProviderInteractionModelElement>(*this);
    return element ? element->UUID() : Guid();
}
// Without a model the list still has one value, the text of the empty Guid.
Value::List BrickFurniture::HandOver() { return {UUID().ToText()}; }

// ---- benches
bool BrickBench::IsBusy() const
{
    auto* orders = Element<CraftQueueInteractionModelElement>(*this);
    // A bench without a queue counts as idle, so it can be moved and taken down.
    return orders && orders->IsBusy();
}
Value::List BrickBench::HandOver()
{
    auto* orders = Element<CraftQueueInteractionModelElement>(*this);
    // Identity first, then size: the order in which BenchWatchdogClient reads its saved values. It
    // takes the size only from a list of exactly two.
    return orders ? Value::List{orders->UUID().ToText(), orders->Size()} : Value::List{};
}
void BrickBench::OnDelete()
{
    // The queue is reached through the model, so it is destroyed before the base class has its
    // turn.
    if (auto* orders = Element<CraftQueueInteractionModelElement>(*this); orders && orders->CraftQueue())
        orders->CraftQueue()->Destroy();
    BrickFurniture::OnDelete();
}

// ---- chests
bool StorageBrick::CanBeRemoved() const
{
    auto* inside = Element<PermanentContainerInteractionModelElement>(*this);
    return !inside || inside->CanBeRemoved();
}
Value::List StorageBrick::HandOver()
{
    // Holds until the next OnPush, which then spares the container.
    _hasHeir = true;
    return BrickFurniture::HandOver();
}
void StorageBrick::OnPush()
{
    BrickFurniture::OnPush();
    auto* inside = Element<PermanentContainerInteractionModelElement>(*this);
    // The exchange stands first so that the flag is cleared even when there is no container. One
    // handover thus spares the contents for one push only; the next push removes them again.
    if (!std::exchange(_hasHeir, false) && inside)
        inside->RemoveContainer();
}

// ---- furniture with an order
bool BrickCollectable::CanBeRemoved() const
{
    auto* order = Element<orders::CollectableInteractionModelElement>(*this);
    // A piece without an order can go at once; otherwise the order's container must be empty.
    return !order || !order->Collectable() || order->Collectable()->GetContainer().GetContainer().IsEmpty();
}

}
