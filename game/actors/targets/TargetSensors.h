#pragma once
#include "engine/physics/LayerMask.h"
#include "game/actors/targets/ITarget.h"

namespace player { class WeaponItemAsset; }

// How actors notice what they can act on: an actor has one sensor for each kind of target. A sensor only selects; what to do about that is up to the actor.
namespace actors {

class RigController;

template<class T> struct ITargetSensor
{
    // Raised with the new selection; none when nothing is near any more.
    Event<Ref<T>> OnSelectionChangedEvent;
    virtual ~ITargetSensor() = default;
    virtual Ref<T> Selection() const = 0;
};

// While it is switched on it selects the nearest target round it in each frame.
template<class T> class BaseSensor : public Component, public ITargetSensor<T>
{
public:
    Ref<T> Selection() const override { return _selection; }
    void SetSelection(Ref<T> value);
    float SensorRadius() const { return _sensorRadius; }
    void SetSensorRadius(float value) { _sensorRadius = value; }
    // Never selects that collider from now on.
    void ExcludeCollider(Ref<Collider> collider);
    // Allows again what ExcludeCollider has excluded, but not what content excludes.
    void ForgetExcluded() { _collidersToExclude.resize(authoredExclusions); }
    // Selects at once. Unlike Update, it sees all colliders round it, however many there are.
    void LookRound()
    {
        for (size_t room = 0; room != _targetArray.size();)
        {
            room = _targetArray.size();
            Update();
        }
    }

protected:
    void Created() override
    {
        _targetArray.resize(TARGET_ARRAY_CAPACITY_INIT);
        authoredExclusions = _collidersToExclude.size();
    }
    void Update() override;
    void Disabled() override { SetSelection(nullptr); }
    // The target on that collider; none when it can't be selected.
    virtual Ref<T> GetTarget(Collider& collider) const;
    // The distance by which targets are compared. A kind of sensor adds to `metres` for targets that it would rather not select.
    virtual float HowFar(const Ref<T>&, float metres) const { return metres; }
    virtual void OnSelectionChnaged(Ref<T> selection);
    virtual float DistanceTo(const Collider& collider) const;

    LayerMask _combatTargetsLayerMask;
    std::vector<Ref<Collider>> _collidersToExclude;

private:
    static constexpr int TARGET_ARRAY_CAPACITY_INIT = 24, TARGET_ARRAY_CAPACITY_EXPAND = 8;
    Ref<T> ProccessTargetColliderArray(int count);

    std::vector<Ref<Collider>> _targetArray;             // the colliders round it; when a frame has filled it, it grows for the next one
    std::vector<std::pair<float, int>> near;             // the distance and the number of each, from near to far; a member only to keep its memory
    size_t authoredExclusions = 0;
    float _sensorRadius = 0;
    Ref<T> _selection;
};

// For people: can show its selection by a mark on the ground.
template<class T> class TargetSensor : public BaseSensor<T>
{
protected:
    // Keeps the present selection when another target is hardly nearer.
    float HowFar(const Ref<T>& target, float metres) const override;
    void OnSelectionChnaged(Ref<T> selection) override;

private:
    void ShowSelection(bool value) const;
    bool _needShowSelection = false;
};

// ---- whom to fight: within the weapon's reach, or the least distance when that is longer
class CharacterCombatTargetSensor : public TargetSensor<ICombatTarget>
{
public:
    float MinCombatTargetDistance() const { return std::max(_currentAttckDistance, _minCombatTargetDistance); }
    void SetMinCombatTargetDistance(float value) { _minCombatTargetDistance = value; }
    // Called when another weapon is held; none: empty hands.
    void OnRigControllerChanged(RigController& rigController, const player::WeaponItemAsset* weapon);

protected:
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    virtual bool TestDetectedTarget(ICombatTarget&) const { return true; }

private:
    float _currentAttckDistance = 0, _minCombatTargetDistance = 0;
};
// The player's. Warns him of everybody near, also beyond his weapon's reach. Selects nobody behind something solid.
class PlayerCombatTargetSensor : public CharacterCombatTargetSensor
{
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    float HowFar(const Ref<ICombatTarget>& foe, float metres) const override;
    bool TestDetectedTarget(ICombatTarget&) const override;
};
// Other raiders don't attack peaceful creatures.
class FakePVPCharacterCombatTargetSensor : public CharacterCombatTargetSensor
{
    bool TestDetectedTarget(ICombatTarget& target) const override { return target.Tag() != CombatTargetTag::Pacific; }
};

// ---- what to work on: the nearest thing, measured to its edge. Things behind him count as farther away, and so do plants, and even more so what is of no use to
// him now. While he works on something, or walks there, that stays selected.
class PlayerWorkTargetSensor : public TargetSensor<IWorkTarget>
{
protected:
    void Created() override;
    void Update() override;
    float DistanceTo(const Collider& collider) const override;
    float HowFar(const Ref<IWorkTarget>& target, float metres) const override;

private:
    Vector3 WayTo(const Collider& collider) const;
};
// For other raiders: only selects what can be opened. What they gather, their module finds.
class FakePVPCharacterWorkTargetSensor : public PlayerWorkTargetSensor
{
    void Update() override { TargetSensor::Update(); }
    Ref<IWorkTarget> GetTarget(Collider& collider) const override;
    float HowFar(const Ref<IWorkTarget>& target, float metres) const override { return TargetSensor::HowFar(target, metres); }
};

// ---- whom a creature sees: only in a sector before it
class EnemyLookAtSensor : public BaseSensor<ICombatTarget>
{
public:
    // The whole sector, in degrees.
    float OverviewAngle() const { return _overviewAngle; }
    void SetOverviewAngle(float value) { _overviewAngle = value; }

private:
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    float _overviewAngle = 0;
};

}
