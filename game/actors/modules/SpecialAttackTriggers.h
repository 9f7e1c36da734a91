#pragma once
#include "game/Game.h"

// When a creature does what only it can do.
namespace actors {

struct ISpecialAttackTrigger : Mortal
{
    // It has become ready, if it tells that at all.
    Handler<> OnTriggerReadyCallback;

    virtual ~ISpecialAttackTrigger() = default;
    // Seconds, metres or health.
    float Value() const { return value; }
    // From the next time on.
    void ChangeValue(float newValue) { value = newValue; }
    virtual bool IsReady() const = 0;
    virtual void SetReady() = 0;
    // It was done.
    virtual void Reset() = 0;
    // How much it is now; see the kinds.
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

// Every so many seconds. Is told the seconds since the last time.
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

// As long as its health is not above that. It tells when that begins.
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

// When the target is at least so far away. Is told the square of the distance.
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
