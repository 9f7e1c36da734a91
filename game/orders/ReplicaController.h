#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"
#include "game/core/settings/Layers.h"
#include <map>

namespace engine { class SphereCollider; }
namespace ui { class ReplicaBubble; }

namespace orders {

struct ICollectable;

// Lets somebody speak when the player comes near: once in each game a greeting, and later other phrases, drawn by chance. Then he is silent for a
// while. It stands beside the trigger that notices the player.
class ReplicaController : public Component, public ITriggerListener
{
public:
    // The layer of that trigger.
    static constexpr int LAYER_PLAYER_TRIGGER = core::Layers::Attention;

    // Makes him use the special phrases in place of the others.
    void ActivateSpecialPhrases(bool value) { specialPhrasesIsActive = value; }
    // Shows his bubble before all others.
    void EnableCanvasOverrideSorting(bool value) { _overrideSorting = value; }
    void SetBubblePosition(Ref<SceneObject> value) { bubblePosition = value; }
    void SetAttentionRadius(float radius);

    // Says something, unless he is speaking.
    void Answer();
    // `text` is a key of the texts.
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
    std::string firstPhrase, firstPhraseSoundEvent;      // empty: no greeting
    Phrases idlePhrases, specialPhrases;
    Ref<ui::ReplicaBubble> _bubble;
    RoutineHandle _cooldown;
    std::string _lastPhrase;
    bool _overrideSorting = false;
};

// Activates the special phrases when an order is completed.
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

// Shows the bubble over the player, who says the phrases himself. Stands ready: no content has one yet.
class PlayerReplicaPositionSetter : public Component
{
    void Started() override;
    void OnLaunched();
    Ref<ReplicaController> replicaController;
};

}
