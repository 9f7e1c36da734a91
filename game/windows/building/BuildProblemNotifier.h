#pragma once
#include "game/places/building/BuildingManager.h"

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
    explicit BuildProblemNotifier(places::BuildingManager& buildManager) : _buildManager(buildManager) {}

    // Why the piece at hand can't stay where it is, and why it can't be improved. Other problems have no words.
    static BuildProblemTypes WhyNotBuild(const places::BuildingManager& buildManager, const player::BuildBlueprintAsset& blueprint);
    static BuildProblemTypes WhyNotUpgrade(const places::BuildingManager& buildManager, const player::BuildBlueprintAsset& next);
    static const char* KeyOf(BuildProblemTypes problem);

    void OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint);
    void OnDisableUpgradeClick(places::BrickBase& brick);
    void OnDisableDestroyClick(places::BrickBase& brick);
    static void NeedLevelNotify(int level);

private:
    static void ShowBuildProblem(BuildProblemTypes problem, const char* buttonName, int level = 0);
    places::BuildingManager& _buildManager;
};

}
