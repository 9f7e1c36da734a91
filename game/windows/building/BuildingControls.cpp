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
    return order ? Format(ui::Localization::Get("window.building.takes_later"), ui::SpellList(ui::SpellEach(quests::IngredientsOf(order->receipt)))) : "";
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
    else if (const std::string later = isNew ? SayWhatItTakesLater(*brick) : ""; !later.empty())
        WarnOfCosts(later);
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
void BuildingControls::WarnOfCosts(const std::string& later)
{
    panelReason->SetActive(true);
    labelReason->SetColor(ColorOf("careful"));
    labelReason->SetText(later);
}
void BuildingControls::ExplainPlace()
{
    if (!_blueprint)
        return;
    const BuildProblemTypes problem = BuildProblemNotifier::WhyNotBuild(*_buildingManager, *_blueprint);
    if (problem == BuildProblemTypes::NotSuitablePlaceForBuild)
        Explain(BuildProblemNotifier::KeyOfPlace(*_buildingManager).c_str());
    else if (problem != BuildProblemTypes::OtherProblem)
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
    Explain("window.building.no_room", ui::SpellList(ui::SpellEach(BuildProblemNotifier::WhatFindsNoRoom(*_brick))));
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
    labelUpgrade->Say("window.building.upgrade_to", next->GetLocalizedName());
    const std::vector<player::Ingredient> parts = next->GetIngredients();
    for (size_t i = 0; i < componentsList.size(); i++)
        if (i < parts.size())
            componentsList[i]->Set(parts[i], 1);
        else
            componentsList[i]->Hide();
}

// ---- where they stand
static constexpr float edge = 16;                            // units: so far they stay away from the screen's edges
// So far it reaches to one side of its middle; there one of its parts leaves so much empty.
static float ReachOf(Rect& column, const Rect* part = nullptr, float empty = 0)
{
    float most = 0;
    for (const Rect* each : column.Parts())
        most = std::max(most, each->Box().width / 2 - (each == part ? empty : 0));
    return most;
}
// The piece, and so much round the middle of each place beside it, where the next touch may go. The next wall of a row may be turned.
static std::vector<Area> PlacesOf(const BrickBase& piece, const Box& body, float thumb)
{
    constexpr float Cell = 2.5f, Gap = 12;                   // metres, units
    const bool isWall = interaction::BuildingManager::IsWall(piece.Asset->Type());
    std::vector<Area> places{WhereSeen(isWall ? Box{body.center, {Cell / 2, body.extents.y, Cell / 2}} : body).Inside(-Gap)};
    for (Vector3 side : {Vector3{Cell, 0, 0}, {-Cell, 0, 0}, {0, 0, Cell}, {0, 0, -Cell}})
        places.push_back(WhereSeen(Box{piece.Object().Position() + side, {thumb, 0, thumb}}));
    return places;
}
// The list, the cross, what a touch does, and the edges.
std::vector<Area> BuildingControls::WhatFramesThem() const
{
    constexpr float list = 432, close = 96, hint = 108;      // units
    constexpr float reason = 88;                             // it may still come, with the next piece of a row
    const Vector2 screen = ui::UIManager::ScreenSize();
    const Sides& pad = Part<Rect>(Object())->Above()->Where().pad; // more of it where a notch is
    const float top = edge + pad.top + (btnCancel.Object().IsActive() && !panelReason->ActiveSelf() ? reason : 0), right = edge + pad.right, bottom = hint + pad.bottom;
    return {{0, 0, list + pad.left, screen.y}, {0, 0, screen.x, top}, {screen.x - right, 0, right, screen.y}, {0, screen.y - bottom, screen.x, bottom}, {screen.x - right - close, 0, right + close, edge + pad.top + close}};
}
// Beside the piece, above it if possible, and never over the places beside it while there is room elsewhere.
// Sideways they keep to the middle as long as the piece is beneath them: no button comes where another one was a moment ago.
// Over the player they would be taken for his.
Vector2 BuildingControls::PlaceOver(const Box& body) const
{
    constexpr float turn = 96;                               // units: its place stays free where nothing can be turned
    constexpr float beneath = 0.75f, Square = 1.1f, Thumb = 0.5f; // a share; metres
    constexpr float leash = 100;                             // units: so near they stay beside it while the view moves
    Rect& rect = *Part<Rect>(Object());
    const float behind = ReachOf(rect), ahead = ReachOf(rect, btnBuild.Object().Parent()->Get<Rect>().Get(), btnRotate.Object().IsActive() ? 0 : turn);
    const Vector2 half{(behind + ahead) / 2, rect.Box().height / 2}, toMiddle{(ahead - behind) / 2, half.y};
    const std::vector<Area> frame = WhatFramesThem();
    const Area piece = WhereSeen(body);
    const float middle = piece.Middle().x, left = frame[0].Right() + behind, right = frame[2].x - ahead;
    const Vector2 above = Vector2{std::clamp((left + right) / 2, middle - behind * beneath, middle + behind * beneath), piece.y - 2 * half.y} + toMiddle;
    const Vector2 now = place + toMiddle + ui::UIManager::WorldToCanvasPoint(ground) - groundSeen;
    const bool isBeside = _brick.Object().Position() == ground && IsCovering({now.x - half.x, now.y - half.y, 2 * half.x, 2 * half.y}, {piece.Inside(-leash)});
    const Vector2 wanted = isBeside ? now : above;
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    for (const auto& [thumb, isPlayerFree] : {std::pair{Square, true}, {Thumb, true}, {Thumb, false}, {0.f, false}})
    {
        std::vector<Area> kept = PlacesOf(*_brick, body, thumb);
        kept.insert(kept.end(), frame.begin(), frame.end());
        if (player && isPlayerFree)
            kept.push_back(WhereSeen(player.Object()));
        if (const std::optional<Vector2> found = FindRoom(kept, wanted, now, half))
            return *found - toMiddle;
    }
    return Vector2{std::clamp(above.x, left, std::max(left, right)), std::max(above.y - half.y, frame[1].Bottom())} - Vector2{toMiddle.x, 0};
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
// From its name, from what is said below that, which is wider, or below all of them.
void BuildingControls::PointAt(const Area& piece)
{
    constexpr float Beside = 30, Covered = 30;               // units: where it begins
    const Rect& rect = *Part<Rect>(Object());
    const Rect& name = *tip.Object().Parent()->Get<Rect>();
    const bool isBelow = piece.y > place.y + rect.Box().height;
    const Rect& start = panelReason->ActiveSelf() && !isBelow ? *Part<Rect>(*panelReason) : name;
    const float half = std::max(0.f, start.Box().width / 2 - Covered);
    const Area edges{place.x - half, place.y + start.Box().y, 2 * half, (isBelow ? rect : start).Box().height};
    auto nearest = [](const Area& area, Vector2 to) { return Vector2{std::clamp(to.x, area.x, area.Right()), std::clamp(to.y, area.y, area.Bottom())}; };
    const Vector2 from = nearest(edges, piece.Middle()), way = nearest({piece.x + piece.width / 4, piece.y, piece.width / 2, piece.height}, from) - from;
    tip->Rect().SetShift(from - Vector2{place.x, place.y + name.Box().height / 2});
    tip->Rect().SetAngle(std::atan2(-way.x, way.y) / ToRadians);
    tip->SetLength(Length(way) > Beside ? Length(way) : 0);
}
void BuildingControls::UpdatePosition()
{
    constexpr float jump = 40, moment = 0.35f;               // units, seconds: whoever sees them come still means the ground
    const Ref<Collider> body = _brick ? _brick.Object().GetInChildren<Collider>() : nullptr;
    if (!body || !Camera::Main())
        return;
    const Box bounds = body->Bounds();
    const Area piece = WhereSeen(bounds);
    if (row && !StaysInRow(piece))
        row.reset();
    Rect& rect = *Part<Rect>(Object());
    const Sides& pad = rect.Above()->Where().pad;
    const auto [x, y] = row ? Vector2{row->buttons.x, std::max(row->buttons.y - rect.Box().height, edge + pad.top)} : PlaceOver(bounds);
    rect.SetShift(Vector2{x - rect.Box().width / 2, y} - Vector2{pad.left, pad.top});
    const Vector2 moved = Vector2{x, y} - std::exchange(place, {x, y}), gone = ui::UIManager::WorldToCanvasPoint(ground) - groundSeen;
    PointAt(piece);
    if (rect.Box().height > 0)                               // else it only comes now, and its place isn't found yet
        ground = _brick.Object().Position();
    groundSeen = ui::UIManager::WorldToCanvasPoint(ground);
    auto leap = [](float by, float withGround) { return std::min(std::abs(by), std::abs(by - withGround)); };
    if (Length(Vector2{leap(moved.x, gone.x), leap(moved.y, gone.y)}) > jump)
        cameAt = UnscaledTime();
    rect.SetTouchable(UnscaledTime() - cameAt > moment);
}

}
