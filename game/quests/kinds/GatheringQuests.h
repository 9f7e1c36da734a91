#pragma once
#include "game/player/items/ItemAsset.h"
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"

namespace player { class ItemsInspector; class InventoryItem; }

// Tasks about gathering.
namespace quests {

// Get one of several items from certain trees or rocks.
class GeatherResourceQBehaviour : public TrackPlayerTargetQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestConditions() override;
    bool IsPossible() const override { return !player::ItemAsset::IsEmpty(Wanted()); }
    // A task with a level of its own also sends the player to another place.
    bool IsNext() const override { return FromLevel() > 0 && IsReached(); }
    std::string Subject() const override;
    // The tool for that, if the player lacks it.
    std::vector<player::Ingredient> Needs() const override;

protected:
    // Ignores objects for which the player lacks the tool.
    bool TestPlayerTarget(actors::ITarget& target) const override;
    bool IsWanted(int itemId) const { return std::ranges::find(_resourceItemIds, itemId) != _resourceItemIds.end(); }

private:
    const player::ItemAsset& Wanted() const;

    std::vector<int> _resourceItemIds;
};

// Work on one tree or rock until nothing is left of it.
class ResourceDeadQBehaviour : public GeatherResourceQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
};

// Like ResourceDeadQBehaviour, but only runs while the player has a tool.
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

// An item, the number that is needed, and the objects from which it comes.
struct ResourceCountPair
{
    int ItemId = 0, Count = 0;
    std::vector<std::string> EnviropmentObjectAliases;
};

// Gather until the player has enough of each item, or until there is nothing left to gather. He has to gather at least one.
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

// Switch on automatic work in a forest.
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
