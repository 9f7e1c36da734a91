#pragma once
#include "game/core/pools/PoolableObject.h"

namespace interaction { class InteractionModelContainerBase; struct IInteractionModelElement; }

namespace interaction {

using ModelContainer = std::shared_ptr<InteractionModelContainerBase>;

// A component that needs the model of its object. AddModel is called before the object's OnPop.
struct IWatchdogable
{
    virtual ~IWatchdogable() = default;
    virtual void AddModel(const ModelContainer& model) = 0;
    virtual void RemoveModel() = 0;
};

// Stands on a pooled object. Makes the object's model each time it comes from its pool, and says what of that is saved (GetParams). The PoolWatchdog beside the pool
// does the saving.
class WatchdogClientComponent : public Component, public core::IPoolable
{
public:
    using Callback = Handler<WatchdogClientComponent&>;
    // Set by the watchdog, which saves the object anew when it has changed, and deletes its row when it has died or gone back to its pool.
    Callback UpdateDataCallback, DeleteDataCallback;

    const ModelContainer& Model() const { return model; }
    const Ref<core::PoolableObject>& PoolableObject() const { return poolableObject; }
    // The row in which it is saved; -1: none.
    int64_t DataBaseRowId() const;
    // Can be called once after each time that the object comes from its pool.
    void UpdateRowId(int64_t rowId);
    // The values to save.
    virtual Value::List GetParams() = 0;

    // ---- called by the watchdog: a new object, a new one with values, a saved one; and it goes back to its pool
    void Default(const Value::List* data = nullptr);
    void DefaultWithParams(const Value::List& data) { Default(&data); }
    virtual void Restore(int64_t id, const Value::List& data);
    void CleanUp();

    void OnPush() override;

protected:
    void Created() override;
    // `data` is empty for a new object without values. Saved values are texts.
    virtual ModelContainer CreateModel(const Value::List* data);
    // The model of a saved object was made, and no other component has it yet.
    virtual void OnAfterRestore() {}

private:
    void TakeModel(ModelContainer newModel);
    void Distribute();
    void Listen(bool value);
    void OnElementChanged(InteractionModelContainerBase&, IInteractionModelElement& element);
    void OnDead() { DeleteDataCallback(*this); }

    std::vector<Ref<IWatchdogable>> _watchdogables;
    ModelContainer model;
    Ref<core::PoolableObject> poolableObject;
};

// For things of which only the place is saved.
class SimpleWatchdogClient : public WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }
};

}
