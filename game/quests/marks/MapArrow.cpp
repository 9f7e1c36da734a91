/*
 * Points the arrow of a task at the mark on the open map that leads towards its goal. Follow
 * searches only when the marks have changed or LookAgain has reset the count, and otherwise leaves
 * the arrow as it is.
 */
#include "game/quests/marks/MapArrow.h"
#include "game/quests/QuestBehaviour.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/map/StagePoints.h"

namespace windows { class MapWindowController; }

namespace quests {

using ui::UIArrowTargert;

void MapArrow::Clear()
{
    arrow.Clear();
    searchedAt = -1;
}
static bool LeadsTo(const UIArrowTargert& mark, const QuestBehaviour& task)
{
    // A mark outside any stage point counts as Map, so it never matches a task that has a certain
    // place as its goal.
    const Ref<windows::BaseStagePoint> point = mark.Object().GetInParents<windows::BaseStagePoint>();
    const core::StageIDs place = task.GoalOnMap(), there = point ? point->SettingsBase().stageId : core::StageIDs::Map;
    return place == core::StageIDs::Map ? there != core::StageIDs::Home && task.Lacks().IsIn(there) : there == place; // any place is right, except home
}
void MapArrow::Follow(const QuestsManager& manager, const QuestBehaviour& task)
{
    constexpr ArrowPose AtPlace{{0, 68, 0}, {0, 0, 180}}, AtButton{{0, -76, 0}, {0, 0, 0}};
    // Also forgets the count, so the map is searched afresh when it opens again.
    if (!ui::WindowsManager::IsActive<windows::MapWindowController>())
        return Clear();
    if (std::exchange(searchedAt, UIArrowTargert::Changes()) == UIArrowTargert::Changes())
        return;
    std::vector<Ref<UIArrowTargert>> marked = UIArrowTargert::InOrder();
    std::erase_if(marked, [&task](const Ref<UIArrowTargert>& each) { return !LeadsTo(*each, task); });
    auto leadsOn = [](const Ref<UIArrowTargert>& each) { return each->tag == "enter" || each->tag == "travel"; };
    // A button for going there wins over the place itself.
    auto way = std::ranges::find_if(marked, leadsOn), place = std::ranges::find(marked, "place", [](const Ref<UIArrowTargert>& each) { return each->tag; });
    if (way == marked.end() && place == marked.end())
        return arrow.Clear();
    Rect& at = way != marked.end() ? (*way)->Place() : (*place)->Place();
    // Drawing again would destroy the arrow and restart its swing.
    if (arrow.Target().Get() == &at)
        return;
    arrow.Draw(manager, at, way != marked.end() ? AtButton : AtPlace);
}

}
