#pragma once
#include "game/interaction/IInteractionController.h"
#include "game/interaction/InteractionBehaviour.h"

namespace engine { class Collider; class Rigidbody; }

// How trees, rocks and bushes take being worked on, and what is left of them.
namespace things {

// Trembles under each stroke, away from whoever strikes, and is gone when it is used up.
class ResourceInteractionBehaviour : public interaction::InteractionBehaviour, public interaction::IOnAfterInteractHandler
{
public:
    const Ref<SceneObject>& ResourceVisual() const { return _resourceVisual; }
    void OnDead() override;
    void OnReset() override;
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

protected:
    void Created() override;
    // It isn't drawn together with others any more.
    void Separate();
    void PostVisualSound(const std::string& name) const;
    void PostDeadSound() const { PostVisualSound(_resourceDeadSoundEventID); }
    void StopTrembling() { trembling.Stop(); }
    // Tilts it from where it stood at first, away from whoever struck last.
    void SetLean(float degrees);
    void TurnFrom(const interaction::BaseInteractionInfo& info);
    const Vector3& Axis() const { return axis; }
    // Stands as it stood at first.
    virtual void Straighten();

private:
    std::string _resourceDeadSoundEventID;               // empty: none
    Ref<SceneObject> _resourceVisual, _resourceRest;     // its look, and what stays when it is used up; the second may be none
    float _tremor = 1.5f;                                // degrees
    Vector3 axis{1, 0, 0};                               // about which it leans
    Quaternion startRotation;                            // of its look, under its parent
    Tween trembling;
    Renderers separated;
    bool isDead = false;
};

// Lies in pieces for a while.
class OreResourceInteractionBehaviour : public ResourceInteractionBehaviour
{
public:
    void OnDead() override;
    void OnReset() override;

private:
    static constexpr float TIME_BEFORE_HIDE = 3;         // seconds
    Routine HidePieces();

    Ref<SceneObject> _resourceObstacles, _resourceDead;  // what stands in the way, and the pieces
};

// Falls away from whoever strikes it last. Its stump stays. With a body physics lets it fall; without one it comes down by itself.
class TreeResourceInteractionBehaviour : public ResourceInteractionBehaviour
{
public:
    void OnDead() override;
    void OnReset() override;
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    static constexpr float TIME_BEFORE_HIDE = 5;         // seconds
    static constexpr float SOUND_PLAY_FELL_DISTANCE = 3; // metres over the ground, where it begins to crash

    void Created() override;
    void Straighten() override;
    Routine Fall();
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
