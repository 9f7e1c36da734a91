#include "game/actors/actions/CombatActions.h"

// Nobody strikes yet. CombatActions.cpp takes the place of this file.
namespace actors {

Routine CombatAction::ActionCoroutine() { return ActorAction::ActionCoroutine(); }
void CombatAction::Perform(bool isClipEvent) { ActorAction::Perform(isClipEvent); }
void CombatAction::Reset() {}
bool CombatAction::AdmitNextLoop() { return false; }
void CombatAction::InteractCombatTarget(interaction::BaseInteractionInfo&) {}

}
