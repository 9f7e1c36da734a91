/*
 * Keeps one order per identity, tying a model from the game's data to a container in a memory
 * repository. Asking for an order returns the one already there or puts a new one; moving on picks
 * another model and replaces the former under the same identity. A new order has the status None
 * until Start, and each change of status is raised through the manager's event. Orders hold the
 * manager, model and container by reference, so all three must outlive them.
 */
#include "game/quests/CollectableManager.h"
#include "game/config/balance/DataBase.h"
#include "game/core/tools/RangeList.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/PlayerDataDb.h"

namespace quests {

using config::CollectableModel;
using player::ContainerModel;

namespace {
// Each line of what an order asks for has a cell of its own.
struct CollectableContainer : ICollectableContainer
{
    ContainerModel& container;
    const config::ReceiptModel* receipt;
    CollectableContainer(ContainerModel& container, const config::ReceiptModel* receipt) : container(container), receipt(receipt) {}

    ContainerModel& GetContainer() const override { return container; }
    bool IsComplete() const override
    {
        // An order without a receipt is never complete, nor is one whose container is still empty.
        if (container.IsEmpty() || !receipt)
            return false;
        int cell = 0;
        // Line and cell are matched by position. If 5 wood and 3 stone are asked for, cell 0 must
        // hold at least 5 wood and cell 1 at least 3 stone; the same goods in swapped cells don't
        // count.
        return std::ranges::all_of(receipt->resources, [&](const config::Receipt& line) {
            player::ItemPtr item = container[cell++];
            return item && item->ItemAsset().GetId() == line.id && item->Amount() >= line.count;
        });
    }
};

class Collectable : public Mortal, public ICollectable
{
public:
    Collectable(CollectableManager& manager, const Guid& uuid, const CollectableModel& model, ContainerModel& container)
        : manager(manager), uuid(uuid), model(model), container(container, model.receipt) {}

    const Guid& GetUuid() const override { return uuid; }
    CollectableStatus GetStatus() const override { return status; }
    const CollectableModel& GetModel() const override { return model; }
    const ICollectableContainer& GetContainer() const override { return container; }
    CollectableView& GetView() override { return view; }
    Ref<core::ITimer> GetLifeTimer() const override { return lifeTimer; }

    void Start() override
    {
        // Only a new order can start. A second call, or one after Complete, neither sets up the
        // timer nor raises the event again.
        if (status != CollectableStatus::None)
            return;
        // With a lifeTime of 0 or less no timer is made, and GetLifeTimer stays empty.
        if (model.lifeTime > 0)
        {
            // The name depends on the identity alone, so an order that later takes this one's
            // place asks for the same timer.
            lifeTimer = The<core::ITimerManager>().GetOrCreateTimer("collectable_life_" + uuid.ToText());
            lifeTimer->Setup({.local = true, .loopSpan = TimeSpan::FromSeconds(model.lifeTime)});
        }
        // Comes after the timer, so that listeners to the event already find it through
        // GetLifeTimer.
        Become(CollectableStatus::Started);
    }
    // Doesn't look at the container: the caller has to ask IsComplete first if that matters.
    void Complete() override { Become(CollectableStatus::Completed); }

private:
    void Become(CollectableStatus value)
    {
        // Set before the event is raised, so that a listener who asks for the status gets the new
        // one.
        status = value;
        manager.OnCollectableChange.Raise(*this);
    }

    CollectableManager& manager;
    const Guid uuid;
    // Refers to the entry in the game's data, not to a copy; the manager compares models by
    // address.
    const CollectableModel& model;
    const CollectableContainer container;
    CollectableView view;
    CollectableStatus status = CollectableStatus::None;
    Ref<core::ITimer> lifeTimer;
};
}

// The first that the condition holds for; empty when there is none.
template<class F> static const CollectableModel* Find(F condition)
{
    for (const CollectableModel& model : The<player::ItemsDatabase>().Source().Collectables)
        if (condition(model))
            return &model;
    return nullptr;
}
// For ids that must exist: throws instead of returning null.
static const CollectableModel& Known(int id)
{
    const CollectableModel* model = Find([id](const CollectableModel& each) { return each.id == id; });
    return model ? *model : throw std::out_of_range(Format("the game's data has no order {0}", id));
}
// Null when the family has no such level, for example after its last one.
static const CollectableModel* OfLevel(int baseCollectable, int level)
{
    return Find([&](const CollectableModel& each) { return each.baseCollectable == baseCollectable && each.level == level; });
}

void CollectableManager::Initialize(Handler<> onInitialize)
{
    The<save::PlayerDataDb>().OnClear.Add(this, &CollectableManager::Forget);
    onInitialize();
}
// Drops the orders only. Their containers stay in the repository, and Put empties them when the
// identity is used again.
void CollectableManager::Forget() { _collectables.clear(); }

Ref<ICollectable> CollectableManager::Put(const Guid& uuid, const CollectableModel& model)
{
    constexpr int MAX_CONTAINER_SIZE = 10;
    player::IItemsRepository& repository = containers;
    Ref<ContainerModel> container = repository.GetContainer<ContainerModel>(uuid);
    if (!container)
        container = repository.AddContainer<ContainerModel>(uuid, MAX_CONTAINER_SIZE, player::ContainerType::Collectable);
    // The container may come from the former order of this identity, so what was brought for that
    // one is destroyed.
    for (int cell = 0; cell < container->Size(); cell++)
        container->DestroyItem(cell);
    auto made = std::make_shared<Collectable>(*this, uuid, model, *container);
    // The map holds the owning pointer, so overwriting an entry releases the former order.
    _collectables[uuid] = made;
    return made.get();
}
Ref<ICollectable> CollectableManager::Replace(const ICollectable& former, const CollectableModel* model)
{
    // Without a successor the same model is put again, as a fresh order with an empty container.
    if (!model)
        LogError(Format("no order comes after {0}", former.GetModel().id));
    // A copy, because GetUuid refers to a member of the former order, which Put releases. The
    // model needs none, since it lives in the game's data.
    Guid uuid = former.GetUuid();                        // the former one goes
    return Put(uuid, model ? *model : former.GetModel());
}

Ref<ICollectable> CollectableManager::GetCollectable(const Guid& uuid, int collectableId)
{
    auto known = _collectables.find(uuid);
    // An order already there wins, even if its model isn't the one asked for. The id is looked up
    // only when a new order is needed, so only then can an unknown one throw.
    return known != _collectables.end() ? known->second.get() : Put(uuid, Known(collectableId));
}
Ref<ICollectable> CollectableManager::GetCollectable(int collectableId) const
{
    for (const auto& [uuid, collectable] : _collectables)
        if (collectable->GetModel().id == collectableId)
            return collectable.get();
    return nullptr;
}
Ref<ICollectable> CollectableManager::GetCollectable(const Guid& uuid, int baseId, int level)
{
    // baseId may be any order of the family: if order 7 has baseCollectable 3, then level 2 means
    // the model with baseCollectable 3 and level 2.
    const CollectableModel* model = OfLevel(Known(baseId).baseCollectable, level);
    Ref<ICollectable> known = GetCollectable(uuid, model ? model->id : baseId);
    // An order of another level is replaced and loses its goods; one that already fits is returned
    // untouched. Without such a level, whatever is there stays.
    return !model || &known->GetModel() == model ? known : Replace(*known, model);
}
CollectableStatus CollectableManager::GetCollectableStatus(int collectableId) const
{
    Ref<ICollectable> collectable = GetCollectable(collectableId);
    return collectable ? collectable->GetStatus() : CollectableStatus::None;
}

Ref<ICollectable> CollectableManager::GetNext(const ICollectable& collectable)
{
    return Replace(collectable, OfLevel(collectable.GetModel().baseCollectable, collectable.GetModel().level + 1));
}
Ref<ICollectable> CollectableManager::GetNextByMass(const ICollectable& collectable, int baseCollectable)
{
    core::RangeList<const CollectableModel*> others;
    for (const CollectableModel& model : The<player::ItemsDatabase>().Source().Collectables)
        if (model.baseCollectable == baseCollectable && &model != &collectable.GetModel())
            others.Add(model.mass, &model);
    return Replace(collectable, others.IsEmpty() ? nullptr : others.Evalute(false));
}

}
