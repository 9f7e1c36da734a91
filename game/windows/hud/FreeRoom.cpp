#include "game/windows/hud/FreeRoom.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/OverPlayer.h"
#include "game/world/enemies/EnemyManager.h"

namespace windows {

// What is taller only takes touches: the stick lies on such a ground.
static void AddSeen(std::vector<Area>& areas, const SceneObject& parent)
{
    constexpr float Tallest = 400;
    for (SceneObject* part : parent.Children())
        if (Rect* rect = Part<Rect>(*part); rect && part->IsActive() && !part->Get<IStandsOverWorld>())
        {
            if (const Area area = rect->OnCanvas(); area.height < Tallest)
                areas.push_back(area);
            else
                AddSeen(areas, *part);
        }
}
std::vector<Area> WhereButtonsAre()
{
    std::vector<Area> areas;
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    if (!interface || !interface->GameWindowView || !interface->GameWindowView.Object().IsActive())
        return areas;
    AddSeen(areas, interface->GameWindowView.Object());
    return areas;
}
bool IsUnderButtons(Vector3 there)
{
    const Vector2 at = ui::UIManager::WorldToCanvasPoint(there);
    return std::ranges::any_of(WhereButtonsAre(), [at](const Area& button) { return button.Contains(at); });
}
std::vector<Area> WhereFoesAre()
{
    constexpr float Near = 12;                           // metres
    std::vector<Area> areas;
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (const Ref<world::EnemyManager> foes = player ? core::Game().Enemys : nullptr)
        for (const Ref<world::Spawn>& foe : foes->Spawns())
            if (foe && Distance(foe.Object().Position(), player.Object().Position()) < Near)
                areas.push_back(WhereSeen(foe.Object()));
    return areas;
}
std::optional<Vector2> FindRoom(const std::vector<Area>& kept, Vector2 wanted, Vector2 now, Vector2 half)
{
    constexpr float Lower = 2, Moving = 0.5f;            // times as far
    const Vector2 screen = ui::UIManager::ScreenSize();
    std::vector<float> columns{wanted.x}, rows{wanted.y};
    for (const Area& area : kept)
    {
        columns.insert(columns.end(), {area.x - half.x, area.Right() + half.x});
        rows.insert(rows.end(), {area.y - half.y, area.Bottom() + half.y});
    }
    std::optional<Vector2> best;
    float least = std::numeric_limits<float>::max();
    for (float x : columns)
        for (float y : rows)
        {
            const float away = std::abs(x - wanted.x) + std::abs(y - wanted.y) * (y > wanted.y ? Lower : 1) + Moving * Length(Vector2{x, y} - now);
            const Area box{x - half.x, y - half.y, half.x * 2, half.y * 2}, covered = box.Inside(0.5f);
            if (away >= least || box.x < 0 || box.y < 0 || box.Right() > screen.x || box.Bottom() > screen.y)
                continue;
            if (std::ranges::any_of(kept, [&](const Area& area) { return Overlap(area, covered).width > 0 && Overlap(area, covered).height > 0; }))
                continue;
            best = {x, y};
            least = away;
        }
    return best;
}

}
