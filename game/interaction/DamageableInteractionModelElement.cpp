#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/player/numbers/ActorAttributes.h"

namespace interaction {

DamageableInteractionModelElement::DamageableInteractionModelElement(std::shared_ptr<player::HealthAttributive> health) : health(std::move(health))
{
    this->health->OnValueChangedEvent.Add(this, &DamageableInteractionModelElement::Health_OnValueChangedEvent);
}
bool DamageableInteractionModelElement::IsDead() const { return health->NormalizedValue() <= 0; }

// Health also tells when it is set to the value that it already has. That is left out here, so that OnDeadEvent is raised only once.
void DamageableInteractionModelElement::Health_OnValueChangedEvent(int previous, int current, int max, float normalized)
{
    if (previous == current)
        return;
    OnChangedEvent.Raise(*this);
    OnHealthValueChangedEvent.Raise(previous, current, max, normalized);
    OnElementChangedEvent.Raise(*this);
    if (IsDead())
        OnDeadEvent.Raise();
}

}
