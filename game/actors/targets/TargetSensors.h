#pragma once
#include "engine/physics/LayerMask.h"
#include "game/actors/targets/ITarget.h"

namespace player { class WeaponItemAsset; }

// How actors notice what they can act on: one sensor for each kind of target. Its owner decides what to do about it.
namespace actors {

class RigController;

template<class T> struct ITargetSensor
{
    // The new one; none when nothing is near any more.
    Event<Ref<T>> OnSelectionChangedEvent;
    virtual ~ITargetSensor() = default;
    virtual Ref<T> Selection() const = 0;
};

// In each frame it selects the nearest target round it, as long as it is on.
template<class T> class BaseSensor : public Component, public ITargetSensor<T>
{
public:
    Ref<T> Selection() const override { return _selection; }
    void SetSelection(Ref<T> value);
    float SensorRadius() const { return _sensorRadius; }
    void SetSensorRadius(float value) { _sensorRadius = value; }
    // From now on it is never selected.
    void ExcludeCollider(Ref<Collider> collider);
    // What was excluded since it was made may be selected again.
    void ForgetExcluded() { _collidersToExclude.resize(authoredExclusions); }
    // Selects at once, without waiting for its turn in the frame, among all that is round it.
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
    // What stands on the collider, when it may be selected.
    virtual Ref<T> GetTarget(Collider& collider) const;
    // How far away a target counts that is `metres` away: as far, or farther.
    virtual float HowFar(const Ref<T>&, float metres) const { return metres; }
    virtual void OnSelectionChnaged(Ref<T> selection);
    virtual float DistanceTo(const Collider& collider) const;

    LayerMask _combatTargetsLayerMask;
    std::vector<Ref<Collider>> _collidersToExclude;

private:
    static constexpr int TARGET_ARRAY_CAPACITY_INIT = 24, TARGET_ARRAY_CAPACITY_EXPAND = 8;
    Ref<T> ProccessTargetColliderArray(int count);

    std::vector<Ref<Collider>> _targetArray;             // what is round it; after a frame that filled it it is longer
    std::vector<std::pair<float, int>> near;             // how far each of them is, from near to far; kept for its room
    size_t authoredExclusions = 0;
    float _sensorRadius = 0;
    Ref<T> _selection;
};

// People's: it can show its selection by a mark on the ground.
template<class T> class TargetSensor : public BaseSensor<T>
{
protected:
    // Of two things that are about equally near one stays the one that he means.
    float HowFar(const Ref<T>& target, float metres) const override;
    void OnSelectionChnaged(Ref<T> selection) override;

private:
    void ShowSelection(bool value) const;
    bool _needShowSelection = false;
};

// ---- whom to fight: as far as the weapon reaches, but not only at arm's length
class CharacterCombatTargetSensor : public TargetSensor<ICombatTarget>
{
public:
    float MinCombatTargetDistance() const { return std::max(_currentAttckDistance, _minCombatTargetDistance); }
    void SetMinCombatTargetDistance(float value) { _minCombatTargetDistance = value; }
    // Empty hands have no weapon.
    void OnRigControllerChanged(RigController& rigController, const player::WeaponItemAsset* weapon);

protected:
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    virtual bool TestDetectedTarget(ICombatTarget&) const { return true; }

private:
    float _currentAttckDistance = 0, _minCombatTargetDistance = 0;
};
// Whoever is near warns the player, also from too far to fight. Nobody is meant behind something solid.
class PlayerCombatTargetSensor : public CharacterCombatTargetSensor
{
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    float HowFar(const Ref<ICombatTarget>& foe, float metres) const override;
    bool TestDetectedTarget(ICombatTarget&) const override;
};
// Other raiders leave peaceful ones alone.
class FakePVPCharacterCombatTargetSensor : public CharacterCombatTargetSensor
{
    bool TestDetectedTarget(ICombatTarget& target) const override { return target.Tag() != CombatTargetTag::Pacific; }
};

// ---- what to work on: the nearest, from its edge, and rather what lies before him. What can be opened or used comes before what grows there, and last comes what is of no
// use to him now. What he has begun stays selected, whatever he passes on his way there.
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
// Other raiders gather by themselves: they look for what can be opened, whatever the player knows of it.
class FakePVPCharacterWorkTargetSensor : public PlayerWorkTargetSensor
{
    void Update() override { TargetSensor::Update(); }
    Ref<IWorkTarget> GetTarget(Collider& collider) const override;
    float HowFar(const Ref<IWorkTarget>& target, float metres) const override { return TargetSensor::HowFar(target, metres); }
};

// ---- whom a creature sees: only what is before it
class EnemyLookAtSensor : public BaseSensor<ICombatTarget>
{
public:
    // From one side to the other, in degrees.
    float OverviewAngle() const { return _overviewAngle; }
    void SetOverviewAngle(float value) { _overviewAngle = value; }

private:
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    float _overviewAngle = 0;
};

}
