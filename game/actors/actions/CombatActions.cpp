/*
 * Turns blows into messages. A blow is cast at the target's aim point, OnCombatPerform lets the
 * weapon react and wear out, and InteractCombatTarget completes the message before the module
 * delivers it. The cone attack takes this path for each target it finds, a turret calls Perform
 * itself after its interval, and the projectile attack makes no message here but emits a
 * projectile. Aiming begins with CombatAction's coroutine and ends in Reset.
 */
#include "game/actors/actions/CombatActions.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/actors/ActorController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/projectiles/Emitters.h"
#include "game/actors/props/RigController.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/numbers/PropertyUtils.h"

namespace actors {

using namespace interaction;

// ---- all blows
CombatAction::CombatAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, std::string soundEventPrefix)
    : ActorAction(interactionModule, aaInfo), _soundEventPart(std::move(soundEventPrefix)) {}

bool CombatAction::CanStartAction() const { return ActorAction::CanStartAction() && Target && Target->IsSelectable(); }
Routine CombatAction::ActionCoroutine()
{
    if (AnimatorController)
        AnimatorController->SetAiming(true);
    co_await ActorAction::ActionCoroutine();
}
void CombatAction::Reset()
{
    if (AnimatorController)
        AnimatorController->SetAiming(false);
}
// The base goes first: it clears IsPerformed whatever BreakCondition says, and BreakCondition is
// asked only while the target can still be selected.
bool CombatAction::AdmitNextLoop() { return ActorAction::AdmitNextLoop() && !BreakCondition(); }
void CombatAction::PostSound() const { core::SrvLogger::PostSoundEvent(_soundEventPart, Source.Object()); }

void CombatAction::Perform(bool isClipEvent)
{
    // The cast gives null for no target as well as for one that can't be fought; the listeners
    // then hear nothing and IsPerformed stays as it was.
    auto* target = dynamic_cast<ICombatTarget*>(Target.Get());
    if (!target)
        return;
    // Without a message nothing wears out and nothing is delivered, yet the blow still counts as
    // performed below.
    if (auto info = CastTarget(Target, target->AimTransform()->Position()))
    {
        OnCombatPerform(*info);
        InteractCombatTarget(*info);
    }
    ActorAction::Perform(isClipEvent);
}
void CombatAction::InteractCombatTarget(BaseInteractionInfo& info)
{
    info.AddElement(SoundInfoElement{.SoundEventBody = _soundEventPart});
    if (SharedRandom().Value() <= ActionInfo.CritChance)
        info.AddElement(CritInfoElement{ActionInfo.CritFactor});
    _interactionModule->OnInteract(info);
}

// ---- blows with a weapon
WeaponAttackAction::WeaponAttackAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, Ref<RigController> rigController)
    : CombatAction(interactionModule, aaInfo, "Weapon_" + rigController->GetSoundEventName(true)), _rigController(rigController) {}

// A weapon that breaks isn't swung to the end.
Routine WeaponAttackAction::WaitForFinished()
{
    if (!Item || !Item->IsBroken())
        co_return co_await ActorAction::WaitForFinished();
    co_await Seconds(0.25f);
    // ActionCoroutine loops on this flag, so setting it here ends the loop without the animation.
    IsLoopFinished = true;
}
void WeaponAttackAction::Reset()
{
    CombatAction::Reset();
    if (_rigController)
        _rigController->SetTrailVisible(false);
}
bool WeaponAttackAction::AdmitNextLoop()
{
    const bool isWhole = !Item || !Item->IsBroken();
    return CombatAction::AdmitNextLoop() && isWhole && (!AdmitNexpLoopCallback || AdmitNexpLoopCallback());
}
bool WeaponAttackAction::CanFollow() const
{
    Ref<core::InputManager> input = core::Game().InputManager;
    return !input || !input->IsDrugingEnoughToMove();
}

void WeaponAttackAction::EffectBegin()
{
    if (_rigController)
        _rigController->OnEffectBegin();
}
void WeaponAttackAction::EffectEnd()
{
    if (_rigController)
        _rigController->OnEffectEnd();
}
void WeaponAttackAction::OnPrepare() { PostRigSound(core::Const::WEAPON_PREPARE); }
void WeaponAttackAction::PostRigSound(std::string_view suffix) const
{
    if (_rigController)
        core::SrvLogger::PostSoundEvent(_soundEventPart + std::string(suffix), _rigController.Object());
}

// Whether it is a shot must be known before OnAttack spends the round, which may be the last.
void WeaponAttackAction::OnCombatPerform(BaseInteractionInfo& info)
{
    bool isShot = _rigController && _rigController->IsFirearms();
    if (_rigController)
        _rigController->OnAttack(info);
    // A shot posts the bare _soundEventPart, a strike the same with the WEAPON_HIT suffix.
    PostRigSound(isShot ? "" : core::Const::WEAPON_HIT);
    WearOut(info);
}
// Takes the item's deterioration as the loss. If the message comes from an ActorController, its
// properties may change that loss, and the result is rounded to a whole number: a loss brought
// down to 0.4 costs nothing.
void WeaponAttackAction::WearOut(const BaseInteractionInfo& info)
{
    if (!Item || Item->IsEmpty())
        return;
    int loss = Item->ItemAsset().Deterioration();
    if (auto* actor = dynamic_cast<ActorController*>(info.Source.Get()))
    {
        const player::PropertyFilterSet asWeapon{{player::PropertyFilterKey::ITEM_ID, Item->ItemAsset().GetId()}, {player::PropertyFilterKey::USE_AS_TOOL, false}};
        loss = RoundToInt(player::PropertyUtils::RequestLostDurabilityValue(float(loss), actor->Properties(), asWeapon));
    }
    Item->SetDurability(Item->Durability() - loss);
}
void WeaponAttackAction::InteractCombatTarget(BaseInteractionInfo& info)
{
    info.AddElement(ItemInfoElement{Item});
    // Must come before the base call, which sends the message. A source "Wolf" with a rig "Axe"
    // becomes "Wolf_Axe".
    info.SourceName = Format("{0}_{1}", info.SourceName, _rigController ? _rigController->PoolId().ToString() : "");
    CombatAction::InteractCombatTarget(info);
}

// ---- blows at all targets before the actor. The ray to each may meet another one, who then takes that blow
void WeaponAOEAttackAction::Perform(bool)
{
    int divisor = IsDamageDependsFromDistance ? 2 : 1;
    bool isFirst = true;
    for (const Ref<ITarget>& each : AOECastCallback(Source.Object().Forward(), ActionInfo.Distance, ConeAngle))
    {
        auto* target = dynamic_cast<ICombatTarget*>(each.Get());
        auto info = target ? CastTarget(each, target->AimTransform()->Position()) : nullptr;
        if (!info)
            continue;
        // Sound and wear belong to the swing, not to each target: only the first cast that yields
        // a message causes them, even if it met nobody.
        if (std::exchange(isFirst, false))
            OnCombatPerform(*info);
        CollisionInfoElement collision;
        if (!info->Target || !info->TryGetElement(collision) || !dynamic_cast<ActorInteractionController*>(info->Target->InteractionController().Get()))
            continue;
        int power = info->GetElement<DamagePowerInfoElement>().Power;
        // Both cuts may apply, and integer division drops the remainder: with a Distance of 4 and
        // a divisor of 2, a power of 15 on somebody other than Target, met at 3, becomes 7 and
        // then 3. With a divisor of 1 the power stays whole.
        if (collision.HitInfo.distance > ActionInfo.Distance * 0.5f)
            power /= divisor;
        if (info->Target != Target)
            power /= divisor;
        info->AddElement(DamagePowerInfoElement{power});
        InteractCombatTarget(*info);
    }
    // Raised once for the whole swing, however many were struck.
    OnPerformCallback.Raise(*this);
    IsPerformed = true;
}

// ---- turrets
Routine TurretAttackAction::ActionCoroutine()
{
    // The interval alone sets the length of this loop; IsLoopFinished isn't looked at, and aiming
    // isn't switched on.
    co_await Seconds(ActionInfo.Interval);
    Perform(false);
}
// Replaces the weapon's version without calling WearOut, so a turret's shots cost its item no
// durability here.
void TurretAttackAction::OnCombatPerform(BaseInteractionInfo& info)
{
    PostSound();
    if (_rigController)
        _rigController->OnAttack(info);
}

// ---- creatures
void EnemyAttackAction::EffectBegin() { PostSound(); }
void EnemyProjectileAttackAction::Perform(bool)
{
    auto* target = dynamic_cast<ICombatTarget*>(Target.Get());
    if (!Emmiter || !target)
        return;
    // Comes after the test, so nothing is heard when no projectile can start.
    PostSound();
    Emmiter->Emit(target->AimTransform()->Position());
}

}
