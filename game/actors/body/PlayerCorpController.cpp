/*
 * Makes a body show the dead player, and ties it to the container with his things.
 * InjectDependency has to bring the looks before Construct, which uses them without a check.
 * DropDependencies gives them up again. Once looting ends with an empty container, that is
 * switched off and the record of the body removed.
 */
#include "game/actors/body/PlayerCorpController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerMeshCombiner.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/player/equipment/FakeEquipment.h"
#include "game/player/items/ItemAsset.h"

namespace actors {

using core::Game;
using player::ContainerModel;

COMPONENT(PlayerCorpController, _containerInteractionController)

void PlayerCorpController::InjectDependency(Component& dependency)
{
    if (auto* animator = dynamic_cast<AnimatorController*>(&dependency))
    {
        _animatorController = animator;
        // He died earlier, so the body takes the pose without falling again.
        _animatorController->OnDeath(true);
    }
    else if (auto* appearance = dynamic_cast<AppearanceController*>(&dependency))
        _appearanceController = appearance;
}
// The looks are reset, since the pool may give them to somebody alive next.
void PlayerCorpController::DropDependencies()
{
    // The counterpart of Add in Construct: without it a reused object would still hear of looting.
    _containerInteractionController->OnLootFinishEvent.Remove(this, &PlayerCorpController::Container_OnLootingFinishEvent);
    if (_animatorController)
        _animatorController->OnReset();
    _animatorController = nullptr;
    _appearanceController = nullptr;
}

// Nothing can be put into the container, but for a part of a stack that was taken out.
static void KeepClosed(ContainerModel& container)
{
    container.CanPutItemInCellCallback = {&container, [&container](const player::ItemAsset& asset, int cell) {
        // A cell with some planks takes more planks, if they stack, but no nails. An empty cell
        // takes nothing, and has to be ruled out before its item is read.
        return asset.IsStackable() && !container.IsCellEmpty(cell) && container[cell]->ItemAsset().GetId() == asset.GetId();
    }};
}
void PlayerCorpController::Construct()
{
    ShowBody();
    _containerInteractionController->OnLootFinishEvent.Add(this, &PlayerCorpController::Container_OnLootingFinishEvent);
    Ref<ContainerModel> things = _containerInteractionController->Container();
    if (things)
        KeepClosed(*things);
    // Without a container there is nothing to loot, so its object is off.
    _containerInteractionController.Object().SetActive(bool(things));
}
// A body without clothes, since all that he wore lies in the container.
void PlayerCorpController::ShowBody() const
{
    player::FakeEquipment nothing;
    player::PlayerMeshCombiner body(Game().PlayerGender(), nothing);
    body.UpdateMesh();
    _appearanceController->SetSkinedRendererMesh(body.PlayerMesh());
    // The body may still be a silhouette or hidden from its use before, so both are set anew.
    _appearanceController->SetSilhouette(false);
    _appearanceController->SetVisible(true);
}

void PlayerCorpController::Container_OnLootingFinishEvent(Ref<ContainerModel> container)
{
    // As long as anything is left, the container stays and can be opened again.
    if (container && container->IsEmpty())
        DeleteContainer();
}
void PlayerCorpController::DeleteContainer()
{
    _containerInteractionController.Object().SetActive(false);
    player::LocationsDbHelper::RemovePlayerCorp();
}
}
