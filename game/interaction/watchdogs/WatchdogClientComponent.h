#pragma once
#include "game/core/pools/PoolableObject.h"

namespace interaction { class InteractionModelContainerBase; struct IInteractionModelElement; }

namespace interaction {

using ModelContainer = std::shared_ptr<InteractionModelContainerBase>;

// A component that shows or drives what its object is. It hears of it before the object's OnPop.
struct IWatchdogable
{
    virtual ~IWatchdogable() = default;
    virtual void AddModel(const ModelContainer& model) = 0;
    virtual void RemoveModel() = 0;
};

// What is saved of a thing. It stands on a pooled object, makes its model each time the object comes from its pool, and knows what of it is saved.
class WatchdogClientComponent : public Component, public core::IPoolable
{
public:
    using Callback = Handler<WatchdogClientComponent&>;
    // What the watchdog does when the object has changed, and when it has died or gone back.
    Callback UpdateDataCallback, DeleteDataCallback;

    const ModelContainer& Model() const { return model; }
    const Ref<core::PoolableObject>& PoolableObject() const { return poolableObject; }
    // The row that it is saved in; -1: none.
    int64_t DataBaseRowId() const;
    // Once in each life.
    void UpdateRowId(int64_t rowId);
    // The values to save.
    virtual Value::List GetParams() = 0;

    // ---- for the watchdog: it is new, or new with values, or was saved; and it goes
    void Default(const Value::List* data = nullptr);
    void DefaultWithParams(const Value::List& data) { Default(&data); }
    virtual void Restore(int64_t id, const Value::List& data);
    void CleanUp();

    void OnPush() override;

protected:
    void Created() override;
    // Data is empty for a new object without values. What was saved comes as texts.
    virtual ModelContainer CreateModel(const Value::List* data);
    // Its model has come back, and nobody else knows of it yet.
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

// Something that is saved by being there.
class SimpleWatchdogClient : public WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }
};

}
