#pragma once
#include "game/player/numbers/AttributeKeepers.h"
#include <map>

// The numbers of an actor. Attributes go up and down, and are saved: health, experience, hunger. Properties say what he can do, and are
// computed from modifiers: speed, armour, the highest health. An actor's model has both.
namespace player {

class ActorProperty;

enum class ActorAttributeType { Health, Experience, Level, BunkerLevel, Energy, Hunger, Thirst, PerkPoints };

struct IActorAttributive { virtual ~IActorAttributive() = default; };
template<class T> struct IValueAttributive
{
    virtual ~IValueAttributive() = default;
    virtual T CurrentValue() const = 0;
};
template<class T> struct ILimitedAttributive
{
    virtual ~ILimitedAttributive() = default;
    Event<T, T, T, float> OnValueChangedEvent;      // the value before, the value, its maximum, and its share of that
    Event<> OnMaxValueReachedEvent;                 // each time when it is set to the maximum, even if it was there before
    virtual T MaxValue() const = 0;
    virtual float NormalizedValue() const = 0;
    // Returns by how much the value has fallen.
    virtual T ChangeCurrentValue(T delta) = 0;
    // Sets the value to the maximum, or to 0.
    virtual void Reset(bool setMaximum) = 0;
};
template<class T> struct IWeakAttribute
{
    virtual ~IWeakAttribute() = default;
    // Takes the maximum off once, if the value has reached it. Returns by how much the value was above it (below 0: what was missing).
    virtual T Cut() = 0;
};

// A value that is loaded once, and saved whenever it is set.
template<class T> class AttributiveBase : public Mortal, public IActorAttributive, public IValueAttributive<T>
{
public:
    T CurrentValue() const override { return currentValue; }
    virtual T ChangeCurrentValue(T delta) = 0;
    virtual void SetCurrentValue(T value)
    {
        _keeper->SaveCurrentValue(value);
        currentValue = value;
    }
    // While it is muted OnValueChangedEvent isn't raised, but OnMaxValueReachedEvent is.
    bool IsEventMuted() const { return isEventMuted; }
    void SetIsEventMuted(bool value) { isEventMuted = value; }

protected:
    explicit AttributiveBase(std::unique_ptr<IAttributiveDataKeeper<T>> keeper) : _keeper(std::move(keeper)), currentValue(_keeper->LoadCurrentValue()) {}
    std::unique_ptr<IAttributiveDataKeeper<T>> _keeper;
    T currentValue;
    bool isEventMuted = false;
};

// Stands ready: nothing in the game uses it yet.
template<class T> class UnlimitedValueAttribute : public AttributiveBase<T>
{
public:
    Event<T> OnValueChangedEvent;
    void SetCurrentValue(T value) override
    {
        AttributiveBase<T>::SetCurrentValue(value);
        if (!this->isEventMuted)
            OnValueChangedEvent.Raise(this->currentValue);
    }

protected:
    using AttributiveBase<T>::AttributiveBase;
};

// A value between 0 and a maximum. A loaded value is only limited when it is set again.
template<class T> class LimitedValueAttributive : public AttributiveBase<T>, public ILimitedAttributive<T>
{
public:
    T MaxValue() const override { return maxValue; }
    float NormalizedValue() const override { return maxValue == 0 ? 0 : float(this->currentValue) / float(maxValue); }
    T GetLeftToMax() const { return maxValue - this->currentValue; }
    T ChangeCurrentValue(T delta) override;
    void SetCurrentValue(T value) override;
    void Reset(bool setMaximum) override { SetCurrentValue(setMaximum ? maxValue : T(0)); }
    // Also sets the value again, within the new maximum.
    virtual void SetMaxValue(T value) { SetValues(this->currentValue, value); }
    void ChangeMaxValue(T delta) { SetMaxValue(maxValue + delta); }
    void SetValues(T currentValue, T maxValue);

protected:
    LimitedValueAttributive(std::unique_ptr<IAttributiveDataKeeper<T>> keeper, T maxValue) : AttributiveBase<T>(std::move(keeper)), maxValue(maxValue) {}
    virtual T Clamp(T value) const { return value < 0 ? T(0) : value > maxValue ? maxValue : value; }
    virtual void OnMaxValueReached() { this->OnMaxValueReachedEvent.Raise(); }
    T maxValue;
};
extern template class LimitedValueAttributive<int>;
extern template class LimitedValueAttributive<float>;

class LimitedIntValueAttribute : public LimitedValueAttributive<int>
{
public:
    LimitedIntValueAttribute(std::unique_ptr<IAttributiveDataKeeper<int>> keeper, int maxValue) : LimitedValueAttributive(std::move(keeper), maxValue) {}
};
class LimitedFloatValueAttribute : public LimitedValueAttributive<float>
{
public:
    LimitedFloatValueAttribute(std::unique_ptr<IAttributiveDataKeeper<float>> keeper, float maxValue) : LimitedValueAttributive(std::move(keeper), maxValue) {}
};

// Weak values can leave their limits.
template<class Limited, class T> class WeakLimited : public Limited, public IWeakAttribute<T>
{
public:
    using Limited::Limited;
    T Cut() override
    {
        T above = this->currentValue - this->maxValue;
        if (this->NormalizedValue() >= 1)
            this->SetCurrentValue(above);
        return above;
    }

protected:
    T Clamp(T value) const override { return value; }
};
class WeakLimitedIntValueAttribute : public WeakLimited<LimitedIntValueAttribute, int> { using WeakLimited::WeakLimited; };
// Stands ready: nothing in the game uses it yet.
class WeakLimitedFloatValueAttribute : public WeakLimited<LimitedFloatValueAttribute, float> { using WeakLimited::WeakLimited; };

// The health of an actor. When the maximum changes, the value keeps its share of it.
class HealthAttributive : public LimitedIntValueAttribute
{
public:
    using LimitedIntValueAttribute::LimitedIntValueAttribute;
    // For health that isn't saved.
    HealthAttributive(int currentValue, int maxValue);
    explicit HealthAttributive(int maxValue) : HealthAttributive(maxValue, maxValue) {}

    void SetMaxValue(int value) override;
    // Takes the maximum from that property.
    void OnMaxHealthValuePropertyChanged(ActorProperty& actorProperty);
};

// Begins at 0 again when it is full. A listener of OnMaxValueReachedEvent sets the next maximum.
class ExperienceAttribute : public LimitedIntValueAttribute
{
public:
    using LimitedIntValueAttribute::LimitedIntValueAttribute;
    // One gain can fill it several times.
    int ChangeCurrentValue(int delta) override;
    void SetCurrentValue(int value) override;

private:
    void OnMaxValueReached() override;
    bool isFull = false;                            // while listeners are told that it is full
};

// The attributes of one actor.
class ActorAttributeContainer
{
public:
    // Throws std::invalid_argument when it has one of that type.
    void AddAttribute(ActorAttributeType type, std::shared_ptr<IActorAttributive> attribute);
    bool HasAttribute(ActorAttributeType type) const { return _attributeMap.contains(type); }
    // Empty when there is no such attribute, or it is no T.
    template<class T = IActorAttributive> T* GetAttribute(ActorAttributeType type) const
    {
        auto found = _attributeMap.find(type);
        return found == _attributeMap.end() ? nullptr : dynamic_cast<T*>(found->second.get());
    }

private:
    std::map<ActorAttributeType, std::shared_ptr<IActorAttributive>> _attributeMap;
};

}
