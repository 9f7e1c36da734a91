/*
 * Turns what an interaction message carries into numbers over the object, particles, marks on the
 * ground and sounds. Each handler looks for the elements it needs with TryGetElement or HasElement
 * and does nothing when they are absent. Loss gives the damage to the labels, particles and blood.
 * The damage labels first offer the message to ShowSpecial, and go on to armour or critical looks
 * only if that returns false. The healing and blood handlers also keep the earliest time at which
 * they may act again.
 */
#include "game/actors/handlers/Feedback.h"
#include "engine/base/Random.h"
#include "engine/picture/PictureCost.h"
#include "game/actors/health/Influences.h"
#include "game/actors/hud/PlayerDamageUI.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PopFrom.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace actors {

using namespace interaction;
using core::SrvLogger;
using ui::NotificationHelper;

COMPONENT(BunkerLabelComponent)
COMPONENT(ShowCharacterLabelComponent)
COMPONENT(ShowEnemyLabelComponent)
COMPONENT(ShowMainPlayerLabelComponent)
COMPONENT(EmmitParticleComponent, _interactionParcticlePoolID)
COMPONENT(CharacterEmmitParticleComponent, _healingEffectName)
COMPONENT(BleedComponent, _splash)
COMPONENT(PostSoundEventComponent, _body)
COMPONENT(CharacterPostSoundEventComponent)
COMPONENT(TrapSoundEventComponent, _soundEventId)

// The damage that was done; 0 when there was none.
static int Loss(const BaseInteractionInfo& info)
{
    DamagePowerInfoElement damage;
    info.TryGetElement(damage);
    // A negative Power, which CharacterPostSoundEventComponent takes for healing, counts as no
    // loss: -20 gives 0, 20 gives 20. Callers may therefore test for 0 alone.
    return std::max(0, damage.Power);
}

// ---- numbers
void BunkerLabelComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    // The amount isn't tested, so a healing of 0 is passed on too, unlike in
    // ShowMainPlayerLabelComponent.
    if (HealingInfoElement healing; info.TryGetElement(healing))
        NotificationHelper::PushHealBunkerNotify(healing.RestoreAmount, &Object());
}

// Damage by fire, bleeding or poison has its own look. False when it was none of these.
static bool ShowSpecial(const BaseInteractionInfo& info, int loss, SceneObject& over, bool player)
{
    InfluenceInfoElement pain;
    // The explosion is asked for first, so a blast looks like fire even if its message also holds
    // a poison influence. Further down, an influence that is neither bleeding nor poison gets the
    // fire look as well.
    if (info.HasElement<ExplosionInfoElement>())
        NotificationHelper::PushDamageNotifyFire(loss, &over, player);
    else if (!info.TryGetElement(pain))
        return false;
    else if (int id = pain.Influence ? pain.Influence->GetId() : 0; id == core::Const::INFLUENCE_BLEEDING)
        NotificationHelper::PushDamageNotifyBlood(loss, &over, player);
    else if (id == core::Const::INFLUENCE_POISON)
        NotificationHelper::PushDamageNotifyPoison(loss, &over, player);
    else
        NotificationHelper::PushDamageNotifyFire(loss, &over, player);
    // Reached only after a number has been pushed, so true tells the caller to show no second one
    // for the same blow.
    return true;
}
static bool ShowArmorHit(const BaseInteractionInfo& info, int loss, SceneObject& over)
{
    ArmorDamageInfoElement armor;
    if (!info.TryGetElement(armor))
        return false;
    // The notification gets the value of the body part less one: a part with value 3 is passed as
    // 2.
    NotificationHelper::PushDamageNotifyEquip(loss, &over, int(armor.BodyPart) - 1);
    return true;
}

void ShowCharacterLabelComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    int loss = Loss(info);
    // The tests run from left to right and the two Show functions push a number as they go, so
    // their order is the order of precedence: influence or explosion, then armour, then critical.
    // A blow that is none of these shows nothing.
    if (loss > 0 && !ShowSpecial(info, loss, Object(), true) && !ShowArmorHit(info, loss, Object()) && info.HasElement<CritInfoElement>())
        NotificationHelper::PushDamageNotifyCrit(loss, &Object(), true);
}
void ShowEnemyLabelComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    int loss = Loss(info);
    // ShowSpecial is called only when there was a loss, as it pushes its number without looking at
    // the amount.
    if (loss == 0 || ShowSpecial(info, loss, Object(), false))
        return;
    // A critical blow from stealth looks like any other critical one. Whatever else gets this far
    // has the simple number.
    if (info.HasElement<CritInfoElement>() || info.HasElement<StealthCritInfoElement>())
        NotificationHelper::PushDamageNotifyCrit(loss, &Object(), false);
    else
        NotificationHelper::PushDamageNotifySimple(loss, &Object(), false);
}
void ShowMainPlayerLabelComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    HealingInfoElement healing;
    // Damage goes before healing: a message with both shows the loss only, since healing is looked
    // at only when the loss is 0.
    if (int loss = Loss(info); loss > 0)
    {
        // The result of ShowArmorHit isn't needed. A blow that is neither special nor on armour
        // shows no number here, critical or not, and is seen by the flash below.
        if (!ShowSpecial(info, loss, Object(), true))
            ShowArmorHit(info, loss, Object());
        if (Ref<PlayerDamageUI> flash = PlayerDamageUI::Instance())
            flash->startAnim(loss, The<player::PlayerManager>().HealthAttribute().NormalizedValue());
    }
    else if (info.TryGetElement(healing) && healing.RestoreAmount != 0)
        NotificationHelper::PushHealNotify(healing.RestoreAmount, &Object());
}

// ---- particles
void EmmitParticleComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    InfluenceInfoElement pain;
    CollisionInfoElement hit;
    // An influence decides alone: its particle is used even if the message has a collision too,
    // and no loss is required.
    if (info.TryGetElement(pain))
    {
        // Without an influence object the name becomes "none", which shows nothing. An empty name
        // or "default" falls back to the particle of this component. Plain comparison is enough
        // because InfluenceBase stores ParticleID in lower case.
        std::string particle = pain.Influence ? pain.Influence->ParticleID : "none";
        if (particle != "none")
            Emmit(particle.empty() || particle == "default" ? _interactionParcticlePoolID : particle, pain.Position, {0, 1, 0});
    }
    else if (Loss(info) > 0)
    {
        // With a known point of impact the particles fly from there along the direction of the
        // hit. Otherwise they rise from the object's own position.
        if (info.TryGetElement(hit))
            Emmit(_interactionParcticlePoolID, hit.Point, hit.Direction);
        else
            Emmit(_interactionParcticlePoolID, Object().Position(), {0, 1, 0});
    }
}
void EmmitParticleComponent::Emmit(const std::string& particleId, Vector3 position, Vector3 direction) const
{
    // Trim serves the test only, so that a name of nothing but blanks is ignored; the pool gets
    // the name unchanged.
    if (!Trim(particleId).empty() && CurrentPictureCost().hasTrifles)
        core::PopFrom<core::EffectsPool>(particleId, position, LookRotation(direction));
}
void CharacterEmmitParticleComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    // Any message with a damage element goes to the base class, even if Power is 0, and its
    // healing isn't shown. The losses that InfluencesContainer::Affect causes come this way.
    if (info.HasElement<DamagePowerInfoElement>())
        return EmmitParticleComponent::OnAfterInteract(info, model);
    if (!info.HasElement<HealingInfoElement>() || Time() < _healEffectTime)
        return;
    if (auto shine = core::PopFrom<core::EffectsPool>(_healingEffectName, Object().Position(), Object().Rotation(), &Object()))
        shine->ReleaseWith(Object());
    // Set also when the pool gave no effect, so the next attempt is half a second away in either
    // case.
    _healEffectTime = Time() + 0.5;
}
void BleedComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    constexpr double pause = 1.5;                        // seconds
    constexpr float farthest = 0.5f;
    // One generator serves all components of this type.
    static Random chance;
    // Losses by influences leave no mark, so blood comes from blows and not from each tick of
    // bleeding.
    if (Loss(info) == 0 || info.HasElement<InfluenceInfoElement>() || Time() < next || !CurrentPictureCost().hasTrifles)
        return;
    // Moved only when a mark is made; blows during the pause don't lengthen it. After a mark at
    // 10.0 the next can come at 11.5.
    next = Time() + pause;
    const Vector3 aside{chance.Range(-farthest, farthest), 0, chance.Range(-farthest, farthest)};
    core::PopFrom<core::DecalsPool>(_splash, Object().Position() + aside);
}

// ---- sounds
void PostSoundEventComponent::Enabled()
{
    // The material is a switch on the object and not a part of the event name, so setting it here
    // is enough for the sounds posted later.
    if (!_body.empty())
        SetSoundSwitch("Body", _body, Object());
}
void PostSoundEventComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    SoundInfoElement sound;
    if (!info.TryGetElement(sound))
        return;
    std::string name;
    // Prefix "Axe" and body "Hit" give "Axe_Hit_". A postfix "Big" makes that "Axe_Hit__Big";
    // without one the last underscore is taken off again, leaving "Axe_Hit". Empty parts add no
    // underscore.
    for (const std::string& part : {sound.SoundEventPrefix, sound.SoundEventBody})
        if (!part.empty())
            name += part + "_";
    if (!sound.SoundEventPostfix.empty())
        name += "_" + sound.SoundEventPostfix;
    else if (!name.empty())
        name.pop_back();
    SrvLogger::PostSoundEvent(name, Object());
}
void CharacterPostSoundEventComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    PostSoundEventComponent::OnAfterInteract(info, model);
    DamagePowerInfoElement damage;
    // The sign of Power chooses the second sound: above 0 is damage, below 0 healing. It comes in
    // addition to the one the base class posts.
    if (info.TryGetElement(damage) && damage.Power != 0)
        SrvLogger::PostSoundEvent(damage.Power > 0 ? core::Const::SUFFIX_DAMAGE : core::Const::SUFFIX_HEAL, Object());
}
void TrapSoundEventComponent::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    TrapInteractionInfoElement trap;
    if (info.TryGetElement(trap) && trap.InteractionType == TrapInteractionType::UNINSTALLED)
        SrvLogger::PostSoundEvent(_soundEventId + core::Const::SUFFIX_REMOVE, Object());
}

}
