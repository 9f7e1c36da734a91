#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"

namespace engine { class BoxCollider; class Collider; class DecalRenderer; }
namespace actors { class EnemyFakePvpController; }
namespace world { class LocationSettings; }

// Walls round a place that nobody sees: who stays in one for a moment leaves for the map. Others who come there are gone after a while, too.
namespace places {

// One of them. It looks outwards from the middle of the place.
class SceneBorderElement : public Component
{
public:
    // How far it stands from there.
    float Offset() const;
    void SetOffset(float value);
    float Width() const;
    void SetWidth(float value);
    float ColliderSizeZ() const;
    // Where it begins.
    float Edge() const { return Offset() - ColliderSizeZ() / 2; }

private:
    void Created() override;
    Ref<BoxCollider> _collider;
};

class SceneBordersController : public Component
{
public:
    // A little outside of where one can walk.
    void Resize(const world::LocationSettings& settings);
    // How far from the middle of the place one stands in them.
    float Depth() const { return depth; }
    // Or else they are solid.
    void SetBordersAsTrigger(bool value);
    // Nobody is on the way out.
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
    // Whoever dies meanwhile stays.
    Routine TakeBack(Ref<actors::EnemyFakePvpController> ghost);

    std::vector<Ref<Collider>> _attachedColliders;
    int _stayCounter = 0;                                // how many of them the player is in
    float _stayTime = 0;
    bool _isExiting = false;
    float depth = 0;
    struct TakenBack { Ref<actors::EnemyFakePvpController> ghost; RoutineHandle routine; };
    std::vector<TakenBack> _fakePvpCoroutines;           // others on their way out
};

// Below a wall: arrows on the ground before it show whoever comes near that he is about to leave. They come and go with him.
class SceneBorderArrows : public Component
{
private:
    void Created() override;
    void LateUpdate() override;

    Ref<SceneBorderElement> wall;
    std::vector<Ref<DecalRenderer>> arrows;
};

// Beside a wall: tells the controller above it.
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
