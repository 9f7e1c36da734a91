/*
 * Ties the pooled object of the bunker to BunkerManager, its health and its order. OnPop and
 * OnPush register the object with the manager and take it back. Interact either opens the window
 * for a worker or hands the info to the damage handler, and the health event raised meanwhile
 * tells it whether the bunker broke. The order element keeps one started collectable and replaces
 * it with the next level's.
 */
#include "game/home/BunkerInteractionController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/orders/CollectableManager.h"
#include "game/run/GameEngine.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Here.h"

namespace windows { class ElevatorWindowController; }

namespace home {

using interaction::BaseInteractionInfo;
using interaction::WorkInteractionControllerBase;
using interaction::WorkInteractionInfoElement;
using orders::CollectableManager;

COMPONENT(BunkerInteractionController, _playerTarget, _receiptId)
static const bool added = (AddKit("/fixtures"), true);

// ---- its order
BunkerCollectableInteractionModelElement::BunkerCollectableInteractionModelElement(const Guid& uuid, int recipeId, int level)
    : collectable(The<CollectableManager>().GetCollectable(uuid, recipeId, level))
{
    // Started at once, so that the element holds a running order from the beginning, as it does
    // after SelectNextLevel.
    collectable->Start();
}
void BunkerCollectableInteractionModelElement::SelectNextLevel()
{
    // GetNext needs the old order to find the one after it, so `collectable` is replaced only
    // then, and Start already runs on the new one.
    collectable->Complete();
    collectable = The<CollectableManager>().GetNext(*collectable);
    collectable->Start();
}
// The lift must have a model with an order element, since nothing is tested here. The overload
// below gives null instead.
const orders::ICollectable& OrderOf(const BunkerManager& lift)
{
    return *lift.BunkerModel()->GetElement<BunkerCollectableInteractionModelElement>()->Collectable();
}

static BunkerCollectableInteractionModelElement* OrderOf(const interaction::ModelContainer& model)
{
    return model ? model->GetElement<BunkerCollectableInteractionModelElement>() : nullptr;
}

// ---- its life in the pool
void BunkerInteractionController::Enabled()
{
    // Without a pool object the element isn't asked for. Disabled makes the same test before it
    // removes the handler.
    if (auto* element = PObject() ? DamageableElement() : nullptr)
        element->Health().OnValueChangedEvent.Add(this, &BunkerInteractionController::Health_OnValueChangedEvent);
}
void BunkerInteractionController::Disabled()
{
    if (auto* element = PObject() ? DamageableElement() : nullptr)
        element->Health().OnValueChangedEvent.Remove(this, &BunkerInteractionController::Health_OnValueChangedEvent);
}
void BunkerInteractionController::OnPop(core::PoolableObject& po)
{
    WorkInteractionControllerBase::OnPop(po);
    // Only at home does the bunker get the higher priority as a target and accept work.
    const bool isAtHome = world::IsIn(world::StageType::Home);
    _playerTarget->SetPriority(isAtHome ? 1 : 0);
    if (Ref<actors::PlayerTargetWork> work = po.Object().GetInChildren<actors::PlayerTargetWork>(true))
        work->SetEnabled(isAtHome);
    // The first object registers itself, and a later one doesn't replace it while the manager has
    // a controller.
    if (Ref<BunkerManager> bunker = The<run::GameEngine>().BunkerManager(); bunker && !bunker->InteractionController())
        bunker->SetElevatorPrefab(&po.Object());
}
void BunkerInteractionController::OnPush()
{
    WorkInteractionControllerBase::OnPush();
    RemoveModel();
    // Only the registered object clears the entry, so returning another one to the pool leaves the
    // current one in place.
    if (Ref<BunkerManager> bunker = The<run::GameEngine>().BunkerManager(); bunker && bunker->InteractionController() == this)
        bunker->SetElevatorPrefab(nullptr);
}
void BunkerInteractionController::Health_OnValueChangedEvent(int previous, int current, int max, float normalized)
{
    OnInteractableValueChangedEvent.Raise(previous, current, max, normalized);
    if (current > 0)
        return;
    // Only noted here, because OnDead needs the info of the interaction, which a health event
    // doesn't carry.
    hasBroken = true;
    OnDeadEvent.Raise();
}

// ---- acting on it
void BunkerInteractionController::Interact(BaseInteractionInfo& info)
{
    if (info.HasElement<WorkInteractionInfoElement>())
        OpenWindow();
    else if (DamageableElement())
    {
        interaction::ModelContainer model = ModelContainer();
        // Reset before each hit, so that an earlier break doesn't count again.
        // Health_OnValueChangedEvent sets it while Damage runs.
        hasBroken = false;
        DamageHandler()->Damage(info, model);
        if (hasBroken)
            OnDead(info);
    }
    // Runs after both branches, and also when neither applied.
    WorkInteractionControllerBase::Interact(info);
}
void BunkerInteractionController::OpenWindow() const
{
    auto* order = OrderOf(ModelContainer());
    if (!order)
        return;
    // Written into the order's view before the window opens, so that the window can find the
    // preview that belongs to this pool object.
    order->Collectable()->GetView().PrewiewPrefabName = PoolId().ToString() + core::Const::PREFAB_PREVIEW_POSTFIX;
    ui::WindowsManager::Open<windows::ElevatorWindowController>(orders::CollectableConfig{order->Collectable(), _receiptId}, false);
}

}
