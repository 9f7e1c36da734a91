#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace engine { class Mesh; class MeshRenderer; }
namespace player { class ContainerModel; }

// What is left of creatures.
namespace actors {

class ContainerInteractionControllerBase;

class AppearanceController;

// Darkens a body on which nothing is left to find, until its look is reset.
void ShowSearched(const AppearanceController& look);

// The place that a body takes. Building there removes the body, unless it is blocked. Stands ready: no content has one yet.
class CorpCollider : public Component
{
public:
    const Ref<core::PoolableObject>& CorpObject() const { return corpObject; }
    // While that object is active the body can't be removed: mostly the container with its loot.
    void SetBlockerObject(Ref<SceneObject> blocker) { _blocker = blocker; }
    bool IsBlocked() const { return _blocker && _blocker->IsActive(); }

private:
    Ref<core::PoolableObject> corpObject;
    Ref<SceneObject> _blocker;
};

// A body that lies in one of several poses from the beginning. Stands ready: no content has one yet.
class EnemyCorp : public Component
{
private:
    void Enabled() override;

    Ref<MeshRenderer> _meshFilter;                       // its body
    std::vector<std::shared_ptr<Mesh>> _poses;           // chosen by chance, unless the body has a mesh that isn't among them
};

// The loot of a dead creature. When it is loaded with its place, it brings a body: the scenery's template "corp" + the creature's name. Where the scenery
// has none, the loot lies there in a bag.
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
    Ref<SceneObject> _withoutBody;                       // the bag
    Ref<CorpCollider> _corpCollider;                     // the place of the body that it has brought; may be none
    interaction::ModelContainer _model;
};

}
