#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"
#include "game/core/settings/Layers.h"
#include <map>

namespace engine { class SphereCollider; }
namespace ui { class ReplicaBubble; }

namespace orders {

struct ICollectable;

// Somebody who says something when the player comes near: a greeting once in each game, then one thing or another. After that he is
// silent for a while. It stands beside the sphere that notices the player.
class ReplicaController : public Component, public ITriggerListener
{
public:
    // Where that sphere lies.
    static constexpr int LAYER_PLAYER_TRIGGER = core::Layers::Attention;

    // What he says on special days, in place of the rest.
    void ActivateSpecialPhrases(bool value) { specialPhrasesIsActive = value; }
    // His words stand before those of others.
    void EnableCanvasOverrideSorting(bool value) { _overrideSorting = value; }
    void SetBubblePosition(Ref<SceneObject> value) { bubblePosition = value; }
    void SetAttentionRadius(float radius);

    // Says something, unless he does already.
    void Answer();
    // A key of the texts, and how it sounds.
    void ShowReplica(const std::string& text, const std::string& soundEvent);
    void BubbleRelease();

private:
    using Phrases = std::map<std::string, std::string>;
    void Started() override;
    void Disabled() override;
    void TriggerEnter(Collider&) override;
    const std::string* Choose(const Phrases& phrases) const;
    Routine Speak(float seconds);

    std::string actorId;
    Ref<SphereCollider> attentionTrigger;
    float attentionRadius = 5;
    float speechTimeMultiplier = 0.025f, cooldownTime = 5; // seconds for each letter, and of silence
    Ref<SceneObject> bubblePosition;
    bool specialPhrasesIsActive = false;
    std::string firstPhrase, firstPhraseSoundEvent;      // empty: he greets nobody
    Phrases idlePhrases, specialPhrases;
    Ref<ui::ReplicaBubble> _bubble;
    RoutineHandle _cooldown;
    std::string _lastPhrase;
    bool _overrideSorting = false;
};

// His special days are those after an order was filled.
class ReplicaCollectableSpecPhrasesActivator : public Component
{
public:
    void ActivateSpecialPhrases(bool value) { controller->ActivateSpecialPhrases(value); }

private:
    void Enabled() override;
    void Disabled() override;
    void OnCollectableChange(ICollectable& collectable);

    Ref<ReplicaController> controller;
    std::string collectableGuid;
    int collectableId = 0;
};

// The player himself says it.
class PlayerReplicaPositionSetter : public Component
{
    void Started() override;
    void OnLaunched();
    Ref<ReplicaController> replicaController;
};

}
