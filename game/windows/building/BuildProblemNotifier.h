#pragma once
#include "game/building/BuildingManager.h"

namespace windows {

enum class BuildProblemTypes
{
    OtherProblem, NotSuitablePlaceForBuild, NeedResourcesForBuild, MachineLimitReached, MovementBlockedByCorpOrTrap, NeedUpgradeFloor, UpgradeBlockedByCorp,
    NeedResourcesForUpgrade, DestroyBlockedByCorp, DestroyBlockedByItems, DestroyBlockedByLevel
};

// Says why something can't be built, improved or taken down.
class BuildProblemNotifier : public Mortal
{
public:
    explicit BuildProblemNotifier(building::BuildingManager& buildManager) : _buildManager(buildManager) {}

    // The piece at hand can't stay.
    void OnBlocked(const player::BuildBlueprintAsset& blueprint);
    // A button was touched that can't be used.
    void OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint);
    void OnDisableUpgradeClick(building::BrickBase& brick);
    void OnDisableDestroyClick(building::BrickBase& brick);
    static void NeedLevelNotify(int level);

private:
    BuildProblemTypes WhyNotBuild(const player::BuildBlueprintAsset& blueprint) const;
    static void ShowBuildProblem(BuildProblemTypes problem, const char* buttonName);
    static void Say(BuildProblemTypes problem);
    building::BuildingManager& _buildManager;
};

}
