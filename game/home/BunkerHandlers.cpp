/*
 * Turns an interaction into a change of the bunker's health. Death isn't decided here:
 * BunkerInteractionController listens to the health and notices when it reaches zero.
 */
#include "game/home/BunkerHandlers.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/DebugSettings.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/save/PP.h"
#include "game/save/PlayerDataDb.h"
#include "game/world/Here.h"

namespace home {

using namespace interaction;

COMPONENT(BunkerDamageHandler)
COMPONENT(BunkerDeathHandler)

void BunkerDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    DamagePowerInfoElement damage;
    HealingInfoElement healing;
    auto* element = model->GetElement<IDamageableInteractionModelElement>();
    // Healing is looked at only if there is no damage, so an interaction that carries both counts
    // as damage.
    if (!info.TryGetElement(damage))
    {
        if (element && info.TryGetElement(healing))
            element->Health().ChangeCurrentValue(healing.RestoreAmount);
        return;
    }
    // Returns before the health is touched, and adds a damage of 0 to the info.
    if (core::DebugSettings::Current().IsElevatorGodModeEnabled)
        return info.AddElement(DamagePowerInfoElement{0});
    if (!element)
        return;
    // At home, a hit of 25 on a health of 10 becomes min(25, 9) = 9 and leaves 1. At a health of 1
    // it becomes 0. In other stages the full 25 is taken off.
    element->Health().ChangeCurrentValue(-(world::IsIn(world::StageType::Home) ? std::min(damage.Power, element->Health().CurrentValue() - 1) : damage.Power));
}

// Only chooses the next picture of the loading screen. NightStageManager does the rest.
void BunkerDeathHandler::OnDeath(BaseInteractionInfo&, const interaction::ModelContainer&)
{
    The<save::PlayerDataDb>().SetInt(save::PP::LOADING_SPEC_ID, core::Const::PICTURE_AFTER_DEFEAT);
}

}
