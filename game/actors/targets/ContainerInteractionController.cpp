/*
 * Runs the opening and closing of things that hold items. Interact opens the loot window for the
 * main player and holds _isLooting until that window closes; another raider's visit ends through
 * OnRaidFinish. Both ways meet in OnLootingFinish, which tells the behaviour and the listeners and
 * then removes an emptied thing if its model element asks for that. The contents are read from the
 * model container each time, so nothing here keeps a copy.
 */
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/ghosts/FakePvPModel.h"
#include "game/actors/targets/ITarget.h"
#include "game/actors/targets/RadarMarkController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/Dependency.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/containers/ContainerModel.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows { class LootWindowController; }

namespace actors {

using namespace interaction;
using player::ContainerModel;
using windows::LootWindowController;

COMPONENT(ContainerInteractionControllerBase)
COMPONENT(LootContainerInteractionController)
COMPONENT(EquipmentLootContainerInteractionController, _targetComponent)
COMPONENT(StorageInteractionController)

static IContainerInteractionModelElement* ElementOf(const InteractionControllerBase& thing)
{
    return thing.ModelContainer() ? thing.ModelContainer()->GetElement<IContainerInteractionModelElement>() : nullptr;
}
// A missing container counts as empty.
static bool IsEmpty(const IContainerInteractionModelElement& element) { return !element.Container() || element.Container()->IsEmpty(); }

Ref<ContainerModel> ContainerInteractionControllerBase::Container() const
{
    auto* element = ElementOf(*this);
    return element ? element->Container() : nullptr;
}
bool ContainerInteractionControllerBase::IsSelectable() const
{
    auto* element = ElementOf(*this);
    return element && !(element->HideIfEmpty() && IsEmpty(*element));
}

void ContainerInteractionControllerBase::Interact(BaseInteractionInfo& info)
{
    // While the window is open, further interactions are dropped whole, and the base class doesn't
    // hear of them either.
    if (_isLooting)
        return;
    ActorTypeInfoElement actor;
    if (info.HasElement<WorkInteractionInfoElement>() && info.TryGetElement(actor) && ElementOf(*this))
    {
        if (actor.Type == ActorType::MainPlayer)
        {
            // Added before the base class gets the info, so that whatever handles it there can
            // find the container.
            info.AddElement(ContainerInfoElement{Container()});
            OpenWindow();
        }
        else
            services::AnalyticsHelper::Pvp::pvp_collect_container(FakePvPModel::KindOf(actor.ActorModel), Description());
    }
    WorkInteractionControllerBase::Interact(info);
}
void ContainerInteractionControllerBase::OpenWindow()
{
    _isLooting = true;
    // OnLootingFinish is virtual, so closing the window runs the override of the derived class.
    LootWindowConfig config{{this, &ContainerInteractionControllerBase::OnLootingFinish}, Container()};
    config.IsEnemy = ModelContainer()->GetElement<EnemyConfigProviderInteractionModelElement>() != nullptr;
    if (ui::WindowsManager::Open<LootWindowController>(config, false))
        _wasOpened = true;
    else
        _isLooting = false;                              // no window was opened: he can try again
}
void ContainerInteractionControllerBase::OnPush()
{
    // The pooled object may come back as another thing, which the player has not looked into yet.
    _wasOpened = false;
    WorkInteractionControllerBase::OnPush();
}

void ContainerInteractionControllerBase::OnLootingFinish()
{
    // Cleared first, so that the behaviour and the listeners already find it closed and can start
    // a new interaction.
    _isLooting = false;
    if (InteractionBehaviour())
        InteractionBehaviour()->OnInteractionFinish();
    OnLootFinishEvent.Raise(Container());
    // Asked after the listeners have run, so the contents they leave behind decide. Vanishing
    // comes last because it switches the object off.
    if (auto* element = ElementOf(*this); element && element->HideIfEmpty() && IsEmpty(*element))
        Vanish();
}
// Removes the thing, also from the save.
void ContainerInteractionControllerBase::Vanish()
{
    if (Ref<interaction::WatchdogClientComponent> client = Object().GetInParents<interaction::WatchdogClientComponent>())
        client->DeleteDataCallback(*client);
    Object().SetActive(false);
}

void LootContainerInteractionController::OnLootingFinish()
{
    ContainerInteractionControllerBase::OnLootingFinish();
    ShowWhatIsLeft();
}
void LootContainerInteractionController::ShowWhatIsLeft() const
{
    // Unlike in IsEmpty, a missing container does not count as emptied here: the box is reset and
    // stays on the radar.
    const bool isEmptied = Container() && Container()->IsEmpty();
    if (InteractionBehaviour())
        isEmptied ? InteractionBehaviour()->OnDead() : InteractionBehaviour()->OnReset();
    if (Ref<RadarMarkController> mark = Object().Get<RadarMarkController>())
        mark->SetEnabled(!isEmptied);
}
void LootContainerInteractionController::OnPush()
{
    // Vanish may have switched this child off; without this the next use of the pooled object
    // would have no box.
    Object().SetActive(true);
    ContainerInteractionControllerBase::OnPush();
}
void EquipmentLootContainerInteractionController::Enabled()
{
    if (ModelContainer() && IsSelectable() && _targetComponent)
        _targetComponent.Object().SetActive(true);
}
// The box stays open as long as its window is.
void ContainerInteractionControllerBase::OnEndInteract()
{
    // With the window open the base class is not told of the end; OnLootingFinish later reports it
    // to the behaviour through OnInteractionFinish.
    if (!_isLooting)
        WorkInteractionControllerBase::OnEndInteract();
}

}
