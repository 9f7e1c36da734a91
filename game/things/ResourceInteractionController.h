#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace config { class BaseElementModel; }

namespace things {

// Which element of the game's data a tree or rock gives, and how much experience there is in a stroke.
struct ResourceConfigProviederInteractionModelElement : interaction::IInteractionModelElement
{
    ResourceConfigProviederInteractionModelElement(const config::BaseElementModel& configModel, int expGain) : ConfigModel(&configModel), ExpGain(expGain) {}
    const config::BaseElementModel* ConfigModel;
    int ExpGain;
};

// A tree, a rock or a bush. The player gets each piece as soon as he has worked it off, until nothing is left. It needs an InteractionBehaviour beside it.
class ResourceInteractionController : public interaction::DamageableWorkController
{
public:
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnDead(interaction::BaseInteractionInfo& info) override;

private:
    void Work(interaction::BaseInteractionInfo& info, interaction::WorkInteractionInfoElement work, const interaction::ActorTypeInfoElement& actor);
    void MainPlayerAddResource(const interaction::BaseInteractionInfo& info, const interaction::ActorTypeInfoElement& actor);
};

}
