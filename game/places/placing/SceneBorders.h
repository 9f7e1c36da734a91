#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"

namespace engine { class BoxCollider; class Collider; class DecalRenderer; }
namespace actors { class EnemyFakePvpController; }
namespace world { class LocationSettings; }

// Invisible walls round a place. When the player stays in one for a moment, he leaves for the map. Other raiders who come there are removed after a while.
namespace places {

// One wall. Its object stands in the middle of the place, and looks outwards to the wall.
class SceneBorderElement : public Component
{
public:
    // How far the middle of the wall is from the middle of the place, in metres.
    float Offset() const;
    void SetOffset(float value);
    float Width() const;
    void SetWidth(float value);
    float ColliderSizeZ() const;
    // How far the inner side of the wall is from the middle of the place, in metres.
    float Edge() const { return Offset() - ColliderSizeZ() / 2; }

private:
    void Created() override;
    Ref<BoxCollider> _collider;
};

class SceneBordersController : public Component
{
public:
    // Puts the walls round a place of that size, a little outside of where one can walk.
    void Resize(const world::LocationSettings& settings);
    // How far the middle of a wall is from the middle of the place, in metres.
    float Depth() const { return depth; }
    // As triggers, the walls notice who enters them; otherwise they are solid.
    void SetBordersAsTrigger(bool value);
    // Forgets that the player stands in a wall or leaves.
    void Reinit();
    void TriggerEnter(Collider& other);
    void TriggerExit(Collider& other);

private:
    static constexpr float SecondsToExit = 0.5f, SecondsToTakeBack = 1.5f;
    void Created() override;
    void Started() override;
    void Enabled() override;
    void Update() override;
    void ExitScene();
    void BeginTakeBack(actors::EnemyFakePvpController& ghost);
    // Removes the raider after a moment, unless he dies before.
    Routine TakeBack(Ref<actors::EnemyFakePvpController> ghost);

    std::vector<Ref<Collider>> _attachedColliders;
    int _stayCounter = 0;                                // how many walls the player is in
    float _stayTime = 0;
    bool _isExiting = false;
    float depth = 0;
    struct TakenBack { Ref<actors::EnemyFakePvpController> ghost; RoutineHandle routine; };
    std::vector<TakenBack> _fakePvpCoroutines;           // the raiders who are about to be removed
};

// Stands below a wall. Shows arrows on the ground before it when the player comes near, since he is about to leave.
class SceneBorderArrows : public Component
{
private:
    void Created() override;
    void LateUpdate() override;

    Ref<SceneBorderElement> wall;
    std::vector<Ref<DecalRenderer>> arrows;
};

// Stands beside a wall's collider, and tells the SceneBordersController above it who enters and leaves.
class SceneBorderTrigger : public Component, public ITriggerListener
{
public:
    void TriggerEnter(Collider& other) override;
    void TriggerExit(Collider& other) override;

private:
    Ref<SceneBordersController> _controller;
    void Created() override { _controller = Object().GetInParents<SceneBordersController>(); }
};

}
