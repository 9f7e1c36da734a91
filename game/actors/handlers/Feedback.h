#pragma once
#include "game/interaction/IInteractionController.h"

// What is seen and heard of a message once it has had its effect. These components stand beside an interaction controller, which calls them.
namespace actors {

// ---- numbers
// For the lift: shows how much was mended.
class BunkerLabelComponent : public Component, public interaction::IOnAfterInteractHandler
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// Show how much health somebody has lost. Fire, poison, bleeding and critical blows look different.
class ShowActorLabelComponent : public Component, public interaction::IOnAfterInteractHandler
{
};
// Stands ready: no content has one yet.
class ShowCharacterLabelComponent : public ShowActorLabelComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
class ShowEnemyLabelComponent : public ShowActorLabelComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// For the player: the edges of the screen flash, too.
class ShowMainPlayerLabelComponent : public ShowActorLabelComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};

// ---- what flies off
class EmmitParticleComponent : public Component, public interaction::IOnAfterInteractHandler
{
public:
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    void Emmit(const std::string& particleId, Vector3 position, Vector3 direction) const;
    std::string _interactionParcticlePoolID;             // a key of the EffectsPool
};
// Also shows when somebody is healed, twice a second at most.
class CharacterEmmitParticleComponent : public EmmitParticleComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    std::string _healingEffectName;                      // a key of the EffectsPool
    double _healEffectTime = 0;                          // the earliest time for the next one
};
// Leaves blood on the ground, now and then.
class BleedComponent : public Component, public interaction::IOnAfterInteractHandler
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    std::string _splash;                                 // a key of the DecalsPool
    double next = 0;                                     // the earliest time for the next mark
};

// ---- sounds
// Plays the sound that the message names: PREFIX_BODY__POSTFIX. The material of what was struck changes how that sounds.
class PostSoundEventComponent : public Component, public interaction::IOnAfterInteractHandler
{
public:
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    void Enabled() override;
    std::string _body;                                   // the material: Flesh, Bloom, Wood, Stone or Metal; empty: none
};
class CharacterPostSoundEventComponent : public PostSoundEventComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
class TrapSoundEventComponent : public Component, public interaction::IOnAfterInteractHandler
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    std::string _soundEventId;
};

}
