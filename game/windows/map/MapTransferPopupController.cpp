#include "game/windows/map/MapTransferPopupController.h"
#include "engine/frame/Clock.h"
#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/outside/Outside.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/save/tables/LocationsDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/WindowsHelper.h"
#include "game/world/Leftovers.h"
#include "game/world/LocationStageManagers.h"
#include "game/world/PlayerCorp.h"
#include "game/world/map/BaseMapManager.h"
#include "game/world/map/MapTransition.h"

namespace windows {

namespace Tell = services::AnalyticsHelper;

using player::Ingredient;
using ui::NotificationHelper;
using world::MapTransition;

COMPONENT(MapTransferItemPreview, showRarity)
COMPONENT(MapTransferItemGroup, previews)
COMPONENT(MapTransferPopupView, screenId, labelTitle, labelDifficulty, labelRun, labelTimeRun, labelTimeWalk, labelMissing, btnMissing, labelDescription, btnClose, btnRun, btnWalk, imageLocationIcon, imageLocationPreview, groupResources,
          groupItems, groupEnemies, mainColor, plainColor, beside)
COMPONENT(MapBesideCard)
WINDOW(MapTransferPopupController)

// ---------------------------------------------------------------- the view

void MapTransferItemPreview::Set(const player::Ingredient& ingredient)
{
    BaseItem::Set(ingredient, showRarity);
    labelCount->SetText("");
}
void MapTransferItemPreview::OnPointerClick(Pointer& pointer)
{
    if (!_isLongClick && Ingredient)                     // else its card has told it
        NotificationHelper::PushInfoUI("notify.ui.where.from", Ingredient->Item->GetLocalizedName());
    BaseItem::OnPointerClick(pointer);
}
void MapTransferItemGroup::Show(const std::vector<Ingredient>& ingredients)
{
    Object().SetActive(!ingredients.empty());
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
        preview.Object().SetActive(true);
    }
}

void MapTransferPopupView::Show(const world::BaseStageSettings& place, const Way& way, const Contents& contents)
{
    _way = way;
    labelTitle->Say(place.nameKey);
    labelDifficulty->Say(place.difficultyKey);
    labelDifficulty.Object().SetActive(!place.difficultyKey.empty());
    labelRun->Say("window.map.energy", way.energy);
    labelTimeRun->SetText(ui::SpellSpan("window.map.time_run", {way.run.Seconds()}));
    labelTimeWalk->SetText(ui::SpellSpan("window.map.time_walk", {way.walk.Minutes(), way.walk.Seconds()}));
    imageLocationIcon->SetSprite(place.iconTransfer);
    imageLocationPreview->SetPictureNamed(place.preview);
    groupResources->Show(contents.resources);
    groupItems->Show(contents.items);
    groupEnemies->Show(contents.enemies);
    const bool isSearched = contents.minutesUntilNew > 0 || contents.isAsLeft;
    if (contents.minutesUntilNew > 0)
        labelMissing->Say("window.map.searched", contents.minutesUntilNew);
    else if (contents.isAsLeft)
        labelMissing->Say(contents.isEmptied ? "window.map.emptied" : "window.map.as_left");
    else
    {
        std::vector<std::string> names;
        for (const player::ItemAsset* tool : contents.missing)
            names.push_back(tool->GetLocalizedName());
        labelMissing->Say("window.map.missing", Join(names, ", "));
    }
    labelMissing.Object().SetActive(isSearched || !contents.missing.empty());
    btnMissing.Object().SetActive(!isSearched);
    labelDescription->Say(place.descriptionKey);
    labelDescription.Object().SetActive(contents.enemies.empty());
    ShowWhatCanBeReached();
}
// Before it closes.
void MapTransferPopupView::ShowWhatCanBeReached()
{
    auto allow = [this, now = DeviceTime()](ui::SimpleButton& button, TimeSpan time) {
        button.SetInteractable(_way.closeTime == DateTime::Min() || _way.closeTime - now > time);
    };
    allow(*btnWalk, _way.walk);
    allow(*btnRun, _way.run);
}
void MapTransferPopupView::SetMainWay(bool runs)
{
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

void MapBesideCard::OnBeginDrag(Pointer& pointer)
{
    const std::vector<Rect*> under = WidgetsUnder(pointer.screen);
    const auto map = std::ranges::find_if(under, [this](const Rect* each) { return !each->Object().IsPartOf(*Object().Parent()); });
    if (map != under.end())
        pointer.dragged = (*map)->Object();
}

// ---------------------------------------------------------------- the controller

static std::vector<Ingredient> Things(const std::vector<int>& ids)
{
    const auto& known = The<player::ItemsDatabase>().Items();
    std::vector<Ingredient> things;
    for (int id : ids)
        if (known.contains(id))
            things.push_back({known.at(id), 0});
    return things;
}

// The weakest that gets all of it out. A first axe or pick isn't told: it can be made anywhere.
static std::vector<const player::ItemAsset*> MissingTools(const std::vector<Ingredient>& resources)
{
    using player::ToolItemAsset;
    std::map<player::ToolType, const ToolItemAsset*> missing;
    for (const Ingredient& resource : resources)
    {
        const ToolItemAsset* weakest = player::WeakestToolFor(*resource.Item);
        if (!weakest || weakest->GetTier() <= 1 || The<player::PlayerManager>().Inventory().ToolsInspector().HasCompatableTool(weakest->ToolType(), weakest->GetTier()))
            continue;
        const ToolItemAsset*& wanted = missing[weakest->ToolType()];
        if (!wanted || wanted->GetTier() < weakest->GetTier())
            wanted = weakest;
    }
    std::vector<const player::ItemAsset*> tools;
    for (const auto& [type, tool] : missing)
        tools.push_back(tool);
    return tools;
}

// The map asks for a new place by a record without a seed.
static bool WasEntered(save::DatabaseLocation place)
{
    bool wasEntered = false;
    save::LocationsDb::GetRecords([&](const std::string&, int seed, int64_t) { wasEntered = seed != 0; }, int(place));
    return wasEntered;
}

// Nobody pays for a way to what he has taken already.
static void LeaveOutWhatIsGone(MapTransferPopupView::Contents& contents, const world::BaseStageSettings& place)
{
    const world::Leftovers left = world::LeftoversIn(place.stageDbId);
    const auto& lists = core::Game().LootManager().LootListMap;
    const auto boxes = lists.find(core::PlaceName(place.stageId));
    auto isGone = [&](const Ingredient& thing) {
        const bool isInBoxes = boxes != lists.end() && std::ranges::count(boxes->second.LootArray, thing.Item->GetId(), &player::LootListElement::ItemID) > 0;
        return isInBoxes ? !left.InBoxes : !left.ToGather;
    };
    std::erase_if(contents.resources, isGone);
    std::erase_if(contents.items, isGone);
    if (!left.Creatures)
        contents.enemies.clear();
    contents.isEmptied = !left.IsAny() && !world::PlayerCorp::LiesIn(place.stageId);
}

void MapTransferPopupController::Open(const Settings& settings)
{
    _config = settings;
    hasBegun = false;
}
float MapTransferPopupController::Distance() const { return MapTransition::CalculateDistance(*_config.startPoint, *_config.finishPoint); }
void MapTransferPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    const world::BaseStageSettings& place = *_config.finishPoint;
    MapTransferPopupView::Contents contents;
    for (const auto& entry : The<config::RemoteConfig>().Map.Get()->Locations)
        if (entry.StageId == int(place.stageId))
        {
            contents = {Things(entry.Resources), Things(entry.Items), Things(entry.Enemies), {}};
            break;
        }
    if (place.stageDbId == save::DatabaseLocation::GasStation)
        contents.minutesUntilNew = int(std::ceil(world::GasStationStageManager::UntilNew().TotalMinutes()));
    else if (place.stageDbId != save::DatabaseLocation::Home)
        contents.isAsLeft = WasEntered(place.stageDbId);
    if (contents.minutesUntilNew > 0 || contents.isAsLeft)
        LeaveOutWhatIsGone(contents, place);
    contents.missing = missing = MissingTools(contents.resources);
    float distance = Distance();
    view->Show(place, {MapTransition::CalculateEnergy(distance), MapTransition::CalculateWalkTime(distance), MapTransition::CalculateRunTime(distance), _config.CloseTime}, contents);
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
    view->beside->onClick = {this, &MapTransferPopupController::OnClickBeside};
    view->btnMissing->Subscribe({this, &MapTransferPopupController::OnMissingClick});
    view->btnWalk->Subscribe({this, &MapTransferPopupController::OnWalkClick}, {this, &MapTransferPopupController::OnTransferDisableClick});
    view->btnRun->Subscribe({this, &MapTransferPopupController::OnRunClick}, {this, &MapTransferPopupController::OnTransferDisableClick});
}
void MapTransferPopupController::Close()
{
    AbstractWindowController::Close();
    if (!hasBegun)
        _config.OnCancelClick();
}
core::ParameterMap MapTransferPopupController::GetCloseParams() const { return {{"to", _config.finishPoint->stageKey}, {"from", _config.startPoint->stageKey}}; }

void MapTransferPopupController::OnTransferDisableClick()
{
    NotificationHelper::PushInfoUI("notify.ui.disable_action");
    NotificationHelper::PushInfoUI("notify.ui.map_transfer_error");
}
void MapTransferPopupController::OnClickBeside(Pointer& pointer)
{
    const Handler<Pointer&> map = _config.OnClickBeside;
    ui::GoBack();
    map(pointer);
}
void MapTransferPopupController::OnMissingClick()
{
    for (const player::ItemAsset* tool : missing)
        WindowsHelper::TellHowToGet(*tool);
}
void MapTransferPopupController::OnWalkClick()
{
    Tell::Map::map_transfer_walk(_config.startPoint->stageKey, _config.finishPoint->stageKey);
    int64_t seconds = int64_t(MapTransition::CalculateWalkTime(Distance()).TotalSeconds());
    hasBegun = true;
    _config.OnWalkClick();
    ui::GoBack();
    Outside().notifications->Schedule(NoticeOfArrival, "Bunker", ui::Localization::Get("push.notification.location"), seconds);
}
void MapTransferPopupController::OnRunClick()
{
    int cost = MapTransition::CalculateEnergy(Distance());
    auto& energy = The<player::PlayerManager>().EnergyAttribute();
    if (energy.CurrentValue() < cost)
        return CloseFor(world::BaseMapManager::ShowNoEnergy);
    energy.ChangeCurrentValue(-cost);
    Tell::Map::map_transfer_run(_config.startPoint->stageKey, _config.finishPoint->stageKey);
    hasBegun = true;
    _config.OnRunClick();
    ui::GoBack();
    Outside().notifications->Cancel(NoticeOfArrival);
}

}
