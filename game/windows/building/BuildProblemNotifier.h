#pragma once
#include "game/interaction/building/BuildingManager.h"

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
    explicit BuildProblemNotifier(interaction::BuildingManager& buildManager) : _buildManager(buildManager) {}

    // Why the piece at hand can't stay where it is, or go, and why it can't be improved. Other problems have no words.
    static BuildProblemTypes WhyNotBuild(const interaction::BuildingManager& buildManager, const player::BuildBlueprintAsset& blueprint);
    static BuildProblemTypes WhyNotDestroy(const interaction::BrickBase& brick);
    static BuildProblemTypes WhyNotUpgrade(const interaction::BuildingManager& buildManager, const player::BuildBlueprintAsset& next);
    // What he would get back for that piece, while his bags have no room for it; else none.
    static std::vector<player::Ingredient> WhatFindsNoRoom(const interaction::BrickBase& brick);
    static const char* KeyOf(BuildProblemTypes problem);
    // The same for a place that doesn't suit, by the name of what stands there.
    static std::string KeyOfPlace(const interaction::BuildingManager& buildManager);
    // What is missing for it: "3 planks and 2 stones"
    static std::string SpellMissing(const player::BuildBlueprintAsset& blueprint);

    void OnDisableBuildClick(const player::BuildBlueprintAsset& blueprint);
    void OnDisableUpgradeClick(interaction::BrickBase& brick);
    void OnDisableDestroyClick(interaction::BrickBase& brick);
    static void NeedLevelNotify(int level);

private:
    void ShowBuildProblem(BuildProblemTypes problem, const char* buttonName, const player::BuildBlueprintAsset* blueprint = nullptr) const;
    interaction::BuildingManager& _buildManager;
};

}
