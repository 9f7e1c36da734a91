/*
 * Runs the craft window: it passes the player's choices between the recipe list, the recipe panel
 * and the queue panel, and settles what they cost and bring. Show opens the queue and the list
 * before the recipe panel, which gets its recipe from the list; Hide releases all three. A craft
 * click becomes orders and then spent material, a take click becomes items and experience, and a
 * cancel gives material back. Cancelling, boosting and unlocking wait for an answer from a popup,
 * so their last step runs later and first tests whether its queue or bench is still there.
 */
#include "game/windows/craft/CraftWindowController.h"
#include "game/building/watchdogs/ConstructionWatchdogClient.h"
#include "game/config/remote/Models.h"
#include "game/core/CurrentGame.h"
#include "game/core/QuestTrigger.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/shop/OfferManager.h"
#include "game/things/BenchInteractionController.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/cells/Inventory.h"
#include "game/windows/questions/SimpleAdsPopupController.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using config::CraftPlaceTypes;
using player::CraftBlueprintAsset;
using player::Ingredient;
using services::AdPlacement;
using ui::NotificationHelper;
using ui::SimpleDoublePopupController;
using ui::WindowsManager;
namespace Tell = services::AnalyticsHelper::Craft;

COMPONENT(CraftWindowView, screenId, energyPanel, currencyPanel, labelCraftPlaceName, btnClose, frameBlueprintList, frameBlueprintCraft, frameCraftQueue, defaultSelected)
WINDOW(CraftWindowController)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }
static int Level() { return Player().LevelAttribute().CurrentValue(); }

// Leaves out the recipe list, whose cells change with the level; OnLevelChange redraws that one
// itself.
void CraftWindowView::Refresh()
{
    frameCraftQueue->Refresh();
    frameBlueprintCraft->Refresh();
}

// ---------------------------------------------------------------- shown and hidden
void CraftWindowController::Open(const Config& config)
{
    _config = config;
    if (_config.Bench)
        _config.CraftPlace = _config.Bench->CraftPlace();
    _craftCount = 0;
    // A new opening forgets the last recipe. Hide stores one again, so a Show without Open returns
    // to it.
    _chosen = nullptr;
}
void CraftWindowController::Subscribe()
{
    using Me = CraftWindowController;
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    view->frameBlueprintCraft->Subscribe({this, &Me::OnCraftClick}, {this, &Me::OnDisableCraftClick});
    view->frameBlueprintList->Subscribe({this, &Me::OnBlueprintSelect}, {this, &Me::OnFilterSelect});
    view->frameCraftQueue->Subscribe({this, &Me::OnBoostClick}, {this, &Me::OnCancelClick}, {this, &Me::OnTakeClick}, {this, &Me::OnLockSlotClick});
    view->energyPanel->Subscribe();
    view->currencyPanel->Subscribe();
    Player().LevelAttribute().OnValueChangedEvent.Add(this, &Me::OnLevelChange);
}
void CraftWindowController::Unsubscribe()
{
    Player().LevelAttribute().OnValueChangedEvent.Remove(this, &CraftWindowController::OnLevelChange);
    AbstractWindowController::Unsubscribe();
}
// The player may reach a new level by what he makes here.
void CraftWindowController::OnLevelChange(int, int, int, float)
{
    view->frameBlueprintList->Refresh();
    view->Refresh();
}
void CraftWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    view->labelCraftPlaceName->Say(_config.Bench && _config.Bench->ModelContainer() ? _config.Bench->ModelContainer()->NameLocalizationKey() + ".name" : "craft.title");
    view->frameCraftQueue->Open(_config.Bench, {this, &CraftWindowController::OnCraftProgressSwitch});
    view->frameCraftQueue->Refresh();
    view->frameBlueprintList->Open(_config.CraftPlace);
    view->frameBlueprintList->Show(*view->defaultSelected, _chosen);
    view->frameBlueprintCraft->Show(_config.Bench, _config.CraftPlace);
    // The list doesn't report a recipe when its tab is empty. Get() is null then, and that hides
    // the panel.
    view->frameBlueprintCraft->Set(view->frameBlueprintList->Get());
    view->energyPanel->Show();
    view->currencyPanel->Show();
    bags.Follow(nullptr);
    bags.OnChange.Add(view->frameBlueprintCraft.Get(), &BlueprintCraftPanel::Refresh);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void CraftWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    if (Ref<Queue> queue = std::exchange(_waiting, nullptr))     // the window can also close without an answer, for example when the player dies
        queue->PauseCraftTimer(false);
    _chosen = view->GetSelectedBlueprint();
    bags.OnChange.RemoveAll();
    bags.Leave();
    view->frameBlueprintList->Release();
    view->frameCraftQueue->Release();
    view->frameBlueprintCraft->Release();
    view->energyPanel->Hide();
    view->currencyPanel->Hide();
    AbstractWindowController::Hide(playAnimation, onComplete);
}

// ---------------------------------------------------------------- recipes
void CraftWindowController::OnFilterSelect(config::ElementTypes filter)
{
    windows::Inventory::Select();
    Tell::craft_tab_select(filter, _config.CraftPlace);
}
void CraftWindowController::OnBlueprintSelect(const CraftBlueprintAsset& blueprint)
{
    view->frameBlueprintCraft->Set(&blueprint);
    Tell::craft_item_select(blueprint.GetElementName(), _config.CraftPlace);
}

// Works on a copy, so the recipe itself stays unchanged. Two wood in the recipe and a count of 3
// give six.
static std::vector<Ingredient> PartsOf(const CraftBlueprintAsset& blueprint, int count)
{
    std::vector<Ingredient> parts = blueprint.GetIngredients();
    for (Ingredient& part : parts)
        part.Count *= count;
    return parts;
}
// Things made by hand are in the bags before their material is taken out.
void CraftWindowController::OnCraftClick(const CraftBlueprintAsset& blueprint, int count)
{
    core::SrvLogger::PostSoundEventGlobal(_config.CraftPlace == CraftPlaceTypes::Backpack ? "UI_Craft_B_Create" : "UI_Tool_B_Create");
    // The panel returns for how many crafts there was room, and only those are paid for: if 50 are
    // asked and 40 fit, material for 40 is spent.
    count = view->frameCraftQueue->CreateBlueprint(blueprint, count);
    player::SpendAtHand(PartsOf(blueprint, count));
    view->Refresh();
    Tell::craft_start(blueprint.GetElementName(), count, _config.CraftPlace, view->frameCraftQueue->QueueSize());
    _craftCount++;
}
void CraftWindowController::OnDisableCraftClick(const CraftBlueprintAsset& blueprint, CraftProblemTypes problem)
{
    switch (problem)
    {
    case CraftProblemTypes::None: return;
    case CraftProblemTypes::Level: return NotificationHelper::PushInfoUI("notify.ui.need_level", blueprint.GetLevel());
    case CraftProblemTypes::CraftPlace: return NotificationHelper::PushInfoUI("notify.ui.need_craft_place", ui::Localization::Get(Format("window.craft.at.{0}", blueprint.GetCraftPlace())));
    case CraftProblemTypes::Resources: return NotificationHelper::PushInfoUI("notify.ui.need_resources");
    case CraftProblemTypes::FreeCell:
        NotificationHelper::PushInfoUI("notify.ui.need_free_craft_queue_cell");
        // Besides the message, a further slot is offered, but only at a bench whose queue is below
        // the limit; by hand there is no queue to expand.
        if (_config.Bench && _config.Bench->CraftQueueSize() < building::BenchWatchdogClient::QUEUE_MAX_SIZE)
            AskForSlot("craft");
    }
}

// ---------------------------------------------------------------- what was made
// Puts items into the player's bags, and gives how many had room. `blueprint` is empty for returned material, which brings no experience and doesn't count for tasks.
static int IssueCraftedItems(const player::ItemAsset& item, int count, const CraftBlueprintAsset* blueprint)
{
    // InstantiateItem returns how many found no room: of 10 with 3 left over, `given` is 7.
    int given = count - Player().Inventory().InstantiateItem(item, count, 1, true);
    // Experience is set per craft, so it is shared over the items of one craft and rounded up. A
    // recipe that makes 10 items for 5 experience gives, for 15 items, 1.5 * 5 = 7.5, so 8. The
    // max keeps an amount of 0 from dividing by zero.
    int experience = blueprint ? int(std::ceil(float(given) / float(std::max(blueprint->GetAmount(), 1)) * float(blueprint->GetExp()))) : 0;
    if (given > 0 && blueprint)
        NotificationHelper::PushItemUI("notify.ui.crafted_item", given, item.GetLocalizedName(), experience);
    else if (given > 0)
        NotificationHelper::PushItemUI("notify.ui.item", given, item.GetLocalizedName());
    if (Ref<shop::OfferManager> offers = core::Dependency::Get<shop::OfferManager>())
        offers->WriteCraftTrigger(given);
    if (given > 0 && blueprint)
        core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::CraftItem, {.Id = item.GetId(), .Amount = given});
    Player().IssueExperience(experience);
    return given;
}
void CraftWindowController::OnTakeClick(Queue& queue, Queue::Order element)
{
    if (element->CraftedCount == 0)
        return;
    const CraftBlueprintAsset& blueprint = element->Blueprint;
    int given = IssueCraftedItems(blueprint.GetTarget(), element->CraftedCount, &blueprint);
    if (given == 0)
        return NotificationHelper::PushInfoUI("notify.ui.no_space");
    // Compared with the whole order, not with what is ready: if 3 of 5 are made and all 3 fit, the
    // order must stay for the other 2.
    bool isAll = given == element->ItemsAmount;
    if (!isAll && !_config.Bench)
        return;
    Tell::craft_take(blueprint.GetElementName(), given, _config.CraftPlace, given - element->ItemsAmount, Level());
    if (isAll)
        queue.Remove(*element);
    else
        queue.DecreaseAmountAndCount(*element, given);
}

void CraftWindowController::OnCancelClick(Queue& queue, Queue::Order element)
{
    // Once a piece is made, the order can be taken but no longer cancelled, because
    // OnRemoveConfirm gives back the material for the whole order.
    if (element->CraftedCount != 0)
        return;
    // Work stands still while the question is open. Otherwise pieces could be finished in the
    // meantime, and their material would be given back as well.
    queue.PauseCraftTimer(true);
    // A set _waiting means that a question is open and this queue is paused. Whoever ends that,
    // the answer or Hide, empties it and starts the timer again.
    _waiting = queue;
    auto answer = [this, element](bool isYes) {
        // Empty when Hide has already started the timer; a late answer must then change nothing.
        Ref<Queue> orders = std::exchange(_waiting, nullptr);
        if (!orders)
            return;
        if (isYes)
        {
            OnRemoveConfirm(*orders, element);
            Tell::craft_cancel(element->Blueprint.GetElementName(), element->ItemsAmount, _config.CraftPlace);
        }
        // Also needed after a no, and when OnRemoveConfirm has returned early for lack of room.
        orders->PauseCraftTimer(false);
    };
    WindowsManager::Open<SimpleDoublePopupController>(SimpleDoublePopupController::Config{
        .TitleText = "window.confirmation.title.warning", .DescriptionText = "window.confirmation.message.clear_queue",
        .YesText = "window.confirmation.button.yes", .NoText = "window.confirmation.button.no",
        .OnYesClick = {this, [answer] { answer(true); }}, .OnNoClick = {this, [answer] { answer(false); }}}, true);
}
// Gives the material back, but only when there is room for all of it.
void CraftWindowController::OnRemoveConfirm(Queue& queue, const Queue::Order& element)
{
    // ItemsAmount counts items, while ingredients are given per craft, so the product is divided
    // by the items of one craft. With 3 wood for 2 items and 10 items ordered, 3 * 10 = 30, and 30
    // / 2 = 15 wood.
    std::vector<Ingredient> parts = PartsOf(element->Blueprint, element->ItemsAmount);
    for (Ingredient& part : parts)
        part.Count /= std::max(element->Blueprint.GetAmount(), 1);
    // Checked for all parts together before the first is handed out, so a refusal leaves both the
    // bags and the order unchanged.
    if (!Player().Inventory().IsSpaceContains(parts, false))
        return NotificationHelper::PushInfoUI("notify.ui.no_space");
    for (const Ingredient& part : parts)
        IssueCraftedItems(*part.Item, part.Count, nullptr);
    queue.Remove(*element);
    queue.PauseCraftTimer(false);
    view->Refresh();
}

// ---------------------------------------------------------------- things that the player can pay for
static void OfferVideo(const SimpleAdsPopupController::Config& config)
{
    if (!SimpleAdsPopupController::Offer(config))
        NotificationHelper::PushInfoUI("notify.ui.no_ads");
}

void CraftWindowController::OnBoostClick(Queue& queue)
{
    if (queue.IsQueueComplete())
        return;
    Tell::craft_boost_click(Level(), _config.CraftPlace, queue.QueueSize());
    // The answer can come long after the click, so the queue is kept in a Ref and tested again
    // before use.
    Ref<Queue> orders = queue;
    auto boost = [this, orders](bool isPaid) {
        if (orders)
            Boost(*orders, isPaid);
    };
    // A purchase boosts at once, and one that fails opens the money page of the shop; a video that
    // wasn't watched does nothing. IsOver turns true when the queue is complete or gone, as
    // nothing is left to boost then.
    OfferVideo({.OnBuy = {this, [boost](bool isBought) { isBought ? boost(true) : ShopWindowController::OpenOn(ShopPanel::Money); }},
                .OnAds = {this, [boost](bool isWatched) { if (isWatched) boost(false); }},
                .Placement = AdPlacement::CraftBoost, .ItemType = "craft_boost",
                .IsOver = [orders] { return !orders || orders->IsQueueComplete(); }});
}
// When paid for, all orders are finished; after a video, only some minutes are taken off them.
void CraftWindowController::Boost(Queue& queue, bool isPaid)
{
    if (isPaid)
        queue.QuickFinish();
    else
    {
        // The minutes come from the placement's settings: a Reward of 10 asks for ten minutes.
        if (Ref<services::Placement> videos = The<services::AdManager>().GetPlacement(AdPlacement::CraftBoost))
            queue.BoostQueue(TimeSpan::FromMinutes(videos->Settings().Reward));
        services::PlayerCounters::IncrementCraftBoostAds();
    }
    Tell::craft_boost(_config.CraftPlace, isPaid ? "money" : "ads");
}

void CraftWindowController::OnLockSlotClick() { AskForSlot("slot"); }
void CraftWindowController::AskForSlot(const char* source)
{
    // `source` only tells analytics where the request came from: "craft" after a refused craft
    // click, "slot" after a click on a locked row.
    Tell::craft_unlock_click(source);
    auto unlock = [this, bench = _config.Bench](bool isPaid) { UnlockSlot(bench, isPaid); }; // he may be at another one when the video ends
    OfferVideo({.OnBuy = {this, [unlock](bool isBought) { isBought ? unlock(true) : ShopWindowController::OpenOn(ShopPanel::Money); }},
                .OnAds = {this, [unlock](bool isWatched) { if (isWatched) unlock(false); }},
                .Placement = AdPlacement::CraftSlot, .ItemType = "craft_unlock"});
}
void CraftWindowController::UnlockSlot(Ref<things::BenchInteractionController> bench, bool isPaid)
{
    // The bench may be gone by the time the answer comes.
    if (!bench)
        return;
    bench->ExpandCraftQueue(1);
    NotificationHelper::PushInfoUI("notify.ui.craft.unlock_slot");
    view->Refresh();
    if (!isPaid)
        services::PlayerCounters::IncrementCraftUnlockAds();
    // Takes the place from the bench itself, since _config may belong to another one by now. The
    // size is read after the expansion.
    Tell::craft_unlock(bench->CraftPlace(), bench->CraftQueueSize(), Level(), isPaid ? "money" : "ads");
}

}
