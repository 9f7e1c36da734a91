#pragma once
#include "game/Game.h"

namespace engine { class Mesh; class MeshRenderer; }
namespace core { class PoolableObject; }

// What is left of creatures.
namespace actors {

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

}
