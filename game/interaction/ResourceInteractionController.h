#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace config { class BaseElementModel; }

namespace interaction {

// Which element of the game's data a tree or rock gives, and how much experience there is in a stroke.
struct ResourceConfigProviederInteractionModelElement : IInteractionModelElement
{
    ResourceConfigProviederInteractionModelElement(const config::BaseElementModel& configModel, int expGain) : ConfigModel(&configModel), ExpGain(expGain) {}
    const config::BaseElementModel* ConfigModel;
    int ExpGain;
};

// A tree, a rock, a bush: what is worked off it goes to the player at once, until nothing is left. It needs a behaviour beside it.
class ResourceInteractionController : public DamageableWorkController
{
public:
    void Interact(BaseInteractionInfo& info) override;
    void OnDead(BaseInteractionInfo& info) override;

private:
    void Work(BaseInteractionInfo& info, WorkInteractionInfoElement work, const ActorTypeInfoElement& actor);
    void MainPlayerAddResource(const BaseInteractionInfo& info, const ActorTypeInfoElement& actor);
};

}
