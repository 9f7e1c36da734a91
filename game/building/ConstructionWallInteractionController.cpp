/*
 * Carries out a blow against a wall and the wall's end. The damage handler reads the power from
 * the interaction info, scales it by a property of the player, takes it from the health in the
 * wall's model and puts the scaled power back into the info. The death handler reports the loss,
 * posts a sound and marks the brick as broken. Both reach the wall through elements of its model.
 */
#include "game/building/ConstructionWallInteractionController.h"
#include "engine/base/Numbers.h"
#include "game/building/BrickBase.h"
#include "game/core/Dependency.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/BuildingAsset.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/save/PP.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace building {

using namespace interaction;
using player::ActorPropertyType;

COMPONENT(ConstructionWallInteractionController)
COMPONENT(ConstructionWallDamageHandler)
COMPONENT(ConstructionWallDeathHandler)

void ConstructionWallDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    DamagePowerInfoElement damage;
    auto* element = model->GetElement<DamageableInteractionModelElement>();
    // A model without health or a blow without power leaves both the wall and the info as they
    // were.
    if (!element || !info.TryGetElement(damage))
        return;
    float factor = The<player::PlayerManager>().Properties()[ActorPropertyType::BuildingsDurabilityMaxValueFactor].GetValue();
    // Rounded once, so that the health and the info get the same whole number: a power of 25 with
    // a factor of 0.75 is 18.75, which makes 19.
    int power = RoundToInt(float(damage.Power) * factor);
    element->Health().ChangeCurrentValue(-power);
    info.AddElement(DamagePowerInfoElement{power});
}
void ConstructionWallDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    auto* wall = model->GetElement<IConstructionInteractionModelElement>();
    // Without a brick there is no name to report and nothing to break, so the sound is left out
    // too.
    if (!wall || !wall->Brick())
        return;
    const int bunkerLevel = The<save::PlayerDataDb>().GetInt(save::PP::ELEVATOR_LEVEL), playerLevel = The<player::PlayerManager>().LevelAttribute().CurrentValue();
    services::AnalyticsHelper::Night::defend_wall_destroyed(bunkerLevel, wall->Brick()->Asset->Prefab()->Name(), info.SourceName, playerLevel);
    // The event's name is the controller's sound id with a suffix: "Wall" would give "Wall_Dead".
    // The object must have an interaction controller beside this handler.
    core::SrvLogger::PostSoundEvent(Object().Get<interaction::IInteractionController>()->GetSoundEventId() + "_Dead", Object());
    wall->Brick()->SetBroken();
}

}
