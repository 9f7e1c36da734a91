#pragma once
#include "engine/frame/Clock.h"
#include "engine/physics/LayerMask.h"
#include "game/actors/targets/ITarget.h"

namespace player { class WeaponItemAsset; }

// How actors notice what they can act on: one sensor for each kind of target. Its owner decides what to do about it.
namespace actors {

class RigController;
class SelectoinController;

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
    // As how many metres away one counts that is so far away; never as fewer.
    virtual float HowFar(const Ref<T>&, float metres) const { return metres; }
    // And how much farther still for what stands in the way: only those that could win are asked.
    virtual float Detour(const Ref<T>&) const { return 0; }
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
    void OnSelectionChnaged(Ref<T> selection) override;
    // Under what is selected; may be none.
    Ref<SelectoinController> Mark() const;

private:
    void ShowSelection(bool value) const;
    bool _needShowSelection = false;
};

// ---- whom to fight: as far as the weapon reaches, but not only at arm's length
class CharacterCombatTargetSensor : public TargetSensor<ICombatTarget>
{
public:
    float MinCombatTargetDistance() const { return std::max(_currentAttckDistance, _minCombatTargetDistance); }
    // Without what his weapon shoots.
    float UnarmedDistance() const { return _minCombatTargetDistance; }
    void SetMinCombatTargetDistance(float value) { _minCombatTargetDistance = value; }
    // Empty hands have no weapon.
    void OnRigControllerChanged(RigController& rigController, const player::WeaponItemAsset* weapon);

protected:
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    virtual bool TestDetectedTarget(ICombatTarget&) const { return true; }
    // Though he stands farther away.
    virtual bool IsToBeMet(const Ref<ICombatTarget>&) const { return false; }

private:
    float _currentAttckDistance = 0, _minCombatTargetDistance = 0;
};
// How much longer than straight the last ways were that somebody looked for: nobody looks anew in each frame.
template<class T> class KnownDetours
{
public:
    template<class F> float Find(const Ref<T>& to, Vector3 from, double fresh, F look)
    {
        constexpr float Step = 0.7f;                     // metres
        auto known = std::ranges::find(ways, to, &Way::to);
        if (known != ways.end() && Distance(known->from, from) < Step && Time() < known->known + fresh)
            return known->more;
        Way& way = known != ways.end() ? *known : ways[oldest++ % ways.size()];
        way = {to, from, Time(), look()};
        return way.more;
    }

private:
    struct Way { Ref<T> to; Vector3 from; double known = 0; float more = 0; };
    std::array<Way, 8> ways;
    size_t oldest = 0;
};

// Whoever is near warns the player, also from too far to fight. Nobody aims at what he can't see or hit, or begins to hunt under a button. Whoever shoots at him
// or strikes the lift is one to go to. Whom he can walk to comes before those behind walls; whoever strikes the lift before who is after him, and he before others.
// Whom he has struck he goes on striking, until a nearer one bites him, others strike the lift beside him, or that one runs off while they do.
class PlayerCombatTargetSensor : public CharacterCombatTargetSensor
{
public:
    // Somebody dangerous, or wanted for a task, whom he sees, and whom his weapon reaches, whatever stands between.
    bool IsAnybodyInReach() const;
    // His blow has met that one: if he aimed at somebody behind, this is the one whom he fights now.
    void OnStruck(Ref<ITarget> met);
    // He comes before all others as long as he lives and is near.
    void Choose(Ref<ICombatTarget> foe);

protected:
    void Update() override;
    float HowFar(const Ref<ICombatTarget>& foe, float metres) const override;
    float Detour(const Ref<ICombatTarget>& foe) const override;

private:
    Ref<ICombatTarget> FindSeen(Collider& collider) const;
    Ref<ICombatTarget> GetTarget(Collider& collider) const override;
    bool TestDetectedTarget(ICombatTarget&) const override;
    bool IsToBeMet(const Ref<ICombatTarget>& foe) const override;
    // Now, or a moment ago.
    bool IsStruckBy(const Ref<ICombatTarget>& foe) const;
    // He is after him, and so near that he strikes him now or soon.
    bool IsAtHisThroat(const ICombatTarget& foe, float metres) const;
    // How many metres he would rather go for the one that he strikes or means, unless that one has left him and others strike the lift.
    float Reluctance(const Ref<ICombatTarget>& foe, float metres) const;
    // He strikes the lift, and no long way leads to him.
    bool IsAtLift(const Ref<ICombatTarget>& foe) const;

    // Of the way there.
    float FindDetour(const Ref<ICombatTarget>& foe) const;

    mutable Ref<ICombatTarget> striker;                  // the last one
    mutable double strikesUntil = 0;
    mutable KnownDetours<ICombatTarget> detours;
    Ref<ICombatTarget> struck;                           // whom he strikes, now or a moment ago
    double struckUntil = 0;
    Ref<ICombatTarget> chosen;
};
// Other raiders leave peaceful ones alone.
class FakePVPCharacterCombatTargetSensor : public CharacterCombatTargetSensor
{
    bool TestDetectedTarget(ICombatTarget& target) const override { return target.Tag() != CombatTargetTag::Pacific; }
};

// ---- what to work on: what lies before one, and near as one walks. First comes what one stands at, looks at and can open. Within a few steps new boxes
// and what the dead had come next, then what grows there. Whoever has full bags rather means his chest. Nobody goes back for his own traps or for what
// he has looked into: he has to stand at them, and traps come last even then. What somebody watches comes after the rest. What isn't in the picture, or
// farther away under a button, is nothing to go to: he would see no ring. An emptied box has to be touched itself. Whoever has begun something keeps it
// selected, whatever he passes on his way there. While somebody is after him only what lies at hand counts, and what he has lost.
class PlayerWorkTargetSensor : public TargetSensor<IWorkTarget>
{
public:
    // What a touch there is for; or nothing. By night his own traps have to be near.
    Ref<IWorkTarget> FindSeen(const Ray& sight) const;
    // Not only beside it, unless it has the ring.
    Ref<IWorkTarget> FindThingAt(const Ray& sight) const;
    // For whoever touches the button while nothing is selected: the nearest thing in the picture that he could go to, or only one whose ring he would see.
    // None: there is nothing new.
    Ref<IWorkTarget> FindFarther(bool isShown = false) const;
    // For a moment that stays selected, whatever falls or appears there. None: it is free to choose again.
    void Hold(Ref<IWorkTarget> meant);

protected:
    void Created() override;
    void Update() override;
    Ref<IWorkTarget> GetTarget(Collider& collider) const override;
    // Big things are as near as their edge.
    float DistanceTo(const Collider& collider) const override;
    float HowFar(const Ref<IWorkTarget>& target, float metres) const override;
    float Detour(const Ref<IWorkTarget>& target) const override;

private:
    bool IsSeen(const Collider& thing, float side) const;
    bool HasRing(const Collider& thing) const;
    bool IsRingHidden(const Collider& thing) const;
    // Nobody goes a long way to a dead one past a new box that is nearer.
    bool IsBoxBefore(const IWorkTarget& dead) const;
    // He stands at it, and hasn't looked into it.
    bool IsFindAtHand(const IWorkTarget& target) const;
    // On the ground, to the nearest part of it.
    Vector3 WayTo(const Collider& collider) const;

    mutable KnownDetours<IWorkTarget> detours;
    mutable std::vector<Ref<engine::Collider>> nearer;   // than a dead one; it keeps its room
    Ref<IWorkTarget> held;
    double heldUntil = 0;
    Ref<IWorkTarget> cameTo;                             // what had the ring while he walked, until he does anything else
};
// Other raiders gather by themselves: they look for what can be opened.
class FakePVPCharacterWorkTargetSensor : public PlayerWorkTargetSensor
{
    void Update() override { TargetSensor::Update(); }
    Ref<IWorkTarget> GetTarget(Collider& collider) const override;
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
