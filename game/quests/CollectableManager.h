#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/IInitializable.h"
#include "game/core/timers/ITimerManager.h"
#include "game/player/containers/MemoryRepository.h"

namespace config { class CollectableModel; }
namespace core { class PoolableObject; }

namespace quests {

enum class CollectableStatus { None, Started, Processed, PendingComplete, Completed };

// What an order has got so far.
struct ICollectableContainer
{
    virtual ~ICollectableContainer() = default;
    virtual player::ContainerModel& GetContainer() const = 0;
    // All that it asks for.
    virtual bool IsComplete() const = 0;
};
// Who asks, as its window shows them.
struct CollectableView
{
    std::string PrewiewPrefabName;
    Ref<core::PoolableObject> PoolableObject;
    void SetPoolableObject(Ref<core::PoolableObject> value) { PoolableObject = value; }
};

// An order: something in the world asks for goods.
struct ICollectable
{
    virtual ~ICollectable() = default;
    virtual const Guid& GetUuid() const = 0;
    virtual CollectableStatus GetStatus() const = 0;
    virtual const config::CollectableModel& GetModel() const = 0;
    virtual const ICollectableContainer& GetContainer() const = 0;
    virtual CollectableView& GetView() = 0;
    // How long it is still offered; none: for ever, or it is over.
    virtual Ref<core::ITimer> GetLifeTimer() const = 0;
    // It is offered from now on.
    virtual void Start() = 0;
    virtual void Complete() = 0;
};

// Knows all orders, by the identity of who asks. So far they are forgotten with the game, but for how long they are offered.
class CollectableManager : public Mortal, public core::IInitializable
{
public:
    // The status of one has changed.
    Event<ICollectable&> OnCollectableChange;

    void Initialize(Handler<> onInitialize) override;

    // Whatever is asked for under that identity; a new one of that model when there is nothing yet.
    Ref<ICollectable> GetCollectable(const Guid& uuid, int collectableId);
    // The first of that model; may be none.
    Ref<ICollectable> GetCollectable(int collectableId) const;
    // The one of that level in a family.
    Ref<ICollectable> GetCollectable(const Guid& uuid, int baseId, int level);
    // None when there is no such order.
    CollectableStatus GetCollectableStatus(int collectableId) const;

    // ---- another one takes its place, under the same identity, and has to be started
    // Of the next level.
    Ref<ICollectable> GetNext(const ICollectable& collectable);
    // Of that family, drawn by weight, and another one if there is another.
    Ref<ICollectable> GetNextByMass(const ICollectable& collectable, int baseCollectable);

private:
    using Model = config::CollectableModel;
    Ref<ICollectable> Put(const Guid& uuid, const Model& model);
    Ref<ICollectable> Replace(const ICollectable& former, const Model* model);
    void Forget();

    player::MemoryRepository containers;
    OrderedMap<Guid, std::shared_ptr<ICollectable>> _collectables;
};

}
