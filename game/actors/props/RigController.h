#pragma once
#include "game/actors/RigType.h"
#include "game/core/pools/PoolableObject.h"
#include "game/core/settings/ActorActionInfo.h"
#include "game/player/numbers/PropertyFilterSet.h"

namespace engine { class Particles; }
namespace interaction { class BaseInteractionInfo; }
namespace player { class WeaponItemAsset; struct IActorPropertiesProvider; struct IAmmoItemInspector; }

// What actors hold in their hands.
namespace actors {

using core::ActorActionInfo;

class WeaponAOEAttackAction;
class WeaponAttackAction;
struct IInteractionModule;

// A weapon or a tool in somebody's hands, or his bare fists. Makes the blow out of its holder's properties (GetAttackInfo), and shows it. A gun without
// ammunition is a club.
class RigController : public Component, public core::IPoolable
{
public:
    // Raised for each blow or shot. The holder then spends a round.
    Event<> OnAttackEvent;
    void InvokeAttackEvent() { OnAttackEvent.Raise(); }

    // ---- what it is
    actors::RigType RigType() const { return _rigType; }
    bool IsFirearms() const;
    bool IsFirearmsWithoutAmmo() const;
    // The name begins with "Mele_" for a blow.
    virtual std::string GetSoundEventName(bool isAttack) const;
    // With which its holder's properties are asked: the weapon's id, and whether this is a blow or a shot.
    const player::PropertyFilterSet& GetFilter();
    void ResetFilter() { _filter.reset(); }
    const Ref<SceneObject>& AttackParticlePosition() const { return _attackParticlePosition; }
    // Where the left hand holds it; none: the right hand holds it alone.
    const Ref<SceneObject>& OffHeandPositionTransform() const { return _offHeandPosition; }

    // ---- set by its holder; each may be none
    void SetWeaponAsset(const player::WeaponItemAsset* asset);
    void SetAmmoInspector(Ref<player::IAmmoItemInspector> inspector);

    // ---- striking
    virtual std::shared_ptr<WeaponAttackAction> GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider* propertiesProvider);
    virtual void OnAttack(const interaction::BaseInteractionInfo& info);
    virtual void OnEffectBegin();
    virtual void OnEffectEnd() {}
    virtual void SetTrailVisible(bool visible);

    void Init(const core::IPoolIdentifier& id) override;
    void OnPush() override;

protected:
    virtual void CreateFlash();
    // Shows the way of a shot, unless it is shorter than 3.5 m. The speed is in metres a second.
    virtual void CreateTrace(Vector3 endPosition, float traceSpeed);
    virtual void CreateSleeve();
    // Power, luck, reach and pace of a blow, by its holder's properties.
    ActorActionInfo GetAttackInfo(player::IActorPropertiesProvider& propertiesProvider);
    // A blow at everybody in a cone, as wide as the weapon's accuracy.
    std::shared_ptr<WeaponAOEAttackAction> MakeWideAttack(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider& propertiesProvider);
    bool HasAmmo() const;

    const player::WeaponItemAsset* _weaponItemAsset = nullptr;
    Ref<player::IAmmoItemInspector> _ammoItemInspector;

private:
    void OnAmmoStateChanged() { ResetFilter(); }

    bool _isFirearms = false;
    std::string _tracerPoolID, _attackParticlePoolID;    // keys of the EffectsPool; empty: none
    Ref<Particles> _sleeveParticle, _trailParticle;      // the case that is thrown out; the trail of a swing
    Ref<SceneObject> _attackParticlePosition;            // the muzzle
    Ref<SceneObject> _offHeandPosition;
    actors::RigType _rigType{};
    std::string _soundEventName;
    std::optional<player::PropertyFilterSet> _filter;
};

// Leaves an arrow in what it hits.
class BowController : public RigController
{
public:
    void OnAttack(const interaction::BaseInteractionInfo& info) override;

private:
    std::string _arrowPrefab;                            // a key of the EffectsPool
};
// Hits everybody in a cone; those far away suffer less.
class ShotgunController : public RigController
{
public:
    std::shared_ptr<WeaponAttackAction> GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider* propertiesProvider) override;

private:
    void CreateTrace(Vector3 endPosition, float traceSpeed) override;
    int _bulletAmount = 5;
    float _firingAccuracy = 10;                          // degrees to each side
};
// Hits everybody in a cone.
class TwoHandedMeleController : public RigController
{
public:
    std::shared_ptr<WeaponAttackAction> GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider* propertiesProvider) override;
};
// A turret's gun, whose numbers are the trap's.
class TurretRigController : public RigController
{
public:
    void SetActorActionInfo(const ActorActionInfo& info) { _aaInfo = info; }
    std::string GetSoundEventName(bool isAttack) const override;
    std::shared_ptr<WeaponAttackAction> GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider* propertiesProvider) override;

private:
    ActorActionInfo _aaInfo;
};

}
