#pragma once
#include "game/core/pools/PoolableObject.h"
#include "game/player/equipment/IEquipment.h"

namespace core { class PoolableProp; }
namespace player { class ContainerItemAsset; struct IAmmoItemInspector; }

namespace actors {

class AnimatorController;
class AppearanceController;
class PlayerArmatureController;
class RigController;

// What somebody holds to strike or work with.
struct IPropController
{
    virtual ~IPropController() = default;
    // The tool that he works with; empty: none.
    virtual player::ItemPtr Tool() const = 0;
    virtual void SetTool(player::ItemPtr value) = 0;
    virtual player::ItemPtr Weapon() const = 0;
    virtual void SetWeapon(player::ItemPtr value) = 0;
    virtual Ref<actors::RigController> RigController() const = 0;
    virtual bool HasAmmo() const = 0;
};

// Shows what a person holds, and carries on his back. Follows his equipment. While he works the tool takes the weapon's place.
class CharacterPropController : public Mortal, public IPropController
{
public:
    // He holds something else now: its rig, and its weapon.
    Event<actors::RigController&, const player::WeaponItemAsset*> OnRigSwitchedEvent;

    CharacterPropController(Ref<AppearanceController> appearance, Ref<AnimatorController> animator, Ref<PlayerArmatureController> armature,
                            Ref<player::IEquipment> equipment, Ref<player::IAmmoItemInspector> ammoInspector);

    player::ItemPtr Tool() const override { return _tool; }
    void SetTool(player::ItemPtr value) override;
    player::ItemPtr Weapon() const override { return _weapon; }
    void SetWeapon(player::ItemPtr value) override;
    // The weapon's asset; without a weapon that of the fists.
    const player::WeaponItemAsset& GetWeaponItemAsset() const;
    Ref<actors::RigController> RigController() const override { return rigController; }
    bool HasAmmo() const override;
    bool CanFire() const;
    // The time at which he last took up something else. Stands ready: nothing in the game asks for it yet.
    double LastSwitchTime() const { return lastSwitchTime; }

    // Turns a gun to where that object looks; none: it points as it is held.
    void AimRig(Ref<SceneObject> transform);
    void SetPropsVisible(bool isVisible, bool includeBackpack);
    void OnDeath();
    // Gives what he holds and carries back to its pools.
    void Release();
    void ActionController_OnAttackEffectClipEvent(bool isBegin);

private:
    void OnEquipmentChanged(player::EquipmentSlot slot, player::InventoryItem& item);
    void ChangeRig(const player::WeaponItemAsset* asset);
    void DropRig();
    void ChangeBackpack(const player::ContainerItemAsset* asset);
    void RigController_OnAttackEvent();
    void OnAmmoChanged(player::InventoryItem& item);

    Ref<AppearanceController> _appearance;
    Ref<AnimatorController> _animator;
    Ref<PlayerArmatureController> _armature;
    Ref<player::IEquipment> _equipment;
    Ref<player::IAmmoItemInspector> _ammoInspector;
    player::ItemPtr _weapon;
    player::ItemPtr _tool;                               // none: he holds his weapon; InventoryItem::GetEmpty(): he works with empty hands
    double lastSwitchTime = 0;
    Ref<core::PoolableProp> _backpack, rig;
    const player::ContainerItemAsset* _backpackAsset = nullptr;
    Ref<actors::RigController> rigController;
};

// For turrets: one weapon with endless ammunition. Stands ready: nothing in the game uses it yet.
class TurretPropController : public Mortal, public IPropController
{
public:
    explicit TurretPropController(Ref<actors::RigController> rigController) : rigController(rigController) {}
    player::ItemPtr Tool() const override { return tool; }
    void SetTool(player::ItemPtr value) override { tool = std::move(value); }
    player::ItemPtr Weapon() const override { return weapon; }
    void SetWeapon(player::ItemPtr value) override { weapon = std::move(value); }
    Ref<actors::RigController> RigController() const override { return rigController; }
    bool HasAmmo() const override { return true; }

private:
    player::ItemPtr tool, weapon;
    Ref<actors::RigController> rigController;
};

}
