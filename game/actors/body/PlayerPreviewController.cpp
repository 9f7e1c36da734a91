/*
 * Dresses and poses a figure of the player. Its parts come one at a time through InjectDependency
 * and must be there before either Construct, which uses them unchecked. DropDependencies lets go
 * of them, so they must be injected again before the next Construct.
 */
#include "game/actors/body/PlayerPreviewController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/ArmatureController.h"
#include "game/actors/body/PlayerMeshCombinerHolder.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/core/CurrentGame.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inventory/Inventory.h"

namespace actors {

COMPONENT(PlayerPreviewController)

PlayerPreviewController::PlayerPreviewController() = default;
PlayerPreviewController::~PlayerPreviewController() = default;

// ---- injected parts
template<class T> static bool Take(Component& dependency, Ref<T>& to)
{
    T* found = dynamic_cast<T*>(&dependency);
    if (found)
        to = found;
    return found;
}
void PlayerPreviewController::InjectDependency(Component& dependency)
{
    // The first match ends the chain, so a component fills one field at most, and one that fits
    // none is ignored.
    Take(dependency, _animatorController) || Take(dependency, _armatureController) || Take(dependency, _appearanceController) || Take(dependency, _playerMeshCombinerHolder);
}
void PlayerPreviewController::DropDependencies()
{
    // The props go first, while the controllers they were made with are still held.
    if (_propController)
        _propController->Release();
    _propController = nullptr;
    if (_playerMeshCombinerHolder)
        _playerMeshCombinerHolder->Deconstruct();
    if (_appearanceController)
        _appearanceController->ClearRenderers();
    _animatorController = nullptr;
    _armatureController = nullptr;
    _appearanceController = nullptr;
    _playerMeshCombinerHolder = nullptr;
}

// ---- pose
void PlayerPreviewController::Construct(player::PlayerMeshCombiner& playerMeshCombiner)
{
    _playerMeshCombinerHolder->Construct(playerMeshCombiner);
    Pose();
}
void PlayerPreviewController::Construct(Ref<player::IEquipment> equipment)
{
    _playerMeshCombinerHolder->Construct(equipment);
    Pose();
}
void PlayerPreviewController::Pose()
{
    // When Construct is called again without a drop between, the old props are released before new
    // ones replace them.
    if (_propController)
        _propController->Release();
    player::Inventory& things = *core::Game().Inventory;
    // Both Constructs end here, so the props follow the current game's inventory in either case.
    _propController = std::make_unique<CharacterPropController>(_appearanceController, _animatorController, _armatureController, &things.Equipment(), &things.AmmoInspector());
    _appearanceController->SetSilhouette(false);
    _animatorController->SetIdle();
}

}
