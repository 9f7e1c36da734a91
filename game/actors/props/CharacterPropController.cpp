/*
 * Turns what somebody has equipped into pooled objects on his body. Equipment events lead to
 * SetWeapon or ChangeBackpack, and a change in his hands ends in ChangeRig, which drops the old
 * rig, takes a new one from the PropsPool, hangs it on the armature and tells the appearance, the
 * animator and the listeners of OnRigSwitchedEvent. Renderers given to the appearance are taken
 * back before their object returns to its pool. Attacks and ammunition events only tell the
 * animator whether he can still fire.
 */
#include "game/actors/props/CharacterPropController.h"
#include "engine/animation/Animator.h"
#include "engine/picture/MeshRenderer.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/ArmatureController.h"
#include "game/actors/props/RigController.h"
#include "game/core/pools/PopFrom.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"

namespace actors {

using player::EquipmentSlot;
using player::InventoryItem;

CharacterPropController::CharacterPropController(Ref<AppearanceController> appearance, Ref<AnimatorController> animator, Ref<PlayerArmatureController> armature,
                                                 Ref<player::IEquipment> equipment, Ref<player::IAmmoItemInspector> ammoInspector)
    : _appearance(appearance), _animator(animator), _armature(armature), _equipment(equipment), _ammoInspector(ammoInspector)
{
    _equipment->OnEquipmentChangedEvent.Add(this, &CharacterPropController::OnEquipmentChanged);
    _ammoInspector->ContentChangedEvent.Add(this, &CharacterPropController::OnAmmoChanged);
    // The empty item comes first: it gives _weapon a value and him a rig of fists, even when the
    // slot holds no weapon.
    SetWeapon(InventoryItem::GetEmpty());
    for (EquipmentSlot slot : {EquipmentSlot::Weapon, EquipmentSlot::Backpack})
        OnEquipmentChanged(slot, *(*_equipment)[slot]);
}
void CharacterPropController::Release()
{
    ChangeBackpack(nullptr);
    DropRig();
    if (_equipment)
        _equipment->OnEquipmentChangedEvent.Remove(this, &CharacterPropController::OnEquipmentChanged);
    if (_ammoInspector)
        _ammoInspector->ContentChangedEvent.Remove(this, &CharacterPropController::OnAmmoChanged);
    // OnDeath hides the places of the hands, so they are switched on again before the armature is
    // left to others.
    SetPropsVisible(true, true);
}

// ---- what is in his hands
static bool IsNothing(const player::ItemPtr& item) { return !item || item->IsEmpty(); }
// Null for a missing item, an empty one and one that is no weapon; ChangeRig answers null with the
// fists.
static const player::WeaponItemAsset* WeaponIn(const player::ItemPtr& item)
{
    return IsNothing(item) ? nullptr : dynamic_cast<const player::WeaponItemAsset*>(&item->ItemAsset());
}

// He takes the weapon into his hands only when they aren't busy with a tool or at a box.
void CharacterPropController::SetWeapon(player::ItemPtr value)
{
    if (!value)
        value = InventoryItem::GetEmpty();
    if (value == _weapon)
        return;
    _weapon = std::move(value);
    // Only a null _tool lets a new weapon into his hands. Otherwise it is just remembered, and
    // SetTool(nullptr) brings it out later.
    if (IsNothing(_tool) && _tool != InventoryItem::GetEmpty())
        ChangeRig(WeaponIn(_weapon));
}
void CharacterPropController::SetTool(player::ItemPtr value)
{
    if (value == _tool)
        return;
    _tool = std::move(value);
    // Only null falls back to the weapon. With a gun in _weapon,
    // SetTool(InventoryItem::GetEmpty()) still gives him fists, because the empty item is not null
    // and WeaponIn finds no weapon in it.
    ChangeRig(WeaponIn(_tool ? _tool : _weapon));
}
// Goes by _weapon and not by what is in his hands: while he works with a tool, this is still the
// asset of his weapon.
const player::WeaponItemAsset& CharacterPropController::GetWeaponItemAsset() const
{
    const player::WeaponItemAsset* asset = WeaponIn(_weapon);
    return asset ? *asset : player::Inventory::FistItemAsset();
}
void CharacterPropController::OnEquipmentChanged(EquipmentSlot slot, InventoryItem& item)
{
    // An item that is no container becomes null in the cast, and that takes the backpack off.
    if (slot == EquipmentSlot::Backpack)
        ChangeBackpack(dynamic_cast<const player::ContainerItemAsset*>(&item.ItemAsset()));
    else if (slot == EquipmentSlot::Weapon)
        SetWeapon(item.shared_from_this());
}

static Ref<core::PoolableProp> TakeProp(const Ref<SceneObject>& prefab)
{
    return prefab ? core::PopFrom<core::PropsPool, core::PoolableProp>(prefab->Name(), {}, {}, nullptr, false) : nullptr;
}
// Switched on only there, since a bow's string looks for its holder then.
static void Attach(core::PoolableProp& prop, const Ref<SceneObject>& to)
{
    prop.Object().SetParent(to.Get(), Keep::LocalPose);
    prop.Object().SetLocalPose({}, {});
    prop.Object().SetActive(true);
}
// None when the weapon has no template that hands can hold.
static Ref<core::PoolableProp> TakeRig(const player::WeaponItemAsset* asset)
{
    const Ref<SceneObject> shape = asset ? asset->Prefab() : nullptr;
    return shape && shape->Get<RigController>() ? TakeProp(shape) : nullptr;
}
static std::vector<Ref<MeshRenderer>> RenderersOf(const core::PoolableProp& prop) { return prop.Object().GetAllInChildren<MeshRenderer>(true); }

void CharacterPropController::ChangeRig(const player::WeaponItemAsset* asset)
{
    // The old rig has to go before the member is overwritten, or its renderers and its listener
    // would stay registered and it would not return to its pool.
    DropRig();
    rig = TakeRig(asset);
    if (!rig)                                            // hands can't hold it: he strikes with his fists
    {
        // The asset changes along with the rig, since SetWeaponAsset and the event below have to
        // name what he really holds.
        asset = &player::Inventory::FistItemAsset();
        rig = TakeRig(asset);
    }
    if (!rig)                                            // this template always exists
        rig = core::PopFrom<core::PropsPool, core::PoolableProp>("fist", {}, {}, nullptr, false);
    // The ammunition follows his weapon and not the rig, so a tool in his hands doesn't change
    // what the inspector counts.
    _ammoInspector->SetAmmoAsset(GetWeaponItemAsset().AmmoAsset());
    rigController = rig ? rig.Object().Get<actors::RigController>() : nullptr;
    if (!rigController)
        return;
    rigController->OnAttackEvent.Add(this, &CharacterPropController::RigController_OnAttackEvent);
    rigController->SetWeaponAsset(asset);
    // Has to come before SwitchWeapon: CanFire asks the rig's IsFirearms, which is false as long
    // as the rig has no inspector.
    rigController->SetAmmoInspector(_ammoInspector);
    Attach(*rig, _armature->OnRigControllerChanged(rigController));
    _appearance->AddRenderers(RenderersOf(*rig));
    _animator->SwitchWeapon(rigController->RigType(), CanFire());
    lastSwitchTime = Time();
    OnRigSwitchedEvent.Raise(*rigController, asset);
}
void CharacterPropController::DropRig()
{
    if (!rig)
        return;
    if (_appearance)
        _appearance->RemoveRenderers(RenderersOf(*rig));
    if (_armature)
        _armature->OnRigControllerChanged(nullptr);
    if (rigController)
        rigController->OnAttackEvent.Remove(this, &CharacterPropController::RigController_OnAttackEvent);
    rigController = nullptr;
    // The member is emptied before Release runs, so code called from there no longer finds this
    // rig.
    std::exchange(rig, nullptr)->Release();
}

void CharacterPropController::ChangeBackpack(const player::ContainerItemAsset* asset)
{
    // Another item with the same asset leaves the object on his back as it is.
    if (asset == _backpackAsset)
        return;
    _backpackAsset = asset;
    if (_backpack)
    {
        if (_appearance)
            _appearance->RemoveRenderers(RenderersOf(*_backpack));
        std::exchange(_backpack, nullptr)->Release();
    }
    _backpack = asset ? TakeProp(asset->Prefab()) : nullptr;
    if (!_backpack)
        return;
    Attach(*_backpack, _armature->BackTransform());
    _appearance->AddRenderers(RenderersOf(*_backpack));
}

// ---- ammunition
bool CharacterPropController::HasAmmo() const { return _ammoInspector && _ammoInspector->HasAmmo(); }
bool CharacterPropController::CanFire() const { return rigController && rigController->IsFirearms() && HasAmmo(); }
void CharacterPropController::RigController_OnAttackEvent()
{
    // The round is used up before CanFire is asked, so that after the last one the animator learns
    // that he can't fire any more.
    _ammoInspector->UseAmmo(1);
    _animator->SetRanged(CanFire());
}
void CharacterPropController::OnAmmoChanged(InventoryItem& item)
{
    // Changes to ammunition of another kind leave the animator alone.
    if (item.ItemAsset().GetId() == GetWeaponItemAsset().AmmoAsset().GetId())
        _animator->SetRanged(CanFire());
}

// ---- aiming and looks
void CharacterPropController::AimRig(Ref<SceneObject> transform)
{
    // Also returns for a gun without rounds, since IsFirearms asks for ammunition.
    if (!rigController || !rigController->IsFirearms())
        return;
    const Quaternion muzzle = Rotation(90, 0, 0);        // the muzzle of things in hands looks along -y
    // The inverse cancels the muzzle's own turn: the rig's rotation times muzzle gives exactly the
    // object's rotation with the animator's Bow added.
    if (transform)
        rigController.Object().SetRotation(transform->Rotation() * Rotation(_animator->Animator()->Bow(), 0, 0) * Inverse(muzzle));
    else
        rigController.Object().SetLocalRotation({});
}
void CharacterPropController::SetPropsVisible(bool isVisible, bool includeBackpack)
{
    if (!_armature)
        return;
    // Places that are null are skipped, and that is also how the backpack is left out.
    for (const Ref<SceneObject>& place : {_armature->RightArmTransform(), _armature->LeftArmTransform(), includeBackpack ? _armature->BackTransform() : nullptr})
        if (place)
            place->SetActive(isVisible);
}
void CharacterPropController::OnDeath()
{
    SetPropsVisible(false, false);
    // Comes before SetWeapon, while the gun is still in his hands, so that it doesn't go back to
    // the pool with the turn of his last aim.
    AimRig(nullptr);
    SetWeapon(InventoryItem::GetEmpty());
}
void CharacterPropController::ActionController_OnAttackEffectClipEvent(bool isBegin)
{
    if (!rigController)
        return;
    if (isBegin)
        rigController->OnEffectBegin();
    else
        rigController->OnEffectEnd();
}

}
