#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/IInitializable.h"
#include "game/orders/ICollectable.h"

namespace orders {

class ModelProvider;

// Has all orders, by the Guids of those who ask for something, and stores them in the save.
class CollectableManager : public Mortal, public core::IInitializable
{
public:
    // Raised when the status of an order has changed, before that is saved.
    Event<ICollectable&> OnCollectableChange;

    CollectableManager();
    ~CollectableManager() override;
    void Initialize(Handler<> onInitialize) override;
    // Forgets all orders, and reads those of the save, because another game begins.
    void Reset();
    // Reads the orders of the save that it doesn't have yet.
    void Restore();

    // The order with that Guid, whatever its id is. Makes one of the id when there is none, or when the present one can't be filled.
    Ref<ICollectable> GetCollectable(const Guid& guid, int collectableId);
    // The first order of that id; none when there is none.
    Ref<ICollectable> GetCollectable(int collectableId) const;
    // The order with that Guid, at that level of the family.
    Ref<ICollectable> GetCollectable(const Guid& guid, int baseId, int level);
    // CollectableStatus::None when there is no such order.
    CollectableStatus GetCollectableStatus(int collectableId) const;

    // ---- another order takes its place, with the same Guid, and has to be started; the player gets back the items that were in it
    // The order of the next level. The last one stays.
    Ref<ICollectable> GetNext(ICollectable& collectable);
    // Another order of the family, drawn by weight. When there is no other, the same one begins anew.
    Ref<ICollectable> GetNextByMass(ICollectable& collectable, int baseCollectable);
    bool HasOther(const ICollectable& collectable, int baseCollectable) const;

private:
    void Forget();
    Ref<ICollectable> CreateCollectable(const Guid& guid, const ICollectableModel& model);
    // Without a target the present order stays.
    Ref<ICollectable> Replace(ICollectable& source, const ICollectableModel* target);
    std::shared_ptr<ICollectable> Make(const Guid& uuid, const Guid& container, CollectableStatus status, const ICollectableModel& model, int repeats);
    void OnCollectableUpdate(ICollectable& collectable);

    std::unique_ptr<ModelProvider> _modelProvider;
    OrderedMap<Guid, std::shared_ptr<ICollectable>> _collectables;
};

}
