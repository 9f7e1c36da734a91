/*
 * Works out the single most useful reason why a building action is refused and shows it to the
 * player. The click handlers look at the building manager, the recipe or the kind of piece, choose
 * a BuildProblemTypes value and pass it to ShowBuildProblem, which reports it to analytics and
 * pushes the texts. WhyNotHere uses the same choice as the build button but returns the text key,
 * so a label and a message agree on the reason.
 */
#include "game/windows/building/BuildProblemNotifier.h"
#include "game/core/Dependency.h"
#include "game/building/Furniture.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using building::BrickBase;
using building::EditMode;
using ui::NotificationHelper;
using enum BuildProblemTypes;

// The keys of the texts, in the order of BuildProblemTypes. OtherProblem has none.
static constexpr const char* texts[] = {"", "notify.building.build.not_suitable_place", "notify.building.build.need_resources", "notify.building.build.machines_limit", "notify.building.movement.blocked",
    "notify.ui.upgrade.floor", "notify.building.upgrade.blocked", "notify.building.upgrade.need_resources", "notify.building.destroy.blocked_by_corp", "notify.building.destroy.blocked_by_items", "notify.ui.upgrade.level"};

// The enum value is the index into texts, so a new problem needs its key at the same position in
// both lists.
void BuildProblemNotifier::ShowBuildProblem(BuildProblemTypes problem, const char* buttonName)
{
    services::AnalyticsHelper::Build::build_disabled_button(buttonName, std::string(NameOf(problem)));
    NotificationHelper::PushInfoUI("notify.building.blocked");
    // OtherProblem has an empty key, so the player gets just the general message.
    if (problem != OtherProblem)
        NotificationHelper::PushInfoUI(texts[size_t(problem)]);
}
void BuildProblemNotifier::NeedLevelNotify(int level) { NotificationHelper::PushInfoUI("notify.ui.upgrade.level", level); }

BuildProblemTypes BuildProblemNotifier::WhyNotBuild(const player::BuildBlueprintAsset& blueprint) const
{
    const bool isBlocked = _buildManager.HasBlockerSelected(false);
    // Outside Create the piece already exists, so neither material nor the machine limit can be
    // the reason.
    if (_buildManager.Mode() != EditMode::Create)
        return isBlocked ? MovementBlockedByCorpOrTrap : OtherProblem;
    // The first match wins: a piece that is over the limit, lacks material and stands badly is
    // reported as MachineLimitReached, because moving it or gathering material would not help.
    return _buildManager.IsMachineLimit(blueprint) ? MachineLimitReached : !_buildManager.ContainsResources(blueprint) ? NeedResourcesForBuild : isBlocked ? NotSuitablePlaceForBuild : OtherProblem;
}
const char* BuildProblemNotifier::WhyNotHere(const player::BuildBlueprintAsset& blueprint) const { return texts[size_t(WhyNotBuild(blueprint))]; }
void BuildProblemNotifier::OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint) { ShowBuildProblem(WhyNotBuild(blueprint), "build"); }
// When there is enough material, the tier of the floor is too low.
void BuildProblemNotifier::OnDisableUpgradeClick(BrickBase& brick)
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const player::BuildBlueprintAsset* next = items.GetBlueprintNextTier(items.GetReceipt(*brick.Asset));
    // The level is checked before the material, as no amount of material helps while the next tier
    // is out of reach.
    if (next && !next->IsReached())
        return NeedLevelNotify(next->GetLevel());
    ShowBuildProblem(next && _buildManager.ContainsResources(*next) ? NeedUpgradeFloor : NeedResourcesForUpgrade, "upgrade");
}
// Furniture can't be taken down while something is in it, and a floor while something stands on it.
void BuildProblemNotifier::OnDisableDestroyClick(BrickBase& brick)
{
    ShowBuildProblem(dynamic_cast<building::BrickFurniture*>(&brick) ? DestroyBlockedByItems : DestroyBlockedByCorp, "destroy");
}

}
