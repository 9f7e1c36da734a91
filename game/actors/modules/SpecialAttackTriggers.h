#pragma once
#include "game/Game.h"

// When a creature uses its special attack.
namespace actors {

struct ISpecialAttackTrigger : Mortal
{
    // Called when the trigger becomes ready. Only HealthSpecialAttackTrigger does so.
    Handler<> OnTriggerReadyCallback;

    virtual ~ISpecialAttackTrigger() = default;
    // The threshold: seconds, metres or health, by the kind of trigger.
    float Value() const { return value; }
    // Counts from the next attack on.
    void ChangeValue(float newValue) { value = newValue; }
    virtual bool IsReady() const = 0;
    virtual void SetReady() = 0;
    // The attack was made.
    virtual void Reset() = 0;
    // Tells the trigger what it measures; each kind says what that is.
    virtual void Update(float now) = 0;
    bool TestTrigger(float now)
    {
        Update(now);
        return IsReady();
    }

protected:
    explicit ISpecialAttackTrigger(float value) : value(value) {}

private:
    float value;
};

// Ready every so many seconds. Update takes the seconds since the last call.
class CooldownSpecialAttackTrigger : public ISpecialAttackTrigger
{
public:
    CooldownSpecialAttackTrigger(float value, bool isReady) : ISpecialAttackTrigger(value), _time(isReady ? 0 : value) {}
    bool IsReady() const override { return _time <= 0; }
    void SetReady() override { _time = 0; }
    void Reset() override { _time = Value(); }
    void Update(float passed) override { _time -= passed; }

private:
    float _time;                                         // seconds left
};

// Ready as long as the creature's health is not above the threshold. Update takes the health.
class HealthSpecialAttackTrigger : public ISpecialAttackTrigger
{
public:
    explicit HealthSpecialAttackTrigger(float value) : ISpecialAttackTrigger(value) {}
    bool IsReady() const override { return _isReady; }
    void SetReady() override { SetIsReady(true); }
    void Reset() override {}
    void Update(float health) override { SetIsReady(health <= Value()); }
    void OnHealthChanged(int, int current, int, float) { Update(float(current)); }

private:
    void SetIsReady(bool isReady)
    {
        if (std::exchange(_isReady, isReady) != isReady && isReady)
            OnTriggerReadyCallback();
    }
    bool _isReady = false;
};

// Ready when the target is at least so far away. Update takes the square of the distance.
class RangeSpecialAttackTrigger : public ISpecialAttackTrigger
{
public:
    explicit RangeSpecialAttackTrigger(float value) : ISpecialAttackTrigger(value) {}
    bool IsReady() const override { return _isReady; }
    void SetReady() override {}
    void Reset() override { _isReady = false; }
    void Update(float squaredDistance) override { _isReady = squaredDistance >= Value() * Value(); }

private:
    bool _isReady = false;
};

}
