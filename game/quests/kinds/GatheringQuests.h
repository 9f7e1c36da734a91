#pragma once
#include "game/player/items/ItemAsset.h"
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"

namespace player { class ItemsInspector; class InventoryItem; }

// Tasks about what grows and lies around.
namespace quests {

// Get one of some things from certain trees or rocks.
class GeatherResourceQBehaviour : public TrackPlayerTargetQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestConditions() override;
    bool IsPossible() const override { return !player::ItemAsset::IsEmpty(Wanted()); }
    // What only opens at some level is worth a trip.
    bool IsNext() const override { return FromLevel() > 0 && IsReached(); }
    std::string Subject() const override;
    // The tool that gets it out.
    std::vector<player::Ingredient> Needs() const override;

protected:
    // Nobody is led to a rock that his pick can't break.
    bool TestPlayerTarget(actors::ITarget& target) const override;
    bool IsWanted(int itemId) const { return std::ranges::find(_resourceItemIds, itemId) != _resourceItemIds.end(); }

private:
    const player::ItemAsset& Wanted() const;

    std::vector<int> _resourceItemIds;
};

// Work on one until nothing is left of it.
class ResourceDeadQBehaviour : public GeatherResourceQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
};

// The same, with a tool that the player has already.
class GeatherUsingToolTotalQBehaviour : public ResourceDeadQBehaviour
{
public:
    void Begin() override;
    void End() override;
    bool TestStageManager() override;
    bool TestConditions() override;

private:
    void OnToolsChanged();
};

// So many of one thing, and where they come from.
struct ResourceCountPair
{
    int ItemId = 0, Count = 0;
    std::vector<std::string> EnviropmentObjectAliases;
};

// Gather until the player has so many of each, or until there is nothing left to gather. At least one has to be gathered.
class GeatherResourceUntilCountQBehaviour : public TrackPlayerTargetQBehaviour
{
public:
    GeatherResourceUntilCountQBehaviour();
    ~GeatherResourceUntilCountQBehaviour() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;

    bool IsPossible() const override { return !_neededResources.empty(); }

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void FindTrackTransform() override;
    player::ItemsInspector& Inspector();
    std::vector<core::IPoolIdentifier> MissingNodes();
    void OnItemsChanged() { FindTrackTransform(); }

    std::vector<ResourceCountPair> _neededResources;
    bool _isResourceGathered = false;
    std::unique_ptr<player::ItemsInspector> _itemsInspector;
};

// Let the hands work by themselves in a forest.
class AutoHarvestQBehaviour : public QuestBehaviour
{
public:
    void Begin() override;
    void End() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;
    bool TestConditions() override;

private:
    void LateUpdate() override;

    std::string tagBtnMine = "auto-work";
    Vector3 offsetBtnMine{-32, 0, 0}, rotationBtnMine{0, 0, -90};
    ArrowSlot _arrow;
};

}
