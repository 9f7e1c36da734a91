/*
 * Looks up the player's selected foe at each update and switches the mark by the factor for
 * striking it unseen.
 */
#include "game/windows/hud/UnseenMark.h"
#include "game/actors/PlayerController.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/targets/ITarget.h"
#include "game/interaction/handlers/DamageHandlers.h"

namespace windows {

COMPONENT(UnseenMark, _mark)

void UnseenMark::Update()
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<actors::ICombatTarget> foe = player ? player->CombatSelection() : nullptr;
    const Ref<interaction::IInteractionController> who = foe ? foe->InteractionController() : nullptr;
    // `who` is set only when there is a player, so testing it first guards `player->`; a factor of
    // exactly 1 hides the mark.
    _mark->SetActive(who && player->PropController() && interaction::UnseenFactor(player->PropController()->GetWeaponItemAsset(), *player, who->ModelContainer()) > 1);
}

}
