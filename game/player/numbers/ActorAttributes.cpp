/*
 * Changes the limited numbers of actors, and tells listeners about it. Changes of the value or of
 * the maximum end in the virtual SetCurrentValue, which limits, saves and then raises the events.
 * Health and experience override parts of this chain, so a call in the base class can come back
 * into them.
 */
#include "game/player/numbers/ActorAttributes.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "game/player/numbers/ActorProperty.h"

namespace player {

// The result counts downwards: a gain from 95 by 10 with a maximum of 100 stops at 100 and returns
// -5.
template<class T> T LimitedValueAttributive<T>::ChangeCurrentValue(T delta)
{
    T before = this->currentValue;
    SetCurrentValue(before + delta);
    return before - this->currentValue;
}
template<class T> void LimitedValueAttributive<T>::SetCurrentValue(T value)
{
    T previous = this->currentValue;
    AttributiveBase<T>::SetCurrentValue(Clamp(value));
    if (NormalizedValue() >= 1)
        OnMaxValueReached();
    // Listeners of the maximum may have changed all values.
    if (!this->isEventMuted)
        this->OnValueChangedEvent.Raise(previous, this->currentValue, maxValue, NormalizedValue());
}
template<class T> void LimitedValueAttributive<T>::SetValues(T currentValue, T maxValue)
{
    // The maximum comes first, because setting the value limits it by the maximum.
    this->maxValue = maxValue;
    SetCurrentValue(currentValue);
}
template class LimitedValueAttributive<int>;
template class LimitedValueAttributive<float>;

HealthAttributive::HealthAttributive(int currentValue, int maxValue)
    : LimitedIntValueAttribute(std::make_unique<EmptyAttributeDataKeeper<int>>(currentValue), maxValue) {}
void HealthAttributive::SetMaxValue(int value)
{
    // Scales before the maximum changes: 50 of 100 becomes 100 when the new maximum is 200. It is
    // written straight to the field, since the setter would limit it by the old maximum; the call
    // below saves it and raises the event.
    currentValue = RoundToInt(NormalizedValue() * float(value));
    LimitedIntValueAttribute::SetMaxValue(value);
}
void HealthAttributive::OnMaxHealthValuePropertyChanged(ActorProperty& actorProperty) { SetMaxValue(RoundToInt(actorProperty.GetValue())); }

int ExperienceAttribute::ChangeCurrentValue(int delta)
{
    int fallen = 0;
    // At 80 of 100, a gain of 150 first takes 20. If a listener then sets the maximum to 200, the
    // remaining 130 stay as the new value. A maximum of 0 would make steps of 0 and never end.
    while (maxValue > 0 && delta >= GetLeftToMax())
    {
        int step = GetLeftToMax();
        fallen += LimitedIntValueAttribute::ChangeCurrentValue(step);
        // Needed when a listener has raised the maximum: the old 100 is then below 200, and
        // SetCurrentValue leaves it.
        currentValue = 0;
        delta -= step;
    }
    if (maxValue > 0)
        return fallen + LimitedIntValueAttribute::ChangeCurrentValue(delta);
    LogError(Format("{0} experience is lost: its maximum is {1}", delta, maxValue));
    return fallen;
}
void ExperienceAttribute::SetCurrentValue(int value)
{
    LimitedIntValueAttribute::SetCurrentValue(value);
    if (!isFull && currentValue >= maxValue)
        currentValue = 0;
}
void ExperienceAttribute::OnMaxValueReached()
{
    // A listener sets the next maximum while the old value is still there. That must not count as reaching it again.
    if (std::exchange(isFull, true))
        return;
    LimitedIntValueAttribute::OnMaxValueReached();
    isFull = false;
}

void ActorAttributeContainer::AddAttribute(ActorAttributeType type, std::shared_ptr<IActorAttributive> attribute)
{
    if (!_attributeMap.try_emplace(type, std::move(attribute)).second)
        throw std::invalid_argument(Format("the actor has {0} already", type));
}

}
