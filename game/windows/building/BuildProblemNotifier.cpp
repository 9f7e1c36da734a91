#include "game/windows/building/BuildProblemNotifier.h"
#include "game/core/Dependency.h"
#include "game/interaction/building/Furniture.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using interaction::BrickBase;
using interaction::EditMode;
using ui::NotificationHelper;
using enum BuildProblemTypes;

void BuildProblemNotifier::ShowBuildProblem(BuildProblemTypes problem, const char* buttonName, int level)
{
    static constexpr const char* keys[] = {"", "notify.building.build.not_suitable_place", "notify.building.build.need_resources", "notify.building.build.machines_limit", "notify.building.movement.blocked",
        "notify.ui.upgrade.floor", "notify.building.upgrade.blocked", "notify.building.upgrade.need_resources", "notify.building.destroy.blocked_by_corp", "notify.building.destroy.blocked_by_items", "notify.ui.upgrade.level"};
    services::AnalyticsHelper::Build::build_disabled_button(buttonName, std::string(NameOf(problem)));
    NotificationHelper::PushInfoUI("notify.building.blocked");
    if (problem != OtherProblem)
        NotificationHelper::PushInfoUI(keys[size_t(problem)], level);
}
void BuildProblemNotifier::NeedLevelNotify(int level) { NotificationHelper::PushInfoUI("notify.ui.upgrade.level", level); }

void BuildProblemNotifier::OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint)
{
    const bool isBlocked = _buildManager.HasBlockerSelected(false);
    BuildProblemTypes problem = OtherProblem;
    if (_buildManager.Mode() == EditMode::Move && isBlocked)
        problem = MovementBlockedByCorpOrTrap;
    else if (_buildManager.Mode() == EditMode::Create)
        problem = _buildManager.IsMachineLimit(blueprint) ? MachineLimitReached : !_buildManager.ContainsResources(blueprint) ? NeedResourcesForBuild : isBlocked ? NotSuitablePlaceForBuild : OtherProblem;
    ShowBuildProblem(problem, "build");
}
// What else it may lack is a better floor.
void BuildProblemNotifier::OnDisableUpgradeClick(BrickBase& brick)
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const player::BuildBlueprintAsset* next = items.GetBlueprintNextTier(items.GetReceipt(*brick.Asset));
    if (next && The<player::PlayerManager>().LevelAttribute().CurrentValue() < next->GetLevel())
        return NeedLevelNotify(next->GetLevel());
    ShowBuildProblem(next && _buildManager.ContainsResources(*next) ? NeedUpgradeFloor : NeedResourcesForUpgrade, "upgrade");
}
void BuildProblemNotifier::OnDisableDestroyClick(BrickBase& brick)
{
    const bool isFull = dynamic_cast<interaction::BrickFurniture*>(&brick) && !brick.CanBeRemoved();
    ShowBuildProblem(isFull ? DestroyBlockedByItems : OtherProblem, "destroy");
}

}
