#pragma once
#include "game/actors/CharacterActorController.h"
#include "game/actors/Detour.h"

namespace actors {

class AmmoController;
class RigController;

// The player in a place: walks where the stick points, seen from the camera, and does what the buttons say to the target that is selected.
class PlayerController : public CharacterActorController
{
public:
    // None in scenes without a player, such as the map.
    static Ref<PlayerController> Current();
    std::string ToString() const override { return "player"; }

    // Whether his sensors select foes and things to work on.
    bool CanSearchForTarget() const { return _canSearchForTarget; }
    void SetCanSearchForTarget(bool value);
    // Whether his bags have room for so many of that item, or for some of them.
    bool CanGeather(const player::ItemAsset& itemAsset, int count) override;
    // He has a gun in his hands, and rounds for it.
    bool CanFire() const;
    // Whether nothing solid stands between him and that target.
    bool CanHit(Ref<ICombatTarget> target) const;
    // He goes there and does it once, as a short touch of the work button would.
    void WorkOn(Ref<IWorkTarget> thing);
    // Shows his ammunition again: the HUD may be made after him.
    void ShowAmmo() const;
    // Puts him down there, looking that way.
    void Warp(Vector3 point, Vector3 forward);

    // ---- what happens to him
    void BreakAction(bool instantly) override;
    // A weapon, a tool or a piece of armour has broken. Nothing in the game calls OnToolBroken yet.
    void OnWeaponBroken(const player::ItemAsset& weapon);
    void OnToolBroken(const player::ItemAsset& tool) { OnWeaponBroken(tool); }
    // He was hurt: work can't go on, a fight does.
    void OnDamage();

    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    void Update() override;
    void VOnEnable() override;
    void VOnDisable() override;
    void Activate(bool fromOnEnable) override;
    void LateUpdate() override;
    void Construct(player::ActorModelBase& actorModel) override;
    void Deconstruct() override;
    void UpdateMoving() override;
    void UpdateAction() override;
    void OnStartActionFailed() override;
    void OnBeginActionEvent(ActorAction& action) override;
    void OnActionEvent(ActorAction& action) override;
    void OnAutoWorkModeChanged(bool autoWorkMode) override;
    void CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection) override;

private:
    std::shared_ptr<CharacterPropController> MakePropController();
    std::shared_ptr<IInteractionModule> MakeInteractionModule(player::ActorModelBase& actorModel);
    // He holds something else now: a blow that was begun with the former weapon ends.
    void PropController_OnRigSwitchedEvent(RigController&, const player::WeaponItemAsset*);
    // The direction in which he looks or acts, without its height.
    Vector3 CalculateLookAt() const;
    void Walk(Vector3 way);
    void Work();
    void OnCantReachTarget(Vector3 lastPathPoint) override;

    std::shared_ptr<AmmoController> _ammoController;
    Detour detour;                                       // leads him round small obstacles while the stick is held
    bool _canSearchForTarget = true;
    bool _goesOnWorking = false;                         // the work button has had a target since it went down
};

}
