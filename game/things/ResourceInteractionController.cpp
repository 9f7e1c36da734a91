/*
 * Handles a stroke on a thing that is worked for its material: takes the stroke's power from the
 * health, tells the behaviour when nothing is left, and pays the main player. Elements are copied
 * out of the info, changed and added back, and that is how the capped power reaches the payment
 * and the base class. Payment runs from the item amount through the inventory to analytics, toast,
 * quest and experience, and stops early when nothing fitted in. A FakePvP actor yields an
 * analytics event instead of items.
 */
#include "game/things/ResourceInteractionController.h"
#include "engine/base/Numbers.h"
#include "game/actors/ActorController.h"
#include "game/actors/ghosts/FakePvPModel.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/QuestTrigger.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/StageManager.h"

namespace things {

using namespace interaction;

COMPONENT(ResourceInteractionController)

void ResourceInteractionController::Interact(BaseInteractionInfo& info)
{
    // These are copies filled by TryGetElement. If either one is missing, or there is no
    // damageable element, the stroke skips the health and goes straight to the base class.
    WorkInteractionInfoElement work;
    ActorTypeInfoElement actor;
    if (info.TryGetElement(work) && info.TryGetElement(actor) && DamageableElement())
    {
        if (DamageableElement()->IsDead())
            return; // a clip may strike once more after the last piece
        Work(info, work, actor);
    }
    WorkInteractionControllerBase::Interact(info);
}
void ResourceInteractionController::Work(BaseInteractionInfo& info, WorkInteractionInfoElement work, const ActorTypeInfoElement& actor)
{
    // The health is read before the stroke, because afterwards it no longer tells how much the
    // stroke could really take.
    player::HealthAttributive& health = DamageableElement()->Health();
    int left = health.CurrentValue();
    health.ChangeCurrentValue(-work.WorkPower);
    // OnDead runs while the info still holds the uncapped power, and before the payment. So for
    // the last stroke the ResourceDead quest event comes ahead of GeatherResource.
    if (health.NormalizedValue() <= 0)
        OnDead(info);
    // Pays for no more than was there: with 3 left and a power of 5, the stroke counts as 3.
    // MainPlayerAddResource reads the power from the info again, so the changed copy has to be
    // added back first.
    work.WorkPower = std::min(work.WorkPower, left);
    info.AddElement(work);
    if (SoundInfoElement sound; info.TryGetElement(sound))
    {
        sound.SoundEventPostfix = GetSoundEventId();
        info.AddElement(sound);
    }
    if (actor.Type == ActorType::MainPlayer)
        MainPlayerAddResource(info, actor);
    else if (actor.Type == ActorType::FakePvP)
        services::AnalyticsHelper::Pvp::pvp_collect_resources(actors::FakePvPModel::KindOf(actor.ActorModel), Description());
}

void ResourceInteractionController::MainPlayerAddResource(const BaseInteractionInfo& info, const ActorTypeInfoElement& actor)
{
    ResourceConfigProviederInteractionModelElement* config = nullptr;
    ItemAssetProviderInteractionModelElement* gives = nullptr;
    // Without both model elements or a controller for the actor there is no payment at all, though
    // the health has already gone down.
    if (!ModelContainer()->TryGetElements(config, gives) || !actor.ActorController)
        return;
    const player::ItemAsset& item = gives->ItemAsset;
    CritInfoElement crit;
    info.TryGetElement(crit);
    const player::PropertyFilterSet filter{{player::PropertyFilterKey::RESOURCE_ID, item.GetId()}, {player::PropertyFilterKey::ITEM_SOURCE_LOOT, false}};
    // The power is already capped here and the rounded crit comes on top: a power of 3 and a
    // factor of 2 ask for 5, before the actor's properties have their say.
    int amount = player::PropertyUtils::RequestGeatheringExtraChanseAmount(info.GetElement<WorkInteractionInfoElement>().WorkPower + RoundToInt(crit.DamageFactor),
                                                                           actor.ActorController->Properties(), filter);

    // The result is what found no room. If 5 were asked for and 2 are left over, the error names 2
    // and the rest of the method goes on with 3.
    if (int left = core::Game().Inventory->InstantiateItem(item, amount, 1, true); left > 0)
    {
        ui::NotificationHelper::PushErrorUI("notify.ui.item.nospace", left, item.GetLocalizedName());
        amount -= left;
    }
    if (amount == 0)
        return;
    // A missing stage drops the analytics event alone; toast, quest and experience still follow.
    Ref<world::StageManager> stage = core::Game().StageManager;
    if (stage)
        services::AnalyticsHelper::Inventory::resource_get(item.GetElementName(), amount, core::StageIDs(stage->StageID()));
    ui::NotificationHelper::PushItemNotify(&actor.ActorController.Object(), "notify.inworld.item", amount, item.GetNameKey(), player::CountAtHand(item.GetId()));
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::GeatherResource, {.Id = item.GetId(), .Amount = amount, .PoolId = PoolId()});
    // Experience is counted by the stroke, not by the amount, so a stroke that brings 1 piece
    // earns as much as one that brings 5.
    The<player::PlayerManager>().IssueExperience(RoundToInt(The<config::RemoteConfig>().ResourceNode.Get()->ExpMultiplier * config->ExpGain));
}

void ResourceInteractionController::OnDead(BaseInteractionInfo& info)
{
    // The behaviour is told whoever struck. The quest event below needs a tool, the main player
    // and an item that the model gives.
    InteractionBehaviour()->OnDead();
    WorkInteractionInfoElement work;
    ActorTypeInfoElement actor;
    info.TryGetElement(work);
    info.TryGetElement(actor);
    auto* gives = ModelContainer()->GetElement<ItemAssetProviderInteractionModelElement>();
    if (work.ToolType != player::ToolType::None && actor.Type == ActorType::MainPlayer && gives)
        core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::ResourceDead, {.Id = gives->ItemAsset.GetId()});
}

}
