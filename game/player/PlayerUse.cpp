/*
 * Turns the use of an item into something the player's body does, and passes on the results.
 * MakeAction makes the action from a UseRequest, and StartAction hands it to the controller, which
 * may refuse it. The other methods serve item code: they tell whether he is in water, heal him,
 * and inform the quests and the screen.
 */
#include "game/actors/PlayerController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/QuestsProxy.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/land/EnviropmentManager.h"

// What the use of things asks of the player's body.
namespace player {

std::shared_ptr<actors::ActorAction> PlayerManager::MakeAction(const UseRequest& request)
{
    // shared_from_this needs a stack that a shared_ptr already owns; otherwise it throws
    // std::bad_weak_ptr.
    ItemPtr item = request.Item.shared_from_this();
    switch (request.Kind)
    {
    case UseKind::Install: return std::make_shared<actors::InstallAction>(nullptr, request.Info, request.Animation, item);
    // Target is dereferenced here, so a request of this kind must carry one.
    case UseKind::Transmute: return std::make_shared<actors::TransmuteItemAction>(nullptr, request.Info, request.Animation, item, *request.Target);
    case UseKind::Consume: break;
    }
    return std::make_shared<actors::UseConsumableAction>(nullptr, request.Info, request.Animation, item);
}
// Whoever uses something lets go of what he does. Stunned or just hurt, he can't.
void PlayerManager::StartAction(std::shared_ptr<actors::ActorAction> action)
{
    if (!_controller)
        return;
    // Comes first, so the old action is already broken off when the new one is refused below.
    _controller->BreakAction(true);
    if (!_controller->StartAction(std::move(action)))
        ui::NotificationHelper::PushInfoUI("notify.ui.disable_action");
}

// Water runs in the wild only: at home nobody fills a bottle.
bool PlayerManager::IsInWater() const
{
    Ref<world::GeneralStageManager> stage = core::Game().GetStage<world::GeneralStageManager>();
    Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    // Without a place or its settings the answer is no, and so it is exactly at the water's level.
    const world::LocationSettings* land = place ? place->LocationSettings().Get() : nullptr;
    return _controller && stage && stage->StageType() != world::StageType::Home && land && land->IsWaterEnabled()
        && _controller.Object().Position().y < land->WaterYPosition();
}

void PlayerManager::Heal(int amount, InventoryItem& item)
{
    // Without a controller, or when it returns false, the base class does the healing.
    if (!_controller || !_controller->Heal(amount, item.ItemAsset().GetElementName(), item.shared_from_this()))
        IItemUser::Heal(amount, item);
}
void PlayerManager::OnItemUsed(int itemId)
{
    if (const auto& quests = core::Game().Quests)
        quests->PostQuestTrigger(quests::QuestTriggerType::ItemUse, {.Id = itemId});
}
void PlayerManager::OnItemNotNeeded() { ui::NotificationHelper::PushInfoUI("notify.ui.not_needed"); }

}
