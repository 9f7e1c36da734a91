#include "game/windows/building/BuildProblemNotifier.h"
#include "game/core/Dependency.h"
#include "game/interaction/building/Furniture.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using interaction::BrickBase;
using interaction::EditMode;
using ui::NotificationHelper;
using enum BuildProblemTypes;

const char* BuildProblemNotifier::KeyOf(BuildProblemTypes problem)
{
    static constexpr const char* keys[] = {"", "notify.building.build.not_suitable_place", "notify.building.build.need_resources", "notify.building.build.machines_limit", "notify.building.movement.blocked",
        "notify.ui.upgrade.floor", "notify.building.upgrade.blocked", "notify.building.upgrade.need_resources", "notify.building.destroy.blocked_by_corp", "notify.building.destroy.blocked_by_items", "notify.ui.upgrade.level"};
    return keys[size_t(problem)];
}
// Things are called by their tag, or else by their name, or are parts of what is.
std::string BuildProblemNotifier::KeyOfPlace(const interaction::BuildingManager& buildManager)
{
    const std::string stands = "notify.building.stands.";
    const Ref<SceneObject> thing = buildManager.FindInTheWay();
    if (!thing)
        return stands + "Hill";
    for (const SceneObject* each = thing.Get(); each; each = each->Parent())
        for (const std::string& key : {stands + each->Tag(), stands + each->Name()})
            if (ui::Localization::Controller()->Has(key))
                return key;
    return KeyOf(NotSuitablePlaceForBuild);
}
std::string BuildProblemNotifier::SpellMissing(const player::BuildBlueprintAsset& blueprint)
{
    return ui::SpellList(ui::SpellEach(player::MissingAtHand(blueprint.GetIngredients())));
}
void BuildProblemNotifier::ShowBuildProblem(BuildProblemTypes problem, const char* buttonName, const player::BuildBlueprintAsset* blueprint) const
{
    services::AnalyticsHelper::Build::build_disabled_button(buttonName, std::string(NameOf(problem)));
    NotificationHelper::PushInfoUI("notify.building.blocked");
    if (problem != OtherProblem)
        NotificationHelper::PushInfoUI(problem == NotSuitablePlaceForBuild ? KeyOfPlace(_buildManager) : KeyOf(problem), blueprint ? SpellMissing(*blueprint) : "");
}
void BuildProblemNotifier::NeedLevelNotify(int level) { NotificationHelper::PushInfoUI("notify.ui.upgrade.level", level); }

BuildProblemTypes BuildProblemNotifier::WhyNotBuild(const interaction::BuildingManager& buildManager, const player::BuildBlueprintAsset& blueprint)
{
    const bool isBlocked = buildManager.HasBlockerSelected(false);
    if (buildManager.Mode() == EditMode::Move)
        return isBlocked ? MovementBlockedByCorpOrTrap : OtherProblem;
    if (buildManager.Mode() != EditMode::Create)
        return OtherProblem;
    return buildManager.IsMachineLimit(blueprint) ? MachineLimitReached : !buildManager.ContainsResources(blueprint) ? NeedResourcesForBuild : isBlocked ? NotSuitablePlaceForBuild : OtherProblem;
}
BuildProblemTypes BuildProblemNotifier::WhyNotDestroy(const BrickBase& brick)
{
    return dynamic_cast<const interaction::BrickFurniture*>(&brick) && !brick.CanBeRemoved() ? DestroyBlockedByItems : OtherProblem;
}
std::vector<player::Ingredient> BuildProblemNotifier::WhatFindsNoRoom(const BrickBase& brick)
{
    const std::vector<player::Ingredient> parts = interaction::BuildingManager::WhatComesBack(brick, interaction::BuildingManager::ReturnFactor());
    return The<player::PlayerManager>().Inventory().IsSpaceContains(parts, false) ? std::vector<player::Ingredient>() : parts;
}
// What else it may lack is a better floor.
BuildProblemTypes BuildProblemNotifier::WhyNotUpgrade(const interaction::BuildingManager& buildManager, const player::BuildBlueprintAsset& next)
{
    return buildManager.ContainsResources(next) ? NeedUpgradeFloor : NeedResourcesForUpgrade;
}

void BuildProblemNotifier::OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint) { ShowBuildProblem(WhyNotBuild(_buildManager, blueprint), "build", &blueprint); }
void BuildProblemNotifier::OnDisableUpgradeClick(BrickBase& brick)
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const player::BuildBlueprintAsset* next = items.GetBlueprintNextTier(items.GetReceipt(*brick.Asset));
    if (next && The<player::PlayerManager>().LevelAttribute().CurrentValue() < next->GetLevel())
        return NeedLevelNotify(next->GetLevel());
    ShowBuildProblem(next ? WhyNotUpgrade(_buildManager, *next) : NeedResourcesForUpgrade, "upgrade", next);
}
void BuildProblemNotifier::OnDisableDestroyClick(BrickBase& brick) { ShowBuildProblem(WhyNotDestroy(brick), "destroy"); }

}
