/*
 * Offers a walk or a run to a chosen place, with its times, its cost in energy and what can be
 * found there. Open stores the settings and must come before Show, which works out the figures
 * from the distance and hands them to the view. A click on a way marks the journey as begun, calls
 * the handler from the settings and goes back. Close reports a cancel unless a journey has begun.
 */
#include "game/windows/map/MapTransferPopupController.h"
#include "engine/canvas/Canvas.h"
#include "engine/frame/Clock.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/map/BaseMapManager.h"
#include "game/windows/map/MapTransition.h"

namespace windows {

namespace Tell = services::AnalyticsHelper;

using player::Ingredient;
using ui::NotificationHelper;

COMPONENT(MapTransferItemPreview, showRarity)
COMPONENT(MapTransferItemGroup, previews)
COMPONENT(MapTransferPopupView, screenId, panel, labelTitle, labelRun, labelTimeRun, labelTimeWalk, labelDescription, btnClose, btnRun, btnWalk, imageLocationIcon, imageLocationPreview, groupResources,
          groupItems, groupEnemies, mainColor, plainColor)
WINDOW(MapTransferPopupController)

// ---------------------------------------------------------------- the view

void MapTransferItemPreview::Set(const player::Ingredient& ingredient)
{
    BaseItem::Set(ingredient, showRarity);
    // Things gives each ingredient the amount 0, which says nothing to the player, so the count is
    // left blank.
    labelCount->SetText("");
}
void MapTransferItemGroup::Show(const std::vector<Ingredient>& ingredients)
{
    Object().SetActive(!ingredients.empty());
    // Goes through the previews, not the ingredients: with four previews, six ingredients show the
    // first four, and two leave the last two released and switched off.
    for (size_t i = 0; i < previews.size(); i++)
    {
        bool isShown = i < ingredients.size();
        if (isShown)
            previews[i]->Set(ingredients[i]);
        else
            previews[i]->Release();
        previews[i].Object().SetActive(isShown);
    }
}
void MapTransferItemGroup::Hide()
{
    for (const Ref<MapTransferItemPreview>& preview : previews)
    {
        preview->Release();
        // Switched on again whatever Show had hidden; the next Show decides anew for each preview.
        preview.Object().SetActive(true);
    }
}

void MapTransferPopupView::Show(const BaseStageSettings& place, const Way& way, const Contents& contents)
{
    // Kept for ShowWhatCanBeReached, which reads the times and the closing time from it.
    _way = way;
    labelTitle->Say(place.nameKey);
    labelRun->SetText(ToText(way.energy));
    labelTimeRun->SetText(ui::SpellSpan("window.map.time_run", {way.run.Seconds()}));
    labelTimeWalk->SetText(ui::SpellSpan("window.map.time_walk", {way.walk.Minutes(), way.walk.Seconds()}));
    imageLocationIcon->SetSprite(place.iconTransfer);
    imageLocationPreview->SetPictureNamed(place.preview);
    groupResources->Show(contents.resources);
    groupItems->Show(contents.items);
    groupEnemies->Show(contents.enemies);
    labelDescription->Say(place.descriptionKey);
    // The description appears only when there are no enemies to list.
    labelDescription.Object().SetActive(contents.enemies.empty());
    ShowWhatCanBeReached();
    StandBeside(*Part<Rect>(place.Object()));
}
// Puts the panel on the left when the place is right of the middle of the screen, otherwise on the right. The map has centred the place as far as its edge allows.
void MapTransferPopupView::StandBeside(Rect& place)
{
    place.Canvas()->Prepare();
    // On a screen 1000 wide, a place at 700 puts the panel on the left and one at 300 on the
    // right. The extra 1 keeps a place that is centred, give or take a rounding error, from
    // sending it to the left.
    panel->Change().x = place.ToScreen({place.Box().width / 2, 0}).x > Canvas::Screen().x / 2 + 1 ? Edge::Start : Edge::End;
}
// Disables the ways that take longer than the place stays open.
void MapTransferPopupView::ShowWhatCanBeReached()
{
    // The time is taken once, so both buttons are judged by the same moment.
    auto allow = [this, now = DeviceTime()](ui::SimpleButton& button, TimeSpan time) {
        // DateTime::Min() stands for a place that does not close. If it closes in 5 minutes, a
        // walk of 6 is refused and a run of 2 allowed; a way that takes exactly 5 is refused too.
        bool canReach = _way.closeTime == DateTime::Min() || _way.closeTime - now > time;
        if (canReach != button.Interactable())
            button.SetInteractable(canReach);
    };
    allow(*btnWalk, _way.walk);
    allow(*btnRun, _way.run);
}
void MapTransferPopupView::SetMainWay(bool runs)
{
    // Exactly one of the two buttons gets the main colour. This is only a hint and does not decide
    // which of them can be pressed.
    btnRun->GetButton().SetFill(runs ? mainColor : plainColor);
    btnWalk->GetButton().SetFill(runs ? plainColor : mainColor);
}
void MapTransferPopupView::Release()
{
    imageLocationIcon->SetSprite({});
    imageLocationPreview->SetPicture(nullptr);
    for (const Ref<MapTransferItemGroup>& group : {groupResources, groupItems, groupEnemies})
        group->Hide();
}

// ---------------------------------------------------------------- the controller

static std::vector<Ingredient> Things(const std::vector<int>& ids)
{
    const auto& known = The<player::ItemsDatabase>().Items();
    std::vector<Ingredient> things;
    // Numbers that the database does not know are left out, so the result can be shorter than the
    // list. Order and duplicates stay.
    for (int id : ids)
        if (known.contains(id))
            things.push_back({known.at(id), 0});
    return things;
}

void MapTransferPopupController::Open(const Settings& settings)
{
    _config = settings;
    // Without this, closing the popup after an earlier journey would not report the cancel.
    hasBegun = false;
}
float MapTransferPopupController::Distance() const { return MapTransition::CalculateDistance(*_config.startPoint, *_config.finishPoint); }
void MapTransferPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    const BaseStageSettings& place = *_config.finishPoint;
    MapTransferPopupView::Contents contents;
    // The first entry for the stage counts. If there is none, the contents stay empty, the three
    // groups are hidden and the description is shown.
    for (const auto& entry : The<config::RemoteConfig>().Map.Get()->Locations)
        if (entry.StageId == int(place.stageId))
        {
            contents = {Things(entry.Resources), Things(entry.Items), Things(entry.Enemies)};
            break;
        }
    float distance = Distance();
    view->Show(place, {MapTransition::CalculateEnergy(distance), MapTransition::CalculateWalkTime(distance), MapTransition::CalculateRunTime(distance), _config.CloseTime}, contents);
    // Recommends the run when the energy is enough: at a cost of 30, 30 points mark the run and 29
    // the walk. The run can still be pressed with too little energy, and OnRunClick deals with
    // that.
    view->SetMainWay(The<player::PlayerManager>().EnergyAttribute().CurrentValue() >= MapTransition::CalculateEnergy(distance));
    AbstractWindowController::Show(playAnimation, onComplete);
}
void MapTransferPopupController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Release();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void MapTransferPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    // The second handler explains why nothing happens when the way is disabled.
    view->btnWalk->Subscribe({this, &MapTransferPopupController::OnWalkClick}, {this, &MapTransferPopupController::OnTransferDisableClick});
    view->btnRun->Subscribe({this, &MapTransferPopupController::OnRunClick}, {this, &MapTransferPopupController::OnTransferDisableClick});
}
void MapTransferPopupController::Close()
{
    AbstractWindowController::Close();
    // Both ways set hasBegun before they go back, so this is reached only when the player leaves
    // without a journey.
    if (!hasBegun)
        _config.OnCancelClick();
}
core::ParameterMap MapTransferPopupController::GetCloseParams() const { return {{"to", _config.finishPoint->stageKey}, {"from", _config.startPoint->stageKey}}; }

void MapTransferPopupController::OnTransferDisableClick()
{
    NotificationHelper::PushInfoUI("notify.ui.disable_action");
    NotificationHelper::PushInfoUI("notify.ui.map_transfer_error");
}
void MapTransferPopupController::OnWalkClick()
{
    Tell::Map::map_transfer_walk(_config.startPoint->stageKey, _config.finishPoint->stageKey);
    // Has to be set before GoBack, or Close would report a cancel for a journey that has just
    // begun.
    hasBegun = true;
    _config.OnWalkClick();
    ui::GoBack();
}
void MapTransferPopupController::OnRunClick()
{
    // Worked out from the same distance as in Show, so the price taken is the price shown.
    int cost = MapTransition::CalculateEnergy(Distance());
    auto& energy = The<player::PlayerManager>().EnergyAttribute();
    // With too little energy nothing is taken and hasBegun stays false; the popup gives way to the
    // message about energy.
    if (energy.CurrentValue() < cost)
        return CloseFor(BaseMapManager::ShowNoEnergy);
    // Paid before OnRunClick, so the handler already finds the reduced energy.
    energy.ChangeCurrentValue(-cost);
    Tell::Map::map_transfer_run(_config.startPoint->stageKey, _config.finishPoint->stageKey);
    hasBegun = true;
    _config.OnRunClick();
    ui::GoBack();
}

}
