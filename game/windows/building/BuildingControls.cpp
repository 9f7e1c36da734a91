#include "game/windows/building/BuildingControls.h"
#include "engine/base/ColorNames.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/config/balance/Collectable.h"
#include "game/config/balance/DataBase.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Spending.h"
#include "game/quests/orders/CollectableActions.h"
#include "game/save/watchdogs/ThingWatchdogClients.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/windows/building/BuildProblemNotifier.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/OverPlayer.h"

namespace windows {

using interaction::BrickBase;
using interaction::EditMode;
using player::BuildBlueprintAsset;

COMPONENT(BuildingControls, labelSelected, labelBuild, labelReason, labelUpgrade, tip, panelReason, btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade, upgradeReceiptPanel, componentsList)

void BuildingControls::Show(interaction::BuildingManager& buildingManager)
{
    _buildingManager = buildingManager;
    Set(nullptr, nullptr);
}
void BuildingControls::Hide()
{
    Set(nullptr, nullptr);
    _buildingManager = nullptr;
}
void BuildingControls::Subscribe(const Clicks& all)
{
    clicks = all;
    btnBuild->Subscribe(all.onBuild, {this, &BuildingControls::OnDisableBuildClick});
    btnRotate->Subscribe(all.onRotate);
    btnCancel->Subscribe(all.onCancel);
    btnDestroy->Subscribe(all.onDestroy, {this, &BuildingControls::OnDestroyDisableClick});
    btnUpgrade->Subscribe(all.onUpgrade, {this, &BuildingControls::OnDisableUpgradeClick});
}
void BuildingControls::UnsubscribeAll()
{
    for (const Ref<ui::SimpleButton>& button : {btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade})
        button->UnsubscribeAll();
    clicks = {};
}

static bool IsReached(const BuildBlueprintAsset& blueprint) { return The<player::PlayerManager>().LevelAttribute().CurrentValue() >= blueprint.GetLevel(); }
// Moving costs nothing.
bool BuildingControls::CanBuild() const
{
    if (!_blueprint || _buildingManager->HasBlockerSelected(true))
        return false;
    return _buildingManager->Mode() == EditMode::Move
        || (_brick && !_brick->IsBlocked() && IsReached(*_blueprint) && _buildingManager->ContainsResources(*_blueprint) && !_buildingManager->IsMachineLimit(*_blueprint));
}
// The signs that float over things would lie among the buttons.
static void ShowSigns(bool areShown)
{
    if (Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>())
        Part<Rect>(interface->World())->SetOpacity(areShown ? 1 : 0);
}
static Vector2 PixelOf(Vector3 ground)
{
    const Vector3 seen = Camera::Main()->ScreenFrom(ground);
    return {seen.x, seen.y};
}
// It is of no use before its order is filled. Empty: it has none.
static std::string SayWhatItTakesLater(BrickBase& brick)
{
    const Ref<save::UniqueCollectableFurnitureWatchdogClient> client = brick.Object().Get<save::UniqueCollectableFurnitureWatchdogClient>();
    const auto* order = client ? dynamic_cast<const config::CollectableModel*>(The<player::ItemsDatabase>().Source().GetElement(client->OrderId())) : nullptr;
    return order ? Format(ui::Localization::Get("window.building.takes_later"), ui::SpellList(quests::SpellEach(quests::IngredientsOf(order->receipt)))) : "";
}
void BuildingControls::Set(const BuildBlueprintAsset* blueprint, Ref<BrickBase> brick, bool isNext)
{
    if (!isNext)
        row.reset();
    else if (!row)
        row = Row{place + Vector2{0, Part<Rect>(Object())->Box().height}, PixelOf(ground), 0};
    if (row)
        row->since = UnscaledTime(), row->rest.reset();
    _blueprint = blueprint;
    _brick = brick;
    PointOut(nullptr);
    const EditMode mode = _buildingManager ? _buildingManager->Mode() : EditMode::None;
    const bool isShown = mode != EditMode::None && brick;
    if (isShown && !Object().IsActive())
        cameAt = UnscaledTime();
    Object().SetActive(isShown);
    ShowSigns(!isShown);
    if (!isShown)
        return;
    const bool isNew = mode == EditMode::Create, isRuin = brick->Asset->Type() == config::BuildPlaceTypes::BrokenWall;
    labelSelected->Say(brick->Asset->GetNameKey());
    labelBuild->Say(isRuin ? "window.building.rebuild" : isNew ? "window.building.build" : "window.building.place");
    btnBuild->SetActive(isNew || isRuin || mode == EditMode::Move);
    btnBuild->SetInteractable(isRuin || CanBuild());
    btnRotate->SetActive(brick->Asset->BaseType() != config::ElementTypes::Building);
    btnCancel->SetActive(isNew);
    btnDestroy->SetActive(!isNew);
    const bool hasRoom = BuildProblemNotifier::WhatFindsNoRoom(*brick).empty();
    btnDestroy->SetInteractable(_buildingManager->CanDestroySelected() && hasRoom);
    panelReason->SetActive(false);
    DrawUpgrade();
    if (!isRuin && btnBuild.Object().IsActive() && !CanBuild())
        ExplainPlace();
    else if (isNew)
        WarnOfCosts(*blueprint, SayWhatItTakesLater(*brick));
    else if (mode == EditMode::Upgrade && brick->Asset->Type() == config::BuildPlaceTypes::Furniture)
        Advise("window.building.stays");
    else if (!hasRoom && _buildingManager->CanDestroySelected())
        ExplainNoRoom(panelReason->ActiveSelf() ? labelReason->Text() + "\n" : "");
    UpdatePosition();
}

// ---- why not
void BuildingControls::Explain(const char* key, const std::string& detail, const std::string& more)
{
    panelReason->SetActive(true);
    labelReason->SetColor(ColorOf("careful"));
    labelReason->Say(key, detail, more);
}
void BuildingControls::Advise(const char* key, const std::string& detail)
{
    Explain(key, detail);
    labelReason->SetColor(ColorOf("text"));
}
// What it lacks wherever it stands has been said.
void BuildingControls::ExplainElsewhere(const char* reason)
{
    if (CanBuild())
        Advise("window.building.rather_here", ui::Localization::Get(reason));
    else if (_buildingManager->HasBlockerSelected(true))
        Explain(reason);
}
void BuildingControls::ExplainButton()
{
    if (_buildingManager->Mode() == EditMode::Create && !panelReason->ActiveSelf())
        Advise("window.building.tap_build");
}
void BuildingControls::WarnOfCosts(const BuildBlueprintAsset& plan, const std::string& later)
{
    const std::string lack = quests::SayLack(plan.GetIngredients(), plan.GetBuilding().GetId());
    if (later.empty() && lack.empty())
        return;
    panelReason->SetActive(true);
    labelReason->SetColor(ColorOf("careful"));
    labelReason->SetText(later.empty() || lack.empty() ? later + lack : later + "\n" + lack);
}
void BuildingControls::ExplainPlace()
{
    if (!_blueprint)
        return;
    const BuildProblemTypes problem = BuildProblemNotifier::WhyNotBuild(*_buildingManager, *_blueprint);
    if (problem != BuildProblemTypes::OtherProblem)
        Explain(BuildProblemNotifier::KeyOf(problem), BuildProblemNotifier::SpellMissing(*_blueprint));
    else if (_buildingManager->HasBlockerSelected(true))
        Explain("window.building.too_far");
    else if (!IsReached(*_blueprint))
        Explain("notify.ui.upgrade.level", ToText(_blueprint->GetLevel()));
    else
        Explain("notify.building.build.need_floor");
}
void BuildingControls::ExplainNoRoom(const std::string& before)
{
    Explain("window.building.no_room", ui::SpellList(quests::SpellEach(BuildProblemNotifier::WhatFindsNoRoom(*_brick))));
    labelReason->SetText(before + labelReason->Text());
}
// What else stays is a floor.
void BuildingControls::OnDestroyDisableClick()
{
    if (!_brick)
        return;
    clicks.onDisableDestroy(*_brick);
    if (_buildingManager->CanDestroySelected())
        return ExplainNoRoom("");
    const BuildProblemTypes problem = BuildProblemNotifier::WhyNotDestroy(*_brick);
    Explain(problem == BuildProblemTypes::OtherProblem ? "window.building.carries" : BuildProblemNotifier::KeyOf(problem));
}
void BuildingControls::PointOut(Ref<BrickBase> other)
{
    if (meant)
        meant->SetIsMeant(false);
    meant = other;
    if (meant)
        meant->SetIsMeant(true);
}
void BuildingControls::DrawUpgrade()
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const bool isNew = _buildingManager->Mode() == EditMode::Create;
    const BuildBlueprintAsset* next = isNew ? nullptr : items.GetBlueprintNextTier(items.GetReceipt(*_brick->Asset));
    btnUpgrade->SetActive(next);
    upgradeReceiptPanel->SetActive(next);
    if (!next)
        return;
    const bool canUpgrade = IsReached(*next) && _buildingManager->CanUpgradeSelected() && _buildingManager->ContainsResources(*next);
    btnUpgrade->SetInteractable(canUpgrade);
    if (!IsReached(*next))
        Explain("window.building.upgrade_level", ToText(next->GetLevel()));
    else if (!_buildingManager->CanUpgradeSelected())
    {
        Explain("notify.ui.upgrade.floor");
        PointOut(_buildingManager->FloorToImprove());
    }
    else if (!canUpgrade)
        Explain(BuildProblemNotifier::KeyOf(BuildProblemNotifier::WhyNotUpgrade(*_buildingManager, *next)), BuildProblemNotifier::SpellMissing(*next));
    else
        WarnOfCosts(*next);
    labelUpgrade->Say("window.building.upgrade_to", next->GetLocalizedName());
    const std::vector<player::Ingredient> parts = next->GetIngredients();
    for (size_t i = 0; i < componentsList.size(); i++)
        if (i < parts.size())
            componentsList[i]->Set(parts[i], 1);
        else
            componentsList[i]->Hide();
}

static constexpr float edge = 16;                            // units: so far they stay away from the screen's edges
// So far it reaches to one side of its middle; there one of its parts leaves so much empty.
static float ReachOf(Rect& column, const Rect* part = nullptr, float empty = 0)
{
    float most = 0;
    for (const Rect* each : column.Parts())
        most = std::max(most, each->Box().width / 2 - (each == part ? empty : 0));
    return most;
}
// Over the piece and the squares beside it, where the next touch may go; below them where there is no room above. Never over the list and the cross, nor beyond the edges.
// Sideways they keep to the middle as long as the piece is beneath them: no button comes where another one was a moment ago.
// Over the player they would be taken for his, so they stand beside him.
Vector2 BuildingControls::PlaceOver(const Area& piece) const
{
    constexpr float gap = 24, list = 432, close = 96, hint = 108, hair = 48, shoulder = 80, beneath = 0.75f; // units of the canvas, and a share
    constexpr float beside = 3;                              // metres: beyond the middle of the next square
    const Area around = WhereSeen(Box{_brick.Object().Position(), {beside, 0, beside}});
    const Vector2 screen = ui::UIManager::ScreenSize();
    const float middle = piece.Middle().x;
    Rect& rect = *Part<Rect>(Object());
    const Vector2 size{rect.Box().width, rect.Box().height};
    const Sides& pad = rect.Above()->Where().pad;            // more of it where a notch is
    constexpr float reason = 88;                             // units: it may still come, with the next piece of a row
    const float top = edge + pad.top + (btnCancel.Object().IsActive() && !panelReason->ActiveSelf() ? reason : 0), bottom = std::max(top, screen.y - hint - pad.bottom - size.y);
    const float above = std::min(piece.y - gap, around.y) - size.y, below = std::max(piece.Bottom() + gap, around.Bottom());
    const float y = above >= top ? std::min(above, bottom) : below <= bottom ? below : std::clamp(piece.y - gap - size.y, top, bottom);
    constexpr float turn = 96;                               // units: its place stays free where nothing can be turned
    const float half = ReachOf(rect), ahead = ReachOf(rect, btnBuild.Object().Parent()->Get<Rect>().Get(), btnRotate.Object().IsActive() ? 0 : turn);
    const float left = list + pad.left + half, right = std::max(left, screen.x - edge - (y < top + close ? close : 0) - pad.right - ahead);
    float x = std::clamp(std::clamp((left + right) / 2, middle - half * beneath, middle + half * beneath), left, right);
    if (const Ref<actors::PlayerController> player = actors::PlayerController::Current())
    {
        const Area he = WhereSeen(player.Object()).Inside(-gap);
        const float before = he.x - ahead, behind = he.Right() + half, nearer = std::abs(before - middle) < std::abs(behind - middle) ? before : behind, other = before + behind - nearer;
        if (x > before && x < behind && y < he.Bottom() && y + size.y > he.y - hair)
            x = nearer >= left - shoulder && nearer <= right + shoulder ? std::clamp(nearer, left, right) : other >= left && other <= right ? other : x;
    }
    return {x, y};
}
bool BuildingControls::StaysInRow(const Area& piece)
{
    constexpr double Glide = 0.6;                            // seconds: until the piece has come
    constexpr float Leash = 100;                             // units
    if (UnscaledTime() - row->since < Glide)
        return true;
    const Vector2 now = PixelOf(_brick.Object().Position());
    if (!row->rest)
        row->rest = now;
    return !piece.Contains(row->buttons) && Distance(now, *row->rest) < Leash * Canvas::PixelsPerUnit();
}
void BuildingControls::PointAt(const Area& piece)
{
    const float height = tip.Object().Parent()->Get<Rect>()->Box().height;
    const Vector2 way = Vector2{piece.Middle().x, piece.Bottom()} - place;
    tip->Rect().SetShift({0, -height / 2});
    tip->Rect().SetAngle(std::atan2(-way.x, way.y) / ToRadians);
    tip->SetLength(way.y < 0 ? Length(way) : 0);
}
void BuildingControls::UpdatePosition()
{
    constexpr float jump = 40, moment = 0.35f;               // units, seconds: whoever sees them come still means the ground
    const Ref<Collider> body = _brick ? _brick.Object().GetInChildren<Collider>() : nullptr;
    if (!body || !Camera::Main())
        return;
    const Area piece = WhereSeen(body->Bounds());
    if (row && !StaysInRow(piece))
        row.reset();
    Rect& rect = *Part<Rect>(Object());
    const Sides& pad = rect.Above()->Where().pad;
    const auto [x, y] = row ? Vector2{row->buttons.x, std::max(row->buttons.y - rect.Box().height, edge + pad.top)} : PlaceOver(piece);
    rect.SetShift(Vector2{x - rect.Box().width / 2, y} - Vector2{pad.left, pad.top});
    const Vector2 moved = Vector2{x, y} - std::exchange(place, {x, y}), gone = ui::UIManager::WorldToCanvasPoint(ground) - groundSeen;
    PointAt(piece);
    ground = _brick.Object().Position();
    groundSeen = ui::UIManager::WorldToCanvasPoint(ground);
    auto leap = [](float by, float withGround) { return std::min(std::abs(by), std::abs(by - withGround)); };
    if (Length(Vector2{leap(moved.x, gone.x), leap(moved.y, gone.y)}) > jump)
        cameAt = UnscaledTime();
    rect.SetTouchable(UnscaledTime() - cameAt > moment);
}

}
