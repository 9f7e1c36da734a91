/*
 * Gives the methods for hands, weapons and work bodies that do next to nothing, so that their
 * callers can be linked and run. Questions about ammunition and firearms get false, orders and
 * events are ignored, and the work actions hand over to their base class or stay empty. The real
 * definitions can't be linked beside these, since a program may define each of these methods only
 * once.
 */
#include "game/actors/actions/WorkActions.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"

// Nobody holds anything and nobody works yet. CharacterPropController.cpp, RigController.cpp and WorkActions.cpp take the place of this file.
namespace actors {

// The item is dropped here and in SetWeapon, so Tool() and Weapon() don't change.
void CharacterPropController::SetTool(player::ItemPtr) {}
void CharacterPropController::SetWeapon(player::ItemPtr) {}
bool CharacterPropController::HasAmmo() const { return false; }
bool CharacterPropController::CanFire() const { return false; }
void CharacterPropController::AimRig(Ref<SceneObject>) {}
void CharacterPropController::OnDeath() {}
void CharacterPropController::Release() {}
void CharacterPropController::ActionController_OnAttackEffectClipEvent(bool) {}
bool RigController::IsFirearms() const { return false; }

WorkAction::WorkAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType)
    : ActorAction(interactionModule, aaInfo), _workType(workType) {}
Routine WorkAction::ActionCoroutine() { return ActorAction::ActionCoroutine(); }
void WorkAction::Perform(bool isClipEvent) { ActorAction::Perform(isClipEvent); }
void WorkAction::OnBreak() {}
void WorkAction::InteractionBegin() {}
void WorkAction::InteractionEnd() {}
Routine ToolWorkAction::WaitForFinished() { return ActorAction::WaitForFinished(); }
void ToolWorkAction::Perform(bool isClipEvent) { WorkAction::Perform(isClipEvent); }
bool ToolWorkAction::AdmitNextLoop() { return false; }

}
