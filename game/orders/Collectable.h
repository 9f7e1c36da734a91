#pragma once
#include "game/orders/CollectableContainer.h"

namespace orders {

// An order. Its two timers are named after its Guid, and go on while the game is closed.
class Collectable final : public Mortal, public ICollectable
{
public:
    static constexpr int MAX_CONTAINER_SIZE = 10;
    using OnUpdate = Handler<ICollectable&>;

    // Makes a new order, or one from the save. When its work has ended since, `onCollectableUpdate` is called from here.
    Collectable(const Guid& uuid, const Guid& containerUuid, CollectableStatus status, const ICollectableModel& model, int repeats, OnUpdate onCollectableUpdate);

    const Guid& GetUuid() const override { return _uuid; }
    CollectableStatus GetStatus() const override { return _status; }
    int GetRepeats() const override { return _repeats; }
    const ICollectableModel& GetModel() const override { return _model; }
    ICollectableContainer& GetContainer() const override { return *_container; }
    CollectableView& GetView() override { return _view; }
    Ref<core::ITimer> GetProcessTimer() const override { return Running(_processTimer); }
    Ref<core::ITimer> GetLifeTimer() const override { return Running(_lifeTimer); }
    void Start() override;
    void Process() override;
    void Complete() override;

private:
    static Ref<core::ITimer> Running(const Ref<core::ITimer>& timer) { return timer && timer->IsRunning() ? timer : nullptr; }
    void SetStatus(CollectableStatus value);
    void Seal();
    std::string LifeTimerName() const;
    std::string ProcessTimerName() const;
    void ArmLifeTimer(bool force);
    void ArmProcessTimer(bool force);
    void OnProcessEnd();

    const Guid _uuid;
    const ICollectableModel& _model;
    Ref<CollectableContainer> _container;
    CollectableView _view;
    OnUpdate _onCollectableUpdate;
    CollectableStatus _status;
    int _repeats;
    Ref<core::ITimer> _lifeTimer, _processTimer;
};

}
