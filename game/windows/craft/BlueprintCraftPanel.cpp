#include "game/windows/craft/BlueprintCraftPanel.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/BenchOrders.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsProxy.h"
#include "game/run/GameEngine.h"
#include "game/save/watchdogs/ConstructionWatchdogClient.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/things/ItemDescriptionHelper.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/WindowsHelper.h"

namespace windows {

using config::CraftPlaceTypes;
using player::CraftBlueprintAsset;
using player::Ingredient;

COMPONENT(CraftPreviewItem)
COMPONENT(BlueprintCraftPanel, item, labelItemName, labelParameters, labelItemDescription, labelItemCraftCount, labelTotalTime, btnCraftPlace, labelCraftPlace, labelOwned, btnCraft, btnIncreaseCount, btnDecreaseCount, btnMaxCount,
          sliderCraftProgress, _ingredientList, panelCraftCount, panelTotalTime, panelOffer)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }

void BlueprintCraftPanel::Show(Ref<interaction::BenchInteractionController> bench, CraftPlaceTypes craftPlace)
{
    _bench = bench;
    _craftPlace = craftPlace;
    ResetCraftProgress();
}
void BlueprintCraftPanel::Set(const CraftBlueprintAsset* blueprint)
{
    _blueprint = blueprint;
    _craftCount = blueprint ? CountForTask() : 1;
    Object().SetActive(blueprint != nullptr);
    if (!blueprint)
        return;
    _ingredients = blueprint->GetIngredients();
    labelItemName->SetText(blueprint->GetLocalizedName());
    ShowPlace();
    std::string parameters = ui::ItemDescriptionHelper::GetItemParameters(*blueprint->GetModel(), "A7B0B3");
    labelParameters->SetText(parameters);
    labelParameters.Object().SetActive(!parameters.empty());
    labelItemDescription->Say(blueprint->GetDescriptionKey());
    Refresh();
}
void BlueprintCraftPanel::Subscribe(Handler<const CraftBlueprintAsset&, int> onBlueprintCraft, Handler<const CraftBlueprintAsset&, CraftProblemTypes> onDisableCraftClick)
{
    _onBlueprintCraft = onBlueprintCraft;
    _onDisableCraftClick = onDisableCraftClick;
    btnCraft->Subscribe({this, &BlueprintCraftPanel::OnCraftBtnClick}, {this, &BlueprintCraftPanel::OnDisableCraftBtnClick});
    btnIncreaseCount->Subscribe({this, &BlueprintCraftPanel::OnIncreaseCountClick});
    btnDecreaseCount->Subscribe({this, &BlueprintCraftPanel::OnDecreaseCountClick});
    btnMaxCount->Subscribe({this, &BlueprintCraftPanel::OnMaxCountClick});
    btnCraftPlace->Subscribe({this, &BlueprintCraftPanel::OnPlaceClick});
    for (const Ref<CraftIngredientItem>& row : _ingredientList)
        row->Subscribe({this, [this, row](Pointer&) { TellWhere(*row); }});
    Refresh();
}
void BlueprintCraftPanel::UnsubscribeAll()
{
    _onBlueprintCraft = {};
    for (const Ref<ui::SimpleButton>& button : {btnCraft, btnIncreaseCount, btnDecreaseCount, btnMaxCount, btnCraftPlace})
        button->UnsubscribeAll();
    for (const Ref<CraftIngredientItem>& row : _ingredientList)
        row->UnsubscribeAll();
}
void BlueprintCraftPanel::Release()
{
    _blueprint = nullptr;
    item->Release();
    ResetCraftProgress();
}

// ---------------------------------------------------------------- for his task
static int CountWanted(const player::ItemAsset& thing)
{
    const quests::Lack lack = core::Game().Quests ? core::Game().Quests->Lacks() : quests::Lack();
    const auto wanted = std::ranges::find(lack.Things, &thing, &Ingredient::Item);
    return wanted != lack.Things.end() ? wanted->Count : lack.Part.Item == &thing ? lack.Part.Count : 0;
}
static bool IsTaskFor(const player::ItemAsset& thing) { return CountWanted(thing) > 0; }
bool BlueprintCraftPanel::IsForTask() const { return _blueprint && IsTaskFor(_blueprint->GetTarget()); }
// Without what benches have of it already. By hand one makes one at a time.
int BlueprintCraftPanel::CountForTask() const
{
    const player::ItemAsset& made = _blueprint->GetTarget();
    const int left = CountWanted(made) - interaction::CountOrdered(made);
    return _bench && left > 0 ? (left - 1) / _blueprint->GetAmount() + 1 : 1;
}

// ---------------------------------------------------------------- what is seen
constexpr int Any = 999;                                         // of what needs nothing
// As far as the bench takes orders.
static int MostOrdered(const Ref<interaction::BenchInteractionController>& bench, const CraftBlueprintAsset& blueprint)
{
    const Ref<player::CraftQueue> queue = bench ? bench->Queue() : nullptr;
    return queue ? blueprint.MostInAnOrder() * (queue->QueueMaxSize() - queue->QueueSize()) : Any;
}
// Of what the player has. One is always offered, to show what is missing.
int BlueprintCraftPanel::MaxCount() const
{
    int most = MostOrdered(_bench, *_blueprint);
    for (const Ingredient& needed : _ingredients)
        most = std::min(most, player::CountAtHand(needed.Item->GetId()) / needed.Count);
    return std::max(most, 1);
}
bool BlueprintCraftPanel::ShowIngredients()
{
    bool isEnough = true;
    for (size_t i = 0; i < _ingredientList.size(); i++)
    {
        CraftIngredientItem& row = *_ingredientList[i];
        if (i >= _ingredients.size())
        {
            row.Hide();
            continue;
        }
        row.Set(_ingredients[i], _craftCount);
        isEnough = isEnough && row.IsEnough();
    }
    return isEnough;
}
void BlueprintCraftPanel::ShowTotalTime()
{
    TimeSpan time = TimeSpan::FromSeconds(double(_blueprint->GetTime()) * _craftCount);
    bool isSeen = _bench && time >= TimeSpan::FromSeconds(1);
    panelTotalTime->SetActive(isSeen);
    if (isSeen)
        labelTotalTime->SetText(ui::SpellDuration(time));
}
void BlueprintCraftPanel::ShowPlace()
{
    const bool isElsewhere = !_bench && _blueprint->GetCraftPlace() != CraftPlaceTypes::Backpack;
    btnCraftPlace.Object().SetActive(isElsewhere);
    const std::string place = Format("window.craft.at.{0}", _blueprint->GetCraftPlace());
    if (IsRestAtHome())
        labelCraftPlace->Say("window.craft.at_with_rest", ui::Localization::Get(place));
    else
        labelCraftPlace->Say(place);
}
// Far from his boxes only what he carries counts.
bool BlueprintCraftPanel::IsRestAtHome() const
{
    return !player::MissingAtHand(_ingredients).empty() && std::ranges::all_of(_ingredients, [](const Ingredient& part) { return player::CountOwned(part.Item->GetId()) >= part.Count; });
}
// Of what one seldom needs twice.
void BlueprintCraftPanel::ShowOwned()
{
    const player::ItemAsset& made = _blueprint->GetTarget();
    const int count = made.IsStackable() || btnCraftPlace.Object().ActiveSelf() ? 0 : player::CountAtHand(made.GetId());
    const bool isRestAtHome = !btnCraftPlace.Object().ActiveSelf() && IsRestAtHome();
    labelOwned.Object().SetActive(count > 0 || isRestAtHome);
    if (isRestAtHome)
        labelOwned->Say("window.craft.rest_at_home");
    else
        labelOwned->Say("window.craft.owned", count);
}
void BlueprintCraftPanel::ShowFull()
{
    const bool isFull = _problem == CraftProblemTypes::FreeCell;
    panelOffer->SetActive(isFull && _bench->CraftQueueSize() < save::BenchWatchdogClient::QUEUE_MAX_SIZE);
    if (!isFull)
        return;
    labelOwned.Object().SetActive(true);
    labelOwned->Say("window.craft.full");
}
CraftProblemTypes BlueprintCraftPanel::FindProblem(bool isEnough) const
{
    if (Player().LevelAttribute().CurrentValue() < _blueprint->GetLevel())
        return CraftProblemTypes::Level;
    if (!isEnough)
        return CraftProblemTypes::Resources;
    if (Ref<player::CraftQueue> queue = _bench ? _bench->Queue() : nullptr; queue && queue->QueueSize() >= queue->QueueMaxSize())
        return CraftProblemTypes::FreeCell;
    CraftPlaceTypes place = _blueprint->GetCraftPlace();
    return place == _craftPlace || (_bench && place == _bench->CraftPlace()) ? CraftProblemTypes::None : CraftProblemTypes::CraftPlace;
}
void BlueprintCraftPanel::Refresh()
{
    if (!_blueprint)
        return;
    int most = MaxCount();
    _craftCount = std::clamp(_craftCount, 1, most);
    btnDecreaseCount->SetInteractable(_craftCount > 1);
    const bool isEnough = ShowIngredients();
    const char* whyNoMore = _craftCount >= MostOrdered(_bench, *_blueprint) ? "notify.ui.craft.no_more" : isEnough ? "notify.ui.craft.not_enough" : "notify.ui.need_resources";
    for (const Ref<ui::SimpleButton>& more : {btnIncreaseCount, btnMaxCount})
        more->SetWhyNot(_craftCount < most ? nullptr : whyNoMore);
    labelItemCraftCount->SetText(ToText(_craftCount));
    panelCraftCount->SetActive(_craftPlace != CraftPlaceTypes::Backpack);
    _problem = FindProblem(isEnough);
    btnCraft->SetInteractable(_problem == CraftProblemTypes::None);
    const int made = _blueprint->GetAmount() * _craftCount;
    _hasSpace = player::HasRoomToMake(_blueprint->GetTarget(), made, _blueprint->GetIngredients()); // by hand one makes one at a time
    item->Set(Ingredient{&_blueprint->GetTarget(), made});
    ShowTotalTime();
    ShowOwned();
    ShowFull();
}

// ---------------------------------------------------------------- buttons
void BlueprintCraftPanel::SwitchCraftProgress(bool finished)
{
    if (finished)
        Refresh();
    else
        SwitchCraftButton(false);
}
void BlueprintCraftPanel::Choose(int count)
{
    _craftCount = count;
    Refresh();
}
void BlueprintCraftPanel::OnMaxCountClick()
{
    Choose(MaxCount());
    services::AnalyticsHelper::Craft::craft_max(_blueprint->GetNameKey());
}
void BlueprintCraftPanel::OnCraftBtnClick()
{
    if (!_bench && !_hasSpace)
    {
        ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
        return WindowsHelper::TellRoomInChest(_blueprint->GetTarget());
    }
    const bool isForTask = IsForTask();
    ui::ForgetAnswer();
    _onBlueprintCraft(*_blueprint, _craftCount);
    if (isForTask)                                               // what he ordered for it isn't offered again
        _craftCount = CountForTask();
    Refresh();
    if (!_bench)
        PlayCraftProgress();
}
const CraftBlueprintAsset* BlueprintCraftPanel::TakeSought(CraftPlaceTypes bench)
{
    return _sought && _sought->GetCraftPlace() == bench ? std::exchange(_sought, nullptr) : nullptr;
}
void BlueprintCraftPanel::TellWhere(const CraftIngredientItem& part)
{
    const player::ItemAsset* item = part.Ingredient->Item;
    WindowsHelper::TellWhere({item, part.Needed()});
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    const auto made = std::ranges::find_if(recipes, [item](const auto& each) { return &each.second->GetTarget() == item; });
    if (made != recipes.end() && !part.IsEnough())
        _sought = made->second;
}
void BlueprintCraftPanel::OnPlaceClick()
{
    _sought = _blueprint;
    WindowsHelper::ShowBench(_blueprint->GetCraftPlace());
}
void BlueprintCraftPanel::OnDisableCraftBtnClick()
{
    if (_problem == CraftProblemTypes::CraftPlace)               // he hears where to go
        _sought = _blueprint;
    _onDisableCraftClick(*_blueprint, _problem);
}

// The thing is there already: the bar only lets one see that something was done.
void BlueprintCraftPanel::PlayCraftProgress()
{
    ResetCraftProgress();
    sliderCraftProgress.Object().SetActive(true);
    _buttonCraftAnimation.emplace();
    _buttonCraftAnimation->Append(Animate(sliderCraftProgress, &Gauge::SetFill, 0, 1, 1).SetUnscaled())
        .Append(Animate(sliderCraftProgress.Object().Get<Rect>(), &Rect::SetOpacity, 1, 0, 0.5f).SetUnscaled());
}
void BlueprintCraftPanel::ResetCraftProgress()
{
    if (_buttonCraftAnimation)
        _buttonCraftAnimation->Stop();
    _buttonCraftAnimation.reset();
    sliderCraftProgress->SetFill(0);
    sliderCraftProgress.Object().Get<Rect>()->SetOpacity(1);
    sliderCraftProgress.Object().SetActive(false);
}

}
