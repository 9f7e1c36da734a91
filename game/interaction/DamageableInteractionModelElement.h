#pragma once
#include "game/interaction/ModelElements.h"

namespace interaction {

// The health of whoever or whatever it is. Others may keep the same.
class DamageableInteractionModelElement : public Mortal, public IDamageableInteractionModelElement, public IChangeableInteractionModelElement
{
public:
    // Before the listeners of its health.
    Event<DamageableInteractionModelElement&> OnChangedEvent;

    explicit DamageableInteractionModelElement(std::shared_ptr<player::HealthAttributive> health);
    player::HealthAttributive& Health() const override { return *health; }
    bool IsDead() const override;

private:
    void Health_OnValueChangedEvent(int previous, int current, int max, float normalized);
    std::shared_ptr<player::HealthAttributive> health;
};

}
