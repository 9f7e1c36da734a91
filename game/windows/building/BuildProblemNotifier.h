#pragma once
#include "game/building/BuildingManager.h"

namespace windows {

enum class BuildProblemTypes
{
    OtherProblem, NotSuitablePlaceForBuild, NeedResourcesForBuild, MachineLimitReached, MovementBlockedByCorpOrTrap, NeedUpgradeFloor, UpgradeBlockedByCorp,
    NeedResourcesForUpgrade, DestroyBlockedByCorp, DestroyBlockedByItems, DestroyBlockedByLevel
};

// Says why a button of the building window can't be used.
class BuildProblemNotifier : public Mortal
{
public:
    explicit BuildProblemNotifier(building::BuildingManager& buildManager) : _buildManager(buildManager) {}

    // Why the piece at hand can't stay where it is, and why it can't be improved. Other problems have no words.
    static BuildProblemTypes WhyNotBuild(const building::BuildingManager& buildManager, const player::BuildBlueprintAsset& blueprint);
    static BuildProblemTypes WhyNotUpgrade(const building::BuildingManager& buildManager, const player::BuildBlueprintAsset& next);
    static const char* KeyOf(BuildProblemTypes problem);

    void OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint);
    void OnDisableUpgradeClick(building::BrickBase& brick);
    void OnDisableDestroyClick(building::BrickBase& brick);
    static void NeedLevelNotify(int level);

private:
    static void ShowBuildProblem(BuildProblemTypes problem, const char* buttonName, int level = 0);
    building::BuildingManager& _buildManager;
};

}
