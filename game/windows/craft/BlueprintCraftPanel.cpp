/*
 * Shows a recipe with its cost, time and result for a chosen count, and starts the crafting.
 * Show() must come before Set(), which reads the bench and the place. Each change of the count
 * ends in Refresh(), which works out the limits, the rows and the current problem anew. The
 * crafting itself is left to the handler given to Subscribe(). Without a bench, the panel first
 * checks for space in the player's bags and afterwards plays a short progress bar.
 */
#include "game/windows/craft/BlueprintCraftPanel.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/things/BenchInteractionController.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/things/ItemDescriptionHelper.h"

namespace windows {

using config::CraftPlaceTypes;
using player::CraftBlueprintAsset;
using player::Ingredient;

COMPONENT(CraftPreviewItem)
COMPONENT(BlueprintCraftPanel, item, labelItemName, labelParameters, labelItemDescription, labelItemCraftCount, labelTotalTime, labelCraftPlace, btnCraft, btnIncreaseCount, btnDecreaseCount, btnMaxCount,
          sliderCraftProgress, _ingredientList, panelCraftCount, panelTotalTime)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }

void BlueprintCraftPanel::Show(Ref<things::BenchInteractionController> bench, CraftPlaceTypes craftPlace)
{
    _bench = bench;
    _craftPlace = craftPlace;
    ResetCraftProgress();
}
void BlueprintCraftPanel::Set(const CraftBlueprintAsset* blueprint)
{
    _blueprint = blueprint;
    // The count chosen for the previous recipe isn't carried over.
    _craftCount = 1;
    Object().SetActive(blueprint != nullptr);
    if (!blueprint)
        return;
    _ingredients = blueprint->GetIngredients();
    labelItemName->SetText(blueprint->GetLocalizedName());
    // At a bench the place isn't named, nor for recipes that can be made from the backpack.
    const bool isElsewhere = !_bench && blueprint->GetCraftPlace() != CraftPlaceTypes::Backpack;
    labelCraftPlace.Object().SetActive(isElsewhere);
    if (isElsewhere)
        labelCraftPlace->Say(Format("window.craft.at.{0}", blueprint->GetCraftPlace()));
    std::string parameters = ItemDescriptionHelper::GetItemParameters(*blueprint->GetModel(), "A7B0B3");
    labelParameters->SetText(parameters);
    labelParameters.Object().SetActive(!parameters.empty());
    labelItemDescription->Say(blueprint->GetDescriptionKey());
    Refresh();
}
void BlueprintCraftPanel::Subscribe(Handler<const CraftBlueprintAsset&, int> onBlueprintCraft, Handler<const CraftBlueprintAsset&, CraftProblemTypes> onDisableCraftClick)
{
    _onBlueprintCraft = onBlueprintCraft;
    _onDisableCraftClick = onDisableCraftClick;
    // The second handler takes clicks while the button is disabled, so that the player can be told
    // what is in the way.
    btnCraft->Subscribe({this, &BlueprintCraftPanel::OnCraftBtnClick}, {this, &BlueprintCraftPanel::OnDisableCraftBtnClick});
    btnIncreaseCount->Subscribe({this, &BlueprintCraftPanel::OnIncreaseCountClick});
    btnDecreaseCount->Subscribe({this, &BlueprintCraftPanel::OnDecreaseCountClick});
    btnMaxCount->Subscribe({this, &BlueprintCraftPanel::OnMaxCountClick});
    Refresh();
}
void BlueprintCraftPanel::UnsubscribeAll()
{
    _onBlueprintCraft = {};
    for (const Ref<ui::SimpleButton>& button : {btnCraft, btnIncreaseCount, btnDecreaseCount, btnMaxCount})
        button->UnsubscribeAll();
}
void BlueprintCraftPanel::Release()
{
    // Makes a later Refresh() return at once, instead of reading a recipe that is no longer shown.
    _blueprint = nullptr;
    item->Release();
    ResetCraftProgress();
}

// ---------------------------------------------------------------- display
// How many times the player's material is enough for the recipe. At least 1, so that the panel shows what is missing.
int BlueprintCraftPanel::MaxCount() const
{
    constexpr int Any = 999;                                     // for recipes that need nothing
    int most = Any;
    // The scarcest ingredient decides, in whole crafts. With 13 of one at 4 each and 5 of another
    // at 2 each, 13 / 4 = 3 and 5 / 2 = 2, so the result is 2. Each Count must be at least 1, as
    // it divides.
    for (const Ingredient& needed : _ingredients)
        most = std::min(most, player::CountAtHand(needed.Item->GetId()) / needed.Count);
    return std::max(most, 1);
}
bool BlueprintCraftPanel::ShowIngredients()
{
    // Tells whether all rows have enough for the current count. The loop goes on after a shortage,
    // because the remaining rows still have to be filled or hidden.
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
// Times of less than a minute aren't shown: they have passed before one has read them.
void BlueprintCraftPanel::ShowTotalTime()
{
    // The time is that of all crafts together: 45 seconds for one isn't shown, but a count of 3
    // makes 135 seconds and shows 0 hours and 2 minutes.
    const TimeSpan time = TimeSpan::FromSeconds(double(_blueprint->GetTime()) * _craftCount);
    const bool isSeen = _bench && time >= TimeSpan::FromMinutes(1);
    panelTotalTime->SetActive(isSeen);
    // Total hours are used so that long times don't start again after a day: 26 hours and 5
    // minutes give 26 and 5.
    if (isSeen)
        labelTotalTime->SetText(ui::SpellSpan("format.timer.hh_mm", {int(time.TotalHours()), time.Minutes()}));
}
CraftProblemTypes BlueprintCraftPanel::FindProblem(bool isEnough) const
{
    // Only the first problem found is reported, so the order of the checks is the order in which
    // the player hears of them.
    if (!_blueprint->IsReached())
        return CraftProblemTypes::Level;
    if (!isEnough)
        return CraftProblemTypes::Resources;
    // Without a bench or a queue this check is skipped.
    if (Ref<player::CraftQueue> queue = _bench ? _bench->Queue() : nullptr; queue && queue->QueueSize() >= queue->QueueMaxSize())
        return CraftProblemTypes::FreeCell;
    CraftPlaceTypes place = _blueprint->GetCraftPlace();
    // The place fits if it is the one given to Show() or the bench's own.
    return place == _craftPlace || (_bench && place == _bench->CraftPlace()) ? CraftProblemTypes::None : CraftProblemTypes::CraftPlace;
}
void BlueprintCraftPanel::Refresh()
{
    if (!_blueprint)
        return;
    int most = MaxCount();
    // The material may have shrunk since the last time: a count of 5 becomes 2 if only 2 are still
    // possible. MaxCount() never returns less than 1, which std::clamp needs, as its lower bound
    // must not exceed the upper one.
    _craftCount = std::clamp(_craftCount, 1, most);
    btnIncreaseCount->SetInteractable(_craftCount < most);
    btnDecreaseCount->SetInteractable(_craftCount > 1);
    btnMaxCount->SetInteractable(_blueprint->GetTarget().IsStackable());
    labelItemCraftCount->SetText(ToText(_craftCount));
    panelCraftCount->SetActive(_craftPlace != CraftPlaceTypes::Backpack);
    // Must follow the clamp, since the rows are judged by _craftCount. The result is kept for
    // OnDisableCraftBtnClick().
    _problem = FindProblem(ShowIngredients());
    btnCraft->SetInteractable(_problem == CraftProblemTypes::None);
    // Shows what all crafts yield together: a recipe that makes 3, chosen 4 times, shows 12.
    item->Set(Ingredient{&_blueprint->GetTarget(), _blueprint->GetAmount() * _craftCount});
    ShowTotalTime();
}

// ---------------------------------------------------------------- buttons
void BlueprintCraftPanel::SwitchCraftProgress(bool finished)
{
    // Finishing doesn't simply enable the button again: Refresh() checks whether another craft is
    // possible.
    if (finished)
        Refresh();
    else
        SwitchCraftButton(false);
}
void BlueprintCraftPanel::Choose(int count)
{
    // Not checked here, because Refresh() brings it back between 1 and MaxCount().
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
    // Checked only at the click, so a lack of space doesn't disable the button but gives a
    // message.
    if (!_bench && !HasSpace())
        return ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    _onBlueprintCraft(*_blueprint, _craftCount);
    // The handler may have used up material or filled the queue, so the limits and the problem are
    // worked out again.
    Refresh();
    if (!_bench)
        PlayCraftProgress();
}
// Not stored, since the player's bags can also be filled while the window is open.
bool BlueprintCraftPanel::HasSpace() const
{
    // The call wants a variable to write to, but only its answer matters here.
    int room = 0;
    return Player().Inventory().IsSpaceContains(_blueprint->GetTarget(), _blueprint->GetAmount() * _craftCount, room, false, true);
}
void BlueprintCraftPanel::OnDisableCraftBtnClick() { _onDisableCraftClick(*_blueprint, _problem); }

// The item has already been made. The bar only shows that something was done.
void BlueprintCraftPanel::PlayCraftProgress()
{
    // A second craft during the animation starts the bar from the beginning, instead of running
    // two animations on it.
    ResetCraftProgress();
    sliderCraftProgress.Object().SetActive(true);
    _buttonCraftAnimation.emplace();
    // The bar fills first and then fades out, both in unscaled time.
    _buttonCraftAnimation->Append(Animate(sliderCraftProgress, &Gauge::SetFill, 0, 1, 1).SetUnscaled())
        .Append(Animate(sliderCraftProgress.Object().Get<Rect>(), &Rect::SetOpacity, 1, 0, 0.5f).SetUnscaled());
}
void BlueprintCraftPanel::ResetCraftProgress()
{
    // Stopped before the values below are set, so that a running animation can't overwrite them.
    if (_buttonCraftAnimation)
        _buttonCraftAnimation->Stop();
    _buttonCraftAnimation.reset();
    sliderCraftProgress->SetFill(0);
    // The last animation may have faded the bar to 0, and it would stay invisible the next time.
    sliderCraftProgress.Object().Get<Rect>()->SetOpacity(1);
    sliderCraftProgress.Object().SetActive(false);
}

}
