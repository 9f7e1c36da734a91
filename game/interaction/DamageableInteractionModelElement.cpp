#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/player/numbers/ActorAttributes.h"

namespace interaction {

DamageableInteractionModelElement::DamageableInteractionModelElement(std::shared_ptr<player::HealthAttributive> health) : health(std::move(health))
{
    this->health->OnValueChangedEvent.Add(this, &DamageableInteractionModelElement::Health_OnValueChangedEvent);
}
bool DamageableInteractionModelElement::IsDead() const { return health->NormalizedValue() <= 0; }

// Health tells each time it is set, also to what it was: so one dies only once.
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
