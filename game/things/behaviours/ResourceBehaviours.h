#pragma once
#include "game/interaction/IInteractionController.h"
#include "game/interaction/InteractionBehaviour.h"

namespace engine { class Collider; class Rigidbody; }

// How trees, rocks and bushes take being worked on, and what is left of them.
namespace things {

// Trembles under each stroke, away from whoever strikes, and disappears when nothing is left.
class ResourceInteractionBehaviour : public interaction::InteractionBehaviour, public interaction::IOnAfterInteractHandler
{
public:
    const Ref<SceneObject>& ResourceVisual() const { return _resourceVisual; }
    void OnDead() override;
    void OnReset() override;
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

protected:
    void Created() override;
    // Takes it out of the batches, so that it can move by itself.
    void Separate();
    void PostVisualSound(const std::string& name) const;
    void PostDeadSound() const;
    void StopTrembling() { trembling.Stop(); }
    // Tilts it from its first rotation, away from whoever struck last.
    void SetLean(float degrees);
    void TurnFrom(const interaction::BaseInteractionInfo& info);
    const Vector3& Axis() const { return axis; }
    // Returns to its first rotation.
    virtual void Straighten();

private:
    std::string _resourceDeadSoundEventID;               // empty: none
    Ref<SceneObject> _resourceVisual, _resourceRest;     // its look, and what stays when it is used up; the second may be none
    float _tremor = 1.5f;                                // degrees
    Vector3 axis{1, 0, 0};                               // the axis about which it tilts
    Quaternion startRotation;                            // the first rotation of _resourceVisual, under its parent
    Tween trembling;
    Renderers separated;
    bool isDead = false;
};

// A rock. When nothing is left of it, pieces lie there for a while.
class OreResourceInteractionBehaviour : public ResourceInteractionBehaviour
{
public:
    void OnDead() override;
    void OnReset() override;

private:
    static constexpr float TIME_BEFORE_HIDE = 3;         // seconds
    void HidePieces();

    Ref<SceneObject> _resourceObstacles, _resourceDead;  // what stands in the way, and the pieces
    Tween hiding;
};

// A tree. It falls away from whoever strikes it last, and leaves its stump. Physics moves it when it has a Rigidbody, otherwise an animation.
class TreeResourceInteractionBehaviour : public ResourceInteractionBehaviour
{
public:
    void OnDead() override;
    void OnReset() override;
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    static constexpr float TIME_BEFORE_HIDE = 5;         // seconds
    static constexpr float SOUND_PLAY_FELL_DISTANCE = 3; // metres over the ground at which the sound of the fall begins

    void Created() override;
    void Disabled() override;
    void Straighten() override;
    Routine Fall();
    void HideTrunk();
    void Land() { PostVisualSound(_treeFellSoundEventID); }

    Ref<Rigidbody> trunk;                                // may be none
    Tween falling;

    Ref<Collider> _stumpCollider;
    std::string _treeFellSoundEventID;                   // empty: none
    Vector3 _startLocalPosition;
    bool _isFell = false;                                // it has come near the ground
    bool isFalling = false, isPushed = false;
};

}
