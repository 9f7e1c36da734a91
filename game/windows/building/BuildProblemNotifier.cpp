#include "game/windows/building/BuildProblemNotifier.h"
#include "game/building/Furniture.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using building::BrickBase;
using building::EditMode;
using ui::NotificationHelper;
using enum BuildProblemTypes;

const char* BuildProblemNotifier::KeyOf(BuildProblemTypes problem)
{
    static constexpr const char* keys[] = {"", "notify.building.build.not_suitable_place", "notify.building.build.need_resources", "notify.building.build.machines_limit", "notify.building.movement.blocked",
        "notify.ui.upgrade.floor", "notify.building.upgrade.blocked", "notify.building.upgrade.need_resources", "notify.building.destroy.blocked_by_corp", "notify.building.destroy.blocked_by_items", "notify.ui.upgrade.level"};
    return keys[size_t(problem)];
}
void BuildProblemNotifier::ShowBuildProblem(BuildProblemTypes problem, const char* buttonName, int level)
{
    services::AnalyticsHelper::Build::build_disabled_button(buttonName, std::string(NameOf(problem)));
    NotificationHelper::PushInfoUI("notify.building.blocked");
    if (problem != OtherProblem)
        NotificationHelper::PushInfoUI(KeyOf(problem), level);
}
void BuildProblemNotifier::NeedLevelNotify(int level) { NotificationHelper::PushInfoUI("notify.ui.upgrade.level", level); }

BuildProblemTypes BuildProblemNotifier::WhyNotBuild(const building::BuildingManager& buildManager, const player::BuildBlueprintAsset& blueprint)
{
    const bool isBlocked = buildManager.HasBlockerSelected(false);
    if (buildManager.Mode() == EditMode::Move)
        return isBlocked ? MovementBlockedByCorpOrTrap : OtherProblem;
    if (buildManager.Mode() != EditMode::Create)
        return OtherProblem;
    return buildManager.IsMachineLimit(blueprint) ? MachineLimitReached : !buildManager.ContainsResources(blueprint) ? NeedResourcesForBuild : isBlocked ? NotSuitablePlaceForBuild : OtherProblem;
}
// What else it may lack is a better floor.
BuildProblemTypes BuildProblemNotifier::WhyNotUpgrade(const building::BuildingManager& buildManager, const player::BuildBlueprintAsset& next)
{
    return buildManager.ContainsResources(next) ? NeedUpgradeFloor : NeedResourcesForUpgrade;
}

void BuildProblemNotifier::OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint) { ShowBuildProblem(WhyNotBuild(_buildManager, blueprint), "build"); }
void BuildProblemNotifier::OnDisableUpgradeClick(BrickBase& brick)
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const player::BuildBlueprintAsset* next = items.GetBlueprintNextTier(items.GetReceipt(*brick.Asset));
    if (next && !next->IsReached())
        return NeedLevelNotify(next->GetLevel());
    ShowBuildProblem(next ? WhyNotUpgrade(_buildManager, *next) : NeedResourcesForUpgrade, "upgrade");
}
void BuildProblemNotifier::OnDisableDestroyClick(BrickBase& brick)
{
    const bool isFull = dynamic_cast<building::BrickFurniture*>(&brick) && !brick.CanBeRemoved();
    ShowBuildProblem(isFull ? DestroyBlockedByItems : OtherProblem, "destroy");
}

}
