#pragma once
#include "game/config/balance/Construction.h"
#include "game/core/pools/BatchablePool.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/things/IBuildingEventListener.h"
#include "game/world/land/Cell.h"

namespace player { class BuildingAsset; }

// What the player builds at home. BuildingManager knows what stands where; each piece is a brick from the construction pool.
namespace building {

// A floor, a wall, a window. Other kinds say what may be done with them.
class BrickBase : public core::BatchablePoolObject, public interaction::IWatchdogable
{
public:
    // What it is, from the game's data.
    const player::BuildingAsset* Asset = nullptr;
    // Of the piece that something belongs to; none for what isn't part of the house.
    static Sprite PictureOf(const SceneObject& part);

    // What is left when this wall breaks; none for other things.
    const Ref<BrickBase>& RuinPrefab() const { return _ruinPrefab; }
    config::ConstructionTypes ConstructionType() const { return constructionType; }
    // Of its saved row; −1 until it is built.
    int64_t DbID() const;
    // Its yaw on the grid, in whole degrees.
    int Rotation() const;
    const interaction::ModelContainer& Model() const { return _model; }

    // ---- while the player builds
    bool IsSelected() const { return _isSelected; }
    void SetIsSelected(bool value);
    // It can't stay where it is, and looks so.
    bool IsBlocked() const { return _isBlocked; }
    void SetIsBlocked(bool value);
    void ResetMaterialPropertyBlock();
    virtual bool CanBeRemoved() const { return true; }
    virtual bool CanChangePosition() const { return false; }

    // ---- its life in the house
    // It stands where it is to stay.
    virtual void OnBuild();
    // It leaves the house for good.
    virtual void OnDelete() { ClearGrass(false); }
    virtual void OnSelectionStateChanged(bool isSelected);
    virtual void OnBuldingModeChanged(bool isBuildingOn);
    // Nothing is left of its health: walls become ruins, furniture is gone.
    void SetBroken();

    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPush() override;
    // Only what is built is drawn together with others.
    void Batch() override;
    void Unbatch() override;

protected:
    void Created() override;

private:
    void Tint(Color color);
    // In the cell below it, or where it stood before.
    void ClearGrass(bool value);

    Ref<BrickBase> _ruinPrefab;
    config::ConstructionTypes constructionType{};
    bool _clearsGrass = false;

    interaction::ModelContainer _model;
    Ref<interaction::WatchdogClientComponent> _client;
    std::vector<Ref<MeshRenderer>> _meshRendrers;
    std::vector<Ref<things::IBuildingEventListener>> _buildingEventListeners;
    std::vector<world::Cell> _clearedGrass;              // squares of the ground
    bool _isSelected = false, _isBlocked = false;
};

// It was always there: the lift.
class BrickStab : public BrickBase
{
public:
    // Touches go through it otherwise.
    bool IsSelectable() const { return _isSelectable; }

private:
    bool _isSelectable = false;
};

}
