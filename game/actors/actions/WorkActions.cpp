/*
 * Carries out work on things and the use of items. Continuous work waits for its interval and then
 * performs itself; other work waits for its loop to be finished. A stroke passes from CastWork,
 * which makes the message, to Finish, which delivers it and then tells the listeners; tools add
 * their wear in between. The item actions replace Perform and send no message: they use the item,
 * lay a trap or exchange one item for another.
 */
#include "game/actors/actions/WorkActions.h"
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/hud/WorkProgressController.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/core/QuestTrigger.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/IInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/save/DataBaseManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/Here.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/PrefabScatterer.h"

namespace actors {

// ---- by hand
WorkAction::WorkAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType)
    : ActorAction(interactionModule, aaInfo), _workType(workType) {}

bool WorkAction::IsContinuous() const
{
    return _workType == player::WorkAnimationType::InteractUpperContinuous || _workType == player::WorkAnimationType::InteractLowerContinuous;
}
// The progress bar over the player; none for other workers.
static Ref<WorkProgressController> ProgressOf(const Ref<Component>& worker)
{
    Ref<PlayerController> player = PlayerController::Current();
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    // Null also while there is no interface or no player, so callers test the result before they
    // touch the bar.
    return interface && player && worker.Get() == player.Get() ? interface->WorkProgress : nullptr;
}
Routine WorkAction::ActionCoroutine()
{
    if (AnimatorController)
    {
        // Reach is the height of the thing's centre above the worker's own position: a centre at
        // 0.2 and a worker at 1 give -0.8. It is set before SetWorkType, so the animator has it
        // when the switch to the work begins.
        if (const Ref<engine::Collider> thing = Target ? Target->Collider() : nullptr) // he bends down to things on the ground
            AnimatorController->Animator()->SetFloat("Reach", thing->Bounds().center.y - AnimatorController->Object().Position().y);
        AnimatorController->SetWorkType(_workType);
    }
    if (!IsContinuous())
    {
        co_await ActorAction::ActionCoroutine();
        co_return;
    }
    if (Ref<WorkProgressController> progress = ActionInfo.Interval > 0 ? ProgressOf(Source) : nullptr)
        progress->Begin(ActionInfo.Interval);
    // Continuous work times itself and lands its one stroke here, without looking at
    // IsLoopFinished.
    co_await Seconds(ActionInfo.Interval);
    Perform(false);
}
// Ends the bar for any work of the player that is broken off, including work that never began one.
void WorkAction::OnBreak()
{
    if (Ref<WorkProgressController> progress = ProgressOf(Source))
        progress->End();
}

std::shared_ptr<interaction::BaseInteractionInfo> WorkAction::CastWork(player::ToolType toolType)
{
    auto info = Target ? CastTarget(Target, Target.Object().Position()) : nullptr; // the target may have gone meanwhile
    if (!info)
        return nullptr;
    // The same power travels twice: CastTarget has put it in as damage, and here it goes in as
    // work, together with the kind of tool.
    info->AddElement(interaction::WorkInteractionInfoElement{GetPower(), toolType});
    info->AddElement(interaction::SoundInfoElement{.SoundEventBody = SoundEventId});
    return info;
}
void WorkAction::Perform(bool)
{
    if (auto info = CastWork(player::ToolType::None))
        Finish(*info);
}
void WorkAction::Finish(interaction::BaseInteractionInfo& info)
{
    // Listeners run only after OnInteract has returned.
    _interactionModule->OnInteract(info);
    OnPerformCallback.Raise(*this);
}

void WorkAction::InteractionBegin()
{
    if (Target)
        Target->InteractionController()->OnBeginInteract();
}
void WorkAction::InteractionEnd()
{
    if (Target)
        Target->InteractionController()->OnEndInteract();
}

// ---- with a tool
static const player::ToolItemAsset& ToolOf(const player::ItemPtr& item) { return dynamic_cast<const player::ToolItemAsset&>(item->ItemAsset()); }

// ToolOf reads the item before it is moved, since a base is built before the members. The item
// must not be null and must be a tool: ToolOf casts to a reference, which throws std::bad_cast for
// other kinds.
ToolWorkAction::ToolWorkAction(Ref<IInteractionModule> interactionModule, player::ItemPtr item)
    : WorkAction(interactionModule, ToolOf(item).WorkActionInfo(), ToolOf(item).WorkType()), Item(std::move(item)) {}

Routine ToolWorkAction::WaitForFinished()
{
    if (!Item->IsBroken())
    {
        co_await NextFrame();
        co_return;
    }
    // A broken tool gets half a second more, then the loop is ended from here instead of by the
    // animation.
    co_await Seconds(0.5f);
    IsLoopFinished = true;
}
bool ToolWorkAction::AdmitNextLoop() { return WorkAction::AdmitNextLoop() && !Item->IsBroken(); }

// Wears the tool out before the listeners hear of the stroke, and also when the stroke meets nothing.
void ToolWorkAction::Perform(bool)
{
    const player::ToolItemAsset& tool = ToolOf(Item);
    // No target or an empty cast means no message, and then the tool doesn't wear either. A
    // message whose own Target is none still costs durability.
    auto info = CastWork(tool.ToolType());
    if (!info)
        return;
    info->SourceName = tool.GetElementName();
    if (SharedRandom().Value() < tool.ExtraChance())
        info->AddElement(interaction::CritInfoElement{1});
    info->AddElement(interaction::ItemInfoElement{Item});
    Item->SetDurability(Item->Durability() - Wear(info->Source));
    Finish(*info);
}
// Only an ActorController has properties that can change the loss; other sources pay the full
// deterioration. The filter says that the item is used as a tool, where
// WeaponAttackAction::WearOut says it isn't, so one axe may wear differently at work and in a
// fight.
int ToolWorkAction::Wear(Ref<Component> source) const
{
    auto* actor = dynamic_cast<ActorController*>(source.Get());
    int deterioration = Item->ItemAsset().Deterioration();
    if (!actor)
        return deterioration;
    const player::PropertyFilterSet filter{{player::PropertyFilterKey::ITEM_ID, Item->ItemAsset().GetId()}, {player::PropertyFilterKey::USE_AS_TOOL, true}};
    return RoundToInt(player::PropertyUtils::RequestLostDurabilityValue(float(deterioration), actor->Properties(), filter));
}

// ---- things that are used
UseItemAction::UseItemAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item)
    : WorkAction(interactionModule, aaInfo, workType), _item(std::move(item)) {}
void UseItemAction::Perform(bool)
{
    // Read before Use, so that the trigger doesn't depend on what Use leaves of the item.
    int id = _item->ItemAsset().GetId();
    _item->ItemAsset().Use(*_item);
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::ItemUse, {.Id = id});
}

Routine UseConsumableAction::ActionCoroutine()
{
    // Performs at once and skips WorkAction's coroutine, so no work type is set and no bar
    // appears.
    Perform(false);
    co_return;
}

// ---- traps
static constexpr float TrapRadius = 0.3f;

InstallAction::InstallAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item)
    : UseItemAction(interactionModule, aaInfo, workType, std::move(item)) {}

Vector3 InstallAction::GetInstallPosition() const { return Source.Object().Position() + Source.Object().Forward() * ActionInfo.Distance; }

bool InstallAction::CanStartAction() const
{
    const Ref<world::PrefabScatterer> scatterer = core::Game().Scatterer;
    // Without a scatterer the ground can't be tested, and the trap is refused as if another object
    // were in the way. Water has its own notice; every other problem shows the one about the cell.
    const world::PlacingProblemType problem = scatterer ? scatterer->TestTerrain(GetInstallPosition(), TrapRadius, true) : world::PlacingProblemType::OtherObject;
    if (problem == world::PlacingProblemType::None)
        return true;
    ui::NotificationHelper::PushInfoUI(problem == world::PlacingProblemType::Water ? "notify.ui.wrong_place" : "notify.ui.no_cell", _item->ItemAsset().GetLocalizedName());
    return false;
}
void InstallAction::Perform(bool)
{
    auto& trap = dynamic_cast<const player::TrapItemAsset&>(_item->ItemAsset());
    Ref<world::EnviropmentManager> enviropment = core::Game().Enviropment;
    if (!enviropment || !trap.TrapPrefab())
        return;
    core::PoolIdentifierWithParams id(core::StringPoolIdentifier(trap.TrapPrefab()->Name()), {save::DataBaseManager::FloatToString(_item->DurabilityNormalized())});
    const Ref<SceneObject> laid = enviropment->PlacePrefabWithTerrainTest(id, GetInstallPosition(), Source.Object().Rotation());
    // Placing tests the terrain again and may fail although CanStartAction agreed. The item is
    // taken from the stack only once the trap lies there, so a failure costs nothing.
    if (!laid)
        return;
    _item->SetAmount(_item->Amount() - 1);
    core::SrvLogger::PostSoundEvent(laid->Get<interaction::IInteractionController>()->GetSoundEventId() + core::Const::SUFFIX_PUT, *laid);
}

// ---- bottles
TransmuteItemAction::TransmuteItemAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item,
                                         const player::ItemAsset& destItemAsset)
    : UseItemAction(interactionModule, aaInfo, workType, std::move(item)), _destItemAsset(destItemAsset) {}

bool TransmuteItemAction::CanStartAction() const
{
    return !world::IsIn(world::StageType::Home) && UseItemAction::CanStartAction();
}

void TransmuteItemAction::Perform(bool)
{
    static constexpr int fullBottle = 10101;
    // The new item goes in before the old one is taken, so a refusal for lack of space leaves
    // _item as it was.
    if (core::Game().Inventory->InstantiateItem(_destItemAsset, 1, 1, true) > 0)
        return ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    if (_item)
        _item->SetAmount(_item->Amount() - 1);
    auto& player = The<player::PlayerManager>();
    if (_destItemAsset.GetId() == fullBottle)
        player.IssueExperience(1);
    // Counted after the exchange, so the number shown is the one that holds now.
    if (player.Controller())
        ui::NotificationHelper::PushItemNotify(&player.Controller().Object(), "notify.inworld.item", 1, _destItemAsset.GetNameKey(), player::CountAtHand(_destItemAsset.GetId()));
}

}
