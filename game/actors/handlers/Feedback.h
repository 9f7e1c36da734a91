#pragma once
#include "game/interaction/IInteractionController.h"

// What is seen and heard of a message once it has done its work. Each stands beside a controller, which tells it.
namespace actors {

// ---- numbers
// The lift's: only when it is mended.
class BunkerLabelComponent : public Component, public interaction::IOnAfterInteractHandler
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// What somebody has lost. Fire, poison and blood look different, and so do lucky blows.
class ShowActorLabelComponent : public Component, public interaction::IOnAfterInteractHandler
{
};
class ShowCharacterLabelComponent : public ShowActorLabelComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
class ShowEnemyLabelComponent : public ShowActorLabelComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// The screen shows it, too.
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
    std::string _interactionParcticlePoolID;             // of the effects
};
// Whoever is healed shines, twice a second at most.
class CharacterEmmitParticleComponent : public EmmitParticleComponent
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    std::string _healingEffectName;                      // of the effects
    double _healEffectTime = 0;                          // not before that
};
// Whoever is struck bleeds on the ground, now and then.
class BleedComponent : public Component, public interaction::IOnAfterInteractHandler
{
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    std::string _splash;                                 // of the marks on the ground
    double next = 0;                                     // not before that
};

// ---- sounds
// Called as the message says: PREFIX_BODY__POSTFIX. What it is made of tells how blows sound on it.
class PostSoundEventComponent : public Component, public interaction::IOnAfterInteractHandler
{
public:
    void OnAfterInteract(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    void Enabled() override;
    std::string _body;                                   // Flesh, Bloom, Wood, Stone, Metal; empty: it doesn't tell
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
