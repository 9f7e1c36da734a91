#pragma once
#include "game/actors/CharacterActorController.h"
#include "game/actors/Detour.h"

namespace actors {

class AmmoController;
class RigController;

// The player's person in a place: walks where the stick points, as the camera sees it, and does what the buttons say to whatever is selected.
class PlayerController : public CharacterActorController
{
public:
    // None where nobody plays.
    static Ref<PlayerController> Current();
    std::string ToString() const override { return "player"; }

    // Whether he looks for foes and work.
    bool CanSearchForTarget() const { return _canSearchForTarget; }
    void SetCanSearchForTarget(bool value);
    // Whether there is room for one more of that.
    bool CanGeather(const player::ItemAsset& itemAsset, int count) override;
    // He has a gun in his hands, and rounds for it.
    bool CanFire() const;
    // Nothing solid stands between.
    bool CanHit(Ref<ICombatTarget> target) const;
    // He goes there and does it once, as a short touch of the work button would.
    void WorkOn(Ref<IWorkTarget> thing);
    // The window over the world came later than he did.
    void ShowAmmo() const;
    // Puts him down there, looking that way.
    void Warp(Vector3 point, Vector3 forward);

    // ---- what happens to him
    void BreakAction(bool instantly) override;
    // What was worn or held is gone.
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
    // He goes on with what he holds now.
    void PropController_OnRigSwitchedEvent(RigController&, const player::WeaponItemAsset*);
    // Where he looks, level; zero: nowhere.
    Vector3 CalculateLookAt() const;
    void Walk(Vector3 way);
    void Work();
    void OnCantReachTarget(Vector3 lastPathPoint) override;

    std::shared_ptr<AmmoController> _ammoController;
    Detour detour;                                       // where the stick leads him round
    bool _canSearchForTarget = true;
    bool _goesOnWorking = false;                         // the work button has had a target since it went down
};

}
