#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace engine { class Mesh; class MeshRenderer; }
namespace player { class ContainerModel; }

// What is left of creatures.
namespace actors {

class ContainerInteractionControllerBase;

class AppearanceController;

// A body with nothing left to find on it is as dark as ashes, until its look is reset.
void ShowSearched(const AppearanceController& look);

// Where a body lies. Whoever builds there clears it away, unless something keeps it.
class CorpCollider : public Component
{
public:
    const Ref<core::PoolableObject>& CorpObject() const { return corpObject; }
    // What was in its pockets, mostly.
    void SetBlockerObject(Ref<SceneObject> blocker) { _blocker = blocker; }
    bool IsBlocked() const { return _blocker && _blocker->IsActive(); }

private:
    Ref<core::PoolableObject> corpObject;
    Ref<SceneObject> _blocker;
};

// Lies there in one of several poses.
class EnemyCorp : public Component
{
private:
    void Enabled() override;

    Ref<MeshRenderer> _meshFilter;                       // its body
    std::vector<std::shared_ptr<Mesh>> _poses;           // a body in none of them keeps its own
};

// What a dead creature had on it. When it comes back with its place, its body comes with it: the scenery's "corp" and the creature's name.
// Where the scenery has none, it lies there by itself.
class EnemyCorpContainer : public Component, public core::IPoolable, public interaction::IWatchdogable
{
public:
    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void PlaceBody();
    void Container_OnLootFinishEvent(Ref<player::ContainerModel> container);

    Ref<ContainerInteractionControllerBase> _containerInteractionController;
    Ref<SceneObject> _withoutBody;                       // is seen then
    Ref<CorpCollider> _corpCollider;                     // of that body
    interaction::ModelContainer _model;
};

}
