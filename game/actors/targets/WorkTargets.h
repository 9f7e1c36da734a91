#pragma once
#include "game/actors/targets/TargetBase.h"
#include "game/core/settings/ActorActionInfo.h"

namespace player { class ItemAsset; struct IToolInspector; }

// What the player works on: with a tool, or by hand.
namespace actors {

class WorkAction;

// Whether the player carries a tool that is good enough for that thing. Also true when it needs none.
bool HasToolFor(const IWorkTarget& target);
// The item that work on that thing gives; none when it gives nothing that can be carried.
const player::ItemAsset* WhatItGives(const IWorkTarget& target);
// Whether the player has room for what work on that thing gives.
bool HasRoomFor(const IWorkTarget& target);

class PlayerTargetWork : public TargetBase, public IWorkTarget
{
public:
    bool IsAutoHarvest() const override { return _isAutoHarvest; }
    player::ToolType ToolType() const override { return _toolType; }
    int MinToolTier() const override { return _minToolTier; }
    bool HasSpecificAction() const override { return _hasTargetSpecificAction; }
    void SetLocked(Ref<IInteractionModule> module) override { _lockModule = module; }
    bool IsLocked(Ref<IInteractionModule> module) const override { return _lockModule && _lockModule != module; }
    ActorActionInfo GetTargetSpecificAction() const override { return _targetSpecificAction; }
    // Within the distance, and neither through a wall nor from behind a lid. Those two only count when another side of the thing is free.
    bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const override;
    // Beside the thing, on a side that can be reached.
    Vector3 GetInteractionPosition(Vector3 sourcePosition, float distance) const override;
    player::WorkAnimationType WorkType() const { return _workType; }
    Sprite GetActionSprite() const { return _targetSpecificAction.Sprite; }
    // Empty without the tool that it needs.
    virtual std::shared_ptr<WorkAction> CreateWorkAction(Ref<IInteractionModule> interactionModule, player::IToolInspector& toolInspector);

protected:
    void Enabled() override;
    void Disabled() override;
    // The wanted position, or another one beside the thing when no way leads there or a wall stands between.
    Vector3 FindReachable(Vector3 sourcePosition, Vector3 wanted, float distance) const;

private:
    // Whether the thing can be worked on from there: no wall stands between, and no lid opens towards it.
    bool IsFreeFrom(Vector3 place) const;
    // The nearest place round the thing from which it can be reached; none when no way leads to one. `isFree`: IsFreeFrom has to hold there, too.
    std::optional<Vector3> FindSide(Vector3 sourcePosition, float distance, bool isFree) const;

    bool _isAutoHarvest = false, _hasTargetSpecificAction = false;
    bool _hasLid = false;                                // which opens to the back: nobody stands there
    player::ToolType _toolType{};
    int _minToolTier = 0;
    ActorActionInfo _targetSpecificAction;
    player::WorkAnimationType _workType{};
    Ref<IInteractionModule> _lockModule;                 // who works on it now
};

// Whether something higher than a knee stands between that place and the thing.
bool IsWallBetween(Vector3 here, const PlayerTargetWork& thing);

// Something that the player has built. Can only be worked on at home.
class PlayerTargetConstruction : public PlayerTargetWork
{
public:
    int Priority() const override;
    bool IsSelectable() const override;
    Vector3 GetInteractionPosition(Vector3 sourcePosition, float distance) const override;
};

// The lift of the bunker: mending it costs energy.
class PlayerTargetElevator : public PlayerTargetConstruction
{
public:
    ActorActionInfo GetTargetSpecificAction() const override;
    std::shared_ptr<WorkAction> CreateWorkAction(Ref<IInteractionModule> interactionModule, player::IToolInspector& toolInspector) override;

private:
    void Created() override;
    int _repairCost = 0;
};

// A body with what lies in it.
class PlayerTargetEnemyCorp : public PlayerTargetWork
{
public:
    bool IsSelectable() const override;
    void OnPop(core::PoolableObject& po) override;

private:
    bool _hideIfContainerEmpty = false;
};

// A tree, a rock, a bush.
class PlayerTargetResource : public PlayerTargetWork, public IDamageableTarget
{
public:
    Ref<interaction::IDamageableInteractionController> DamageableInteractionController() const override;
};

}
