#pragma once
#include "game/config/balance/Construction.h"
#include "game/core/pools/BatchablePool.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/things/IBuildingEventListener.h"
#include "game/world/land/Cell.h"

namespace player { class BuildingAsset; }

// What the player builds at home. BuildingManager knows what stands where; each piece is a brick from the construction pool.
namespace building {

// A piece of the house: a floor, a wall, a window. Furniture has classes of its own (Furniture.h).
class BrickBase : public core::BatchablePoolObject, public interaction::IWatchdogable
{
public:
    // Its entry in the game's data.
    const player::BuildingAsset* Asset = nullptr;
    // The picture of the piece to which that object belongs; none for what isn't part of the house.
    static Sprite PictureOf(const SceneObject& part);

    // What is left when this wall breaks; none for other things.
    const Ref<BrickBase>& RuinPrefab() const { return _ruinPrefab; }
    config::ConstructionTypes ConstructionType() const { return constructionType; }
    // The id of its saved row; −1 until it is built.
    int64_t DbID() const;
    // Its yaw on the grid, in whole degrees.
    int Rotation() const;
    const interaction::ModelContainer& Model() const { return _model; }

    // ---- while the player builds
    bool IsSelected() const { return _isSelected; }
    void SetIsSelected(bool value);
    // Whether it can't stay where it is. Its colour shows that.
    bool IsBlocked() const { return _isBlocked; }
    void SetIsBlocked(bool value);
    void ResetMaterialPropertyBlock();
    virtual bool CanBeRemoved() const { return true; }
    virtual bool CanChangePosition() const { return false; }

    // ---- its life in the house
    // It was built, or moved to another place.
    virtual void OnBuild();
    // It leaves the house for good.
    virtual void OnDelete() { ClearGrass(false); }
    virtual void OnSelectionStateChanged(bool isSelected);
    virtual void OnBuldingModeChanged(bool isBuildingOn);
    // It has no health left: a wall becomes a ruin, furniture vanishes.
    void SetBroken();

    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPush() override;
    // A piece that isn't built yet is never drawn as one mesh with others.
    void Batch() override;
    void Unbatch() override;

protected:
    void Created() override;

private:
    void Tint(Color color);
    // Hides the grass in its cell, or shows again what it has hidden.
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

// Something in the grid that the player hasn't built: the lift.
class BrickStab : public BrickBase
{
public:
    // Whether the player can select it. If not, touches go through it.
    bool IsSelectable() const { return _isSelectable; }

private:
    bool _isSelectable = false;
};

}
