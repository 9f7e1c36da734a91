#include "game/orders/Collectable.h"
#include "game/core/CurrentGame.h"
#include "game/orders/CollectableActions.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"

namespace orders {

static core::ITimerManager& Timers() { return The<core::ITimerManager>(); }
static Ref<CollectableContainer> ContainerOf(const Guid& uuid)
{
    player::IItemsRepository& repository = core::Game().Inventory->PermanentRepository();
    if (Ref<CollectableContainer> known = repository.GetContainer<CollectableContainer>(uuid))
        return known;
    return repository.AddContainer<CollectableContainer>(uuid, Collectable::MAX_CONTAINER_SIZE, player::ContainerType::Collectable);
}

Collectable::Collectable(const Guid& uuid, const Guid& containerUuid, CollectableStatus status, const ICollectableModel& model, int repeats, OnUpdate onCollectableUpdate)
    : _uuid(uuid), _model(model), _container(ContainerOf(containerUuid)), _onCollectableUpdate(onCollectableUpdate), _status(status), _repeats(repeats)
{
    _container->Initialize(model.GetReceipt(), model.IsOverflow(), model.IsTake());
    Seal();
    // A sold-out one whose time is over gets no new time, so that another takes its place.
    if (status >= CollectableStatus::Started && (status != CollectableStatus::Completed || Timers().HasTimer(LifeTimerName())))
        ArmLifeTimer(false);
    if (status == CollectableStatus::Processed)
        ArmProcessTimer(false);
}
// The player can take nothing out while the work goes on, and until he has collected the reward.
void Collectable::Seal() { _container->SetSealed(_status == CollectableStatus::Processed || _status == CollectableStatus::PendingComplete); }
void Collectable::SetStatus(CollectableStatus value)
{
    _status = value;
    Seal();
    _onCollectableUpdate(*this);
}

// ---------------------------------------------------------------- timers

std::string Collectable::LifeTimerName() const { return "collectable_life_" + _uuid.ToText(); }
std::string Collectable::ProcessTimerName() const { return "collectable_process_" + _uuid.ToText(); }

// Starts one of the order's timers. One that runs, or ran when the game was closed, continues unless `force` is set.
static Ref<core::ITimer> Arm(const std::string& name, TimeSpan span, bool force, Handler<> onComplete = {})
{
    Ref<core::ITimer> timer = Timers().GetOrCreateTimer(name);
    timer->Subscribe({}, {}, onComplete);
    timer->Setup({.force = force, .local = true, .loopSpan = span});
    return timer;
}
void Collectable::ArmLifeTimer(bool force)
{
    if (const TimeSpan span = _model.GetLifeTime(); span > TimeSpan())
        _lifeTimer = Arm(LifeTimerName(), span, force);
}
void Collectable::ArmProcessTimer(bool force)
{
    if (const TimeSpan span = _model.GetProcessTime(); span > TimeSpan())
        _processTimer = Arm(ProcessTimerName(), span, force, {this, &Collectable::OnProcessEnd});
}
void Collectable::OnProcessEnd() { SetStatus(CollectableStatus::PendingComplete); }

// ---------------------------------------------------------------- the steps of an order

void Collectable::Start()
{
    if (_status != CollectableStatus::None)
        return;
    ArmLifeTimer(true);
    SetStatus(CollectableStatus::Started);
}
void Collectable::Process()
{
    ArmProcessTimer(true);
    SetStatus(CollectableStatus::Processed);
}
void Collectable::Complete()
{
    for (const auto& action : _model.GetActions())
        try { action->Complete(_view.GetPoolableObject()); }
        catch (...) { LogFailure(Life(), "what an order gives"); }  // the other rewards are given, so the order has to be completed all the same
    _status = CollectableStatus::Completed;
    _repeats--;
    _container->SpendReceipt();
    Timers().RemoveTimer(ProcessTimerName());
    SetStatus(_repeats > 0 ? CollectableStatus::Started : CollectableStatus::Completed);
}

std::vector<player::Ingredient> MissingItems(const ICollectable& order)
{
    std::vector<player::Ingredient> missing;
    int cell = 0;
    for (const auto& [item, count] : order.GetModel().GetReceipt())
        if (const int left = count - order.GetContainer().GetContainer()[cell++]->Amount(); left > 0)
            missing.push_back({item, left});
    return missing;
}

}
