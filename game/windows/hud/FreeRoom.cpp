#include "game/windows/hud/FreeRoom.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/HealthBars.h"
#include "game/player/PlayerManager.h"
#include "game/quests/marks/QuestTip.h"
#include "game/ui/UIManager.h"
#include "game/ui/cells/BaseCellComponent.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/InfluencePanel.h"
#include "game/windows/hud/OverPlayer.h"
#include "game/windows/hud/WhoIsHere.h"
#include "game/windows/night/MonsterAttackUI.h"

namespace windows {

// What only holds others is there as long as one of them is.
static bool IsThere(Rect& rect)
{
    return rect.Opacity() > 0 && (rect.Face() || std::ranges::any_of(rect.Parts(), [](Rect* part) { return IsThere(*part); }));
}
// What is taller only takes touches, or holds some of them together.
static void AddSeen(std::vector<Area>& areas, const SceneObject& parent)
{
    constexpr float Tallest = 300;
    for (SceneObject* part : parent.Children())
        if (Rect* rect = Part<Rect>(*part); rect && part->IsActive() && !part->Get<IStandsOverWorld>() && IsThere(*rect))
        {
            if (const Area area = rect->OnCanvas(); area.height < Tallest)
                areas.push_back(area);
            else
                AddSeen(areas, *part);
        }
}
const std::vector<Area>& WhereButtonsAre()
{
    static std::vector<Area> areas;
    areas.clear();
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    if (!interface || !interface->GameWindowView || !interface->GameWindowView.Object().IsActive())
        return areas;
    AddSeen(areas, interface->GameWindowView.Object());
    if (const Ref<MonsterAttackUI> night = Find<MonsterAttackUI>())
        AddSeen(areas, night.Object());
    return areas;
}
std::vector<Area> WhatHidesTips()
{
    std::vector<Area> those = WhereButtonsAre();
    const Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    if (const Ref<GameWindowView> game = interface ? interface->GameWindowView : nullptr)
        std::erase(those, Part<Rect>(*game->virtualJoystick.Object().FindPart("base"))->OnCanvas());
    return those;
}
bool IsUnderButtons(Vector3 there)
{
    static std::vector<Area> buttons;
    static int known = -1;
    if (std::exchange(known, FrameCount()) != FrameCount())
        buttons = WhereButtonsAre();
    const Vector2 at = ui::UIManager::WorldToCanvasPoint(there);
    return std::ranges::any_of(buttons, [at](const Area& button) { return button.Contains(at); });
}
const std::vector<Area>& WhereFoesAre()
{
    constexpr float Near = 18;                           // metres: archers shoot from there
    static std::vector<Area> areas;
    static int known = -1;
    if (std::exchange(known, FrameCount()) == FrameCount())
        return areas;
    areas.clear();
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (player)
        for (const Ref<actors::ActorController>& each : WhoIsHere())
            if (Distance(each.Object().Position(), player.Object().Position()) < Near)
                areas.push_back(WhereSeen(each.Object()));
    return areas;
}
// The corners of a box, as they are seen.
Area WhereSeen(const Box& box)
{
    const Vector3 low = box.Min(), high = box.Max();
    Vector2 least{Far, Far}, most{-Far, -Far};
    for (int corner = 0; corner < 8; corner++)
    {
        const Vector2 at = ui::UIManager::WorldToCanvasPoint({corner & 1 ? low.x : high.x, corner & 2 ? low.y : high.y, corner & 4 ? low.z : high.z});
        least = {std::min(least.x, at.x), std::min(least.y, at.y)};
        most = {std::max(most.x, at.x), std::max(most.y, at.y)};
    }
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}
static void FindWhatMatters(std::vector<Area>& areas)
{
    constexpr float Near = 12;                           // metres: what is farther away doesn't matter yet
    areas = WhereFoesAre();
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        return;
    areas.push_back(WhereSeen(player.Object()));
    if (The<player::PlayerManager>().IsFought())
        return;
    if (const Ref<actors::IWorkTarget> work = player->WorkSelection(); work && work->Collider())
        areas.push_back(WhereSeen(work->Collider()->Bounds()));
    for (const auto& box : FindAll<interaction::ContainerInteractionControllerBase>())
        if (Distance(box.Object().Position(), player.Object().Position()) < Near && box->IsNew() && box->IsSelectable())
            if (const Ref<Collider> body = box.Object().GetInChildren<Collider>())
                areas.push_back(WhereSeen(body->Bounds()));
}
const std::vector<Area>& WhatMatters()
{
    static std::vector<Area> areas;
    static int known = -1;
    if (std::exchange(known, FrameCount()) != FrameCount())
        FindWhatMatters(areas);
    return areas;
}

static void AddSeenParts(std::vector<Area>& areas, const ui::InworldTransformFollower& sign)
{
    if (Part<Rect>(sign.Object())->Opacity() <= 0)
        return;
    for (SceneObject* part : sign.Object().Children())
        if (const Rect* rect = part->IsActive() ? Part<Rect>(*part) : nullptr; rect && rect->Opacity() > 0)
            areas.push_back(sign.WhereNow(*rect));
}
std::vector<Area> WhereSignsAre(const SceneObject* before)
{
    std::vector<Area> areas;
    for (const Ref<CraftInfoBubble>& sign : FindAll<CraftInfoBubble>())
    {
        if (&sign.Object() == before)
            break;
        AddSeenParts(areas, *sign.Object().Get<ui::InworldTransformFollower>());
    }
    return areas;
}
Area WhereTaskIs()
{
    const Ref<quests::QuestTip> words = Find<quests::QuestTip>();
    const Rect* card = words ? Part<Rect>(words.Object()) : nullptr;
    return card && card->Opacity() > 0 ? card->OnCanvas() : Area();
}
const std::vector<Area>& WhereMessagesAre()
{
    static std::vector<Area> areas;
    areas.clear();
    for (const Ref<ui::NotificationUI>& message : FindAll<ui::NotificationUI>())
        if (const Rect& card = *Part<Rect>(message.Object()); card.Opacity() > 0)
            areas.push_back(card.OnCanvas());
    return areas;
}
const std::vector<Area>& WhereBarsAre()
{
    static std::vector<Area> areas;
    areas.clear();
    for (const Ref<interaction::HealthBarControllerBase>& bar : FindAll<interaction::HealthBarControllerBase>())
        if (const Ref<SpriteRenderer> seen = bar.Object().GetInChildren<SpriteRenderer>())
            areas.push_back(WhereSeen(seen->Bounds()));
    return areas;
}
// What works on the player.
static void AddEffects(std::vector<Area>& areas)
{
    static std::vector<Ref<InfluenceIcon>> icons;
    FindAll(icons);
    for (const Ref<InfluenceIcon>& icon : icons)
        areas.push_back(Part<Rect>(icon.Object())->OnCanvas());
}
const std::vector<Area>& WhereWordsAre()
{
    static std::vector<Area> areas;
    areas = WhereButtonsAre();
    if (const Ref<ui::IWindowController> window = ui::WindowsManager::GetCurrentWindow(); window && !window->Is<GameWindowController>())
        std::ranges::copy(WhereReadIn(window->GetView()), std::back_inserter(areas)); // such as the buttons over a piece of the house
    AddEffects(areas);
    for (const Ref<ui::InworldTransformFollower>& sign : FindAll<ui::InworldTransformFollower>())
        AddSeenParts(areas, *sign);
    std::ranges::copy(WhereBarsAre(), std::back_inserter(areas));
    std::ranges::copy(WhereMessagesAre(), std::back_inserter(areas));
    areas.push_back(WhereTaskIs());
    return areas;
}

// A title may have the whole line to itself, and fill little of it.
static Area WhereWritten(Label& label, Area seen)
{
    const Area box = label.Rect().OnCanvas(), words = label.Words();
    const float scale = box.width > 0 ? seen.width / box.width : 1;
    return {seen.x + (words.x - box.x) * scale, seen.y + (words.y - box.y) * scale, words.width * scale, words.height * scale};
}
static void AddRead(std::vector<Area>& areas, Rect& rect, Area clip)
{
    SceneObject& part = rect.Object();
    const Vector2 corner = rect.ToScreen({}) / Canvas::PixelsPerUnit(), end = rect.ToScreen({rect.Box().width, rect.Box().height}) / Canvas::PixelsPerUnit();
    const Area whole{corner.x, corner.y, end.x - corner.x, end.y - corner.y}, area = Overlap(clip, whole); // a map may be larger or smaller
    const bool isSeen = area.width > 0 && area.height > 0;
    if (rect.Opacity() <= 0 || (rect.Where().clips && !isSeen))
        return;
    const bool isWordsPlate = Part<Plate>(part) && rect.Parts().size() == 1 && Part<Label>(rect.Parts().front()->Object());
    if (isSeen && (isWordsPlate || Part<Button>(part) || Part<InputField>(part) || Part<ui::BaseCellComponent>(part)))
        areas.push_back(area);
    else if (Label* label = isSeen ? Part<Label>(part) : nullptr)
        areas.push_back(Overlap(clip, WhereWritten(*label, whole)));
    for (Rect* each : rect.Parts())
        AddRead(areas, *each, rect.Where().clips ? area : clip);
}
std::vector<Area> WhereReadIn(SceneObject& window)
{
    std::vector<Area> areas;
    const Vector2 screen = ui::UIManager::ScreenSize();
    if (Rect* rect = Part<Rect>(window))
        AddRead(areas, *rect, {0, 0, screen.x, screen.y});
    return areas;
}
static void AddEdges(std::vector<Area>& areas, Rect& rect)
{
    constexpr float Panel = 240, Thin = 2;               // units: what is smaller holds no message
    if (rect.Opacity() <= 0)
        return;
    const Area area = rect.OnCanvas();
    if (const Plate* plate = Part<Plate>(rect.Object()); plate && plate->Fill().a > 0 && area.width > Panel && area.height > Panel)
        for (const Area& edge : {Area{area.x, area.y, Thin, area.height}, {area.Right() - Thin, area.y, Thin, area.height}, {area.x, area.y, area.width, Thin}, {area.x, area.Bottom() - Thin, area.width, Thin}})
            areas.push_back(edge);
    for (Rect* each : rect.Parts())
        AddEdges(areas, *each);
}
std::vector<Area> WhereEdgesIn(SceneObject& window)
{
    std::vector<Area> areas;
    if (Rect* rect = Part<Rect>(window))
        AddEdges(areas, *rect);
    return areas;
}

bool IsCovering(const Area& area, const std::vector<Area>& kept)
{
    return std::ranges::any_of(kept, [&](const Area& each) { const Area both = Overlap(each, area); return both.width > 0 && both.height > 0; });
}
std::optional<Vector2> FindRoom(const std::vector<Area>& kept, Vector2 wanted, Vector2 now, Vector2 half)
{
    constexpr float Lower = 2, Moving = 0.5f;            // times as far
    const Vector2 screen = ui::UIManager::ScreenSize();
    std::vector<float> columns{wanted.x, half.x, screen.x - half.x}, rows{wanted.y, half.y, screen.y - half.y};
    for (const Area& area : kept)
    {
        columns.insert(columns.end(), {area.x - half.x, area.Right() + half.x});
        rows.insert(rows.end(), {area.y - half.y, area.Bottom() + half.y});
    }
    // The nearest first: mostly nothing is in its way, and the others needn't be looked at.
    std::ranges::sort(columns, {}, [&](float x) { return std::abs(x - wanted.x); });
    std::ranges::sort(rows, {}, [&](float y) { return std::abs(y - wanted.y); });
    std::optional<Vector2> best;
    float least = std::numeric_limits<float>::max();
    for (float x : columns)
        for (float y : rows)
        {
            if (std::abs(x - wanted.x) + std::abs(y - wanted.y) >= least)
                break;
            const float away = std::abs(x - wanted.x) + std::abs(y - wanted.y) * (y > wanted.y ? Lower : 1) + Moving * Length(Vector2{x, y} - now);
            const Area box{x - half.x, y - half.y, half.x * 2, half.y * 2}, covered = box.Inside(0.5f);
            if (away >= least || covered.x < 0 || covered.y < 0 || covered.Right() > screen.x || covered.Bottom() > screen.y)
                continue;
            if (IsCovering(covered, kept))
                continue;
            best = {x, y};
            least = away;
        }
    return best;
}

}
