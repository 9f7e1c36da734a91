#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/IInitializable.h"
#include "game/orders/ICollectable.h"

namespace orders {

class ModelProvider;

// Knows all orders, by the identity of who asks, and keeps them in the save.
class CollectableManager : public Mortal, public core::IInitializable
{
public:
    // The status of one has changed. The save doesn't know it yet.
    Event<ICollectable&> OnCollectableChange;

    CollectableManager();
    ~CollectableManager() override;
    void Initialize(Handler<> onInitialize) override;
    // Another game begins: its orders are those of its save.
    void Reset();
    // Takes up those of the save that it doesn't know yet.
    void Restore();

    // Whatever is asked for under that identity; a new one when there is nothing yet, or nothing that could be filled.
    Ref<ICollectable> GetCollectable(const Guid& guid, int collectableId);
    // The first of that id; may be none.
    Ref<ICollectable> GetCollectable(int collectableId) const;
    // The one of that level in a family.
    Ref<ICollectable> GetCollectable(const Guid& guid, int baseId, int level);
    // None when there is no such order.
    CollectableStatus GetCollectableStatus(int collectableId) const;

    // ---- another one takes its place, under the same identity, and has to be started; the player gets back what was in it
    // Of the next level. The present one stays when it is the last.
    Ref<ICollectable> GetNext(ICollectable& collectable);
    // Another one of that family, drawn by weight. When there is no other, the same begins anew.
    Ref<ICollectable> GetNextByMass(ICollectable& collectable, int baseCollectable);
    bool HasOther(const ICollectable& collectable, int baseCollectable) const;

private:
    void Forget();
    Ref<ICollectable> CreateCollectable(const Guid& guid, const ICollectableModel& model);
    // Without a target it stays.
    Ref<ICollectable> Replace(ICollectable& source, const ICollectableModel* target);
    std::shared_ptr<ICollectable> Make(const Guid& uuid, const Guid& container, CollectableStatus status, const ICollectableModel& model, int repeats);
    void OnCollectableUpdate(ICollectable& collectable);

    std::unique_ptr<ModelProvider> _modelProvider;
    OrderedMap<Guid, std::shared_ptr<ICollectable>> _collectables;
};

}
