#pragma once
#include "game/interaction/ModelElements.h"

namespace interaction {

// The health of an actor or a thing. The same health can belong to several models.
class DamageableInteractionModelElement : public Mortal, public IDamageableInteractionModelElement, public IChangeableInteractionModelElement
{
public:
    // Raised before OnHealthValueChangedEvent.
    Event<DamageableInteractionModelElement&> OnChangedEvent;

    explicit DamageableInteractionModelElement(std::shared_ptr<player::HealthAttributive> health);
    player::HealthAttributive& Health() const override { return *health; }
    bool IsDead() const override;

private:
    void Health_OnValueChangedEvent(int previous, int current, int max, float normalized);
    std::shared_ptr<player::HealthAttributive> health;
};

}
