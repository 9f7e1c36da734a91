/*
 * Settles the player's death, from the stage to the saved data and the statistics. OnDeath lets
 * the base act, then collects what will soon be gone, has the stage leave the body and open the
 * last window, and after that records the death for the next start. The helpers work out from the
 * blow who caused it and how likely things are to be stolen. The order inside OnDeath matters,
 * because the stage takes the player's things away.
 */
#include "game/places/MainPlayerDeathHandler.h"
#include "engine/base/Numbers.h"
#include "game/actors/CharacterActorController.h"
#include "game/actors/ghosts/EnemyFakePvpController.h"
#include "game/actors/ghosts/FakePvPModel.h"
#include "game/actors/ghosts/PvpManagerStageComponent.h"
#include "game/actors/health/Influences.h"
#include "game/actors/traps/ExplosionController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/save/PP.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Localization.h"

namespace places {

using namespace interaction;
using save::PP;

COMPONENT(MainPlayerDeathHandler)

static void RememberDeath()
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    player.SetInt(PP::IS_PLAYER_DEAD, 1);
    The<save::Whereabouts>().WakeAtHome();
    // Offers are optional here: without their manager the death is recorded all the same.
    if (Ref<shop::OfferManager> offers = core::Dependency::Get<shop::OfferManager>())
        offers->WriteDeathTrigger();
    player.SetInt(PP::LOADING_SPEC_ID, core::Const::PICTURE_AFTER_DEATH);
    int deaths = player.GetInt(PP::DEATH_COUNT);
    player.SetInt(PP::DEATH_COUNT, deaths + 1);
    player.SetDateTime(PP::DEATH_TIME, DeviceTime());
    // The count was read before this death was added, so 2 means that this is the third; 3 has
    // been stored by now.
    if (deaths == 2)
        services::AnalyticsHelper::Player::player_death_3();
    services::PlayerProperties::ReportDeath();
}
// The chance (0…1) of each thing to be lost. Only other raiders take things.
static float StealChance(const BaseInteractionInfo& info, const Ref<GeneralStageManager>& stage)
{
    // The chance stays 0 if there is no stage, if the stage has no such component or no location
    // model, or if the blow came from something other than a character.
    Ref<actors::PvpManagerStageComponent> others = stage ? stage->GetStageComponent<actors::PvpManagerStageComponent>() : nullptr;
    bool isByPerson = dynamic_cast<actors::CharacterActorController*>(info.Source.Get());
    return isByPerson && others && others->LocationModel() ? float(others->LocationModel()->StealChance) : 0;
}
static std::string CauseOf(const BaseInteractionInfo& info)
{
    // An influence, such as one that hurts over time, names itself and comes before any source.
    if (InfluenceInfoElement pain; info.TryGetElement(pain))
        return ui::Localization::Get(pain.Influence->Name + ".name");
    const auto* explosion = dynamic_cast<actors::ExplosionController*>(info.Source.Get());
    // An explosion is no one's body, so the search goes on from whatever is behind it.
    const Ref<Component> source = explosion ? explosion->Source : info.Source;
    // The source may be a part deep inside the actor, hence the search through its parents. If any
    // link is missing, the cause stays empty, which means unknown.
    const Ref<actors::ActorController> killer = source ? source.Object().GetInParents<actors::ActorController>() : nullptr;
    const Ref<DamageableInteractionControllerBase> body = killer ? killer->SelfDamaegableInteractionController() : nullptr;
    return body ? body->Description() : "";
}
void MainPlayerDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    actors::CharacterDeathHandler::OnDeath(info, model);
    Ref<GeneralStageManager> stage = core::Game().GetStage<GeneralStageManager>();
    // Null for all other killers; then no weapon is read and no pvp event is sent at the end.
    auto* killer = dynamic_cast<actors::EnemyFakePvpController*>(info.Source.Get());
    std::string weapon = killer ? core::Game().Inventory->Equipment()[player::EquipmentSlot::Weapon]->ItemAsset().GetElementName() : ""; // before OnPlayerDead takes it
    // Set before OnPlayerDead, which opens the game-over window: by then the text must belong to
    // this death and not to the one before.
    Cause = CauseOf(info);
    if (stage)
        stage->OnPlayerDead(StealChance(info, stage));
    // Done without a stage too, so the player is marked dead in any case.
    RememberDeath();
    player::PlayerManager& player = The<player::PlayerManager>();
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    // A missing stage is reported with an empty name, a missing store with 0 money.
    services::AnalyticsHelper::Player::player_death(info.SourceName, player.LevelAttribute().CurrentValue(), player.ExperienceAttribute().CurrentValue(),
                                                    stage ? stage->SceneName() : "", store ? store->MoneyCount() : 0);
    if (killer)
        services::AnalyticsHelper::Pvp::pvp_player_death(killer->GhostModel()->Id, killer->GhostModel()->ILvl, info.SourceName, weapon);
}

}
