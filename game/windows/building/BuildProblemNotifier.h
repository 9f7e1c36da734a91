#pragma once
#include "game/building/BuildingManager.h"

namespace windows {

enum class BuildProblemTypes
{
    OtherProblem, NotSuitablePlaceForBuild, NeedResourcesForBuild, MachineLimitReached, MovementBlockedByCorpOrTrap, NeedUpgradeFloor, UpgradeBlockedByCorp,
    NeedResourcesForUpgrade, DestroyBlockedByCorp, DestroyBlockedByItems, DestroyBlockedByLevel
};

// Tells the player why he can't build, improve or take down something.
class BuildProblemNotifier : public Mortal
{
public:
    explicit BuildProblemNotifier(building::BuildingManager& buildManager) : _buildManager(buildManager) {}

    // The key of a text that says why the selected piece can't stay where it is; empty when nothing is known.
    const char* WhyNotHere(const player::BuildBlueprintAsset& blueprint) const;
    // Call when a disabled button was touched.
    void OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint);
    void OnDisableUpgradeClick(building::BrickBase& brick);
    void OnDisableDestroyClick(building::BrickBase& brick);
    static void NeedLevelNotify(int level);

private:
    BuildProblemTypes WhyNotBuild(const player::BuildBlueprintAsset& blueprint) const;
    static void ShowBuildProblem(BuildProblemTypes problem, const char* buttonName);
    building::BuildingManager& _buildManager;
};

}
