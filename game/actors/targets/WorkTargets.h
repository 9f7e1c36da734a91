#pragma once
#include "game/actors/targets/TargetBase.h"
#include "game/core/settings/ActorActionInfo.h"

namespace player { class ItemAsset; struct IToolInspector; }

// What the player works on: with a tool, or by hand.
namespace actors {

class WorkAction;

// Whether the player carries one that is good enough for it, where it needs any.
bool HasToolFor(const IWorkTarget& target);
// Work on it gives that; none when it is nothing to carry.
const player::ItemAsset* WhatItGives(const IWorkTarget& target);
// Whether what it gives fits into the player's bags.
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
    // Nobody reaches through a wall, or over a lid, unless something stands before every side of it.
    bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const override;
    // On the side of it that can be reached, when the nearest one lies behind a wall.
    Vector3 GetInteractionPosition(Vector3 sourcePosition, float distance) const override;
    void SetTargetSpecificAction(const ActorActionInfo& value) { _targetSpecificAction = value; }
    player::WorkAnimationType WorkType() const { return _workType; }
    Sprite GetActionSprite() const { return _targetSpecificAction.Sprite; }
    // Empty when it needs a tool that isn't there.
    virtual std::shared_ptr<WorkAction> CreateWorkAction(Ref<IInteractionModule> interactionModule, player::IToolInspector& toolInspector);

protected:
    void Enabled() override;
    void Disabled() override;
    // The place that is wanted beside it, or another one when no way leads there.
    Vector3 FindReachable(Vector3 sourcePosition, Vector3 wanted, float distance) const;

private:
    // Nothing is between, neither a wall nor a lid that swings back.
    bool IsFreeFrom(Vector3 place) const;
    // The nearest place round it, within reach; none when no way leads to one.
    std::optional<Vector3> FindSide(Vector3 sourcePosition, float distance, bool isFree) const;

    bool _isAutoHarvest = false, _hasTargetSpecificAction = false;
    bool _hasLid = false;                                // it opens away from its front
    player::ToolType _toolType{};
    int _minToolTier = 0;
    ActorActionInfo _targetSpecificAction;
    player::WorkAnimationType _workType{};
    Ref<IInteractionModule> _lockModule;                 // who works on it now
};

// Something built: only at home.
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

// Whether something keeps him from reaching it from there. What is no higher than his knee doesn't.
bool IsWallBetween(Vector3 here, const PlayerTargetWork& thing);

// Somebody dead, with what he had.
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
