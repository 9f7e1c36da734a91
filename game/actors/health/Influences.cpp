/*
 * Keeps the influences on an actor, such as poison or stuns, and applies their effects.
 * AddInfluence turns some effects into modifiers of the actor's properties and files the others by
 * type; RemoveInfluence undoes both. Each frame the container drops what has ended, advances the
 * rest, deals the health losses that are due and tells the action controller whether a stun is
 * active. Losses go through the interaction controller like blows, so they can kill, and death
 * clears the container during the update.
 */
#include "game/actors/health/Influences.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "game/actors/ActorController.h"
#include "game/actors/actions/ActionController.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"

namespace actors {

using core::Const;
using core::SrvLogger;
using interaction::BaseInteractionInfo;
using interaction::DamagePowerInfoElement;
using interaction::InfluenceInfoElement;
using player::ActorPropertyType;

COMPONENT(InfluencesContainer, _actorController, _damagableIntenteractionControlle)

// ---- one influence
InfluenceBase::InfluenceBase(int id) : _id(id)
{
    // An id the database doesn't know leaves an influence with that id and no effects from a
    // model.
    if (const config::InfluenceModel* model = The<player::ItemsDatabase>().GetInfluenceModel(id))
        *this = InfluenceBase(*model);
}
// A negative affectTime means without end and is stored as Far. The counter begins at a full
// interval, so the first effect is due at the first Update: with an interval of 2 it comes at
// once, the next about 2 seconds later.
InfluenceBase::InfluenceBase(const config::InfluenceModel& model)
    : Name(model.localizationKey), AffectTime(model.affectTime < 0 ? Far : model.affectTime), TriggerInterval(model.triggerInterval), IconSprite(model.getSprite()),
      BackgroundColor(model.backgroundColor), ParticleID(ToLower(model.particleEffectTag)), SoundAlias(model.wwiseAlias), DamageArmor(model.damageArmor),
      _id(model.id), _triggerTimeCounter(model.triggerInterval)
{
    for (const config::InfluenceEffectModel& effect : model.effects)
        if (effect.type != InfluenceAffectionType::None)
            Effects.push_back({effect.type, effect.value});
}

void InfluenceBase::Update(float deltaTime)
{
    // The life time of an endless influence stands still.
    if (AffectTime != Far)
        LifeTime += deltaTime;
    // With no interval, ReadyToAffect is never raised here; such an influence works by its lasting
    // effects.
    if (TriggerInterval == 0)
        return;
    constexpr float Rounded = 0.001f;                    // more than is lost by adding up frames; without it the last loss of health comes at some frame rates only
    _triggerTimeCounter += deltaTime;
    if (_triggerTimeCounter < TriggerInterval - Rounded)
        return;
    ReadyToAffect = true;
    // Subtracting keeps the remainder, so late frames don't add up to a delay: 1.03 with an
    // interval of 1 leaves 0.03. One call raises the flag once at most, however long the frame
    // was.
    _triggerTimeCounter -= TriggerInterval;
}
void InfluenceBase::Restart()
{
    // Drops an effect that is due but not yet applied. With the full counter the next Update makes
    // one due again. LifeTime isn't touched.
    ReadyToAffect = false;
    _triggerTimeCounter = TriggerInterval;
}

// ---- beginning and ending
static std::optional<ActorPropertyType> ChangedBy(InfluenceAffectionType type)
{
    switch (type)
    {
    case InfluenceAffectionType::MovementSpeed: return ActorPropertyType::MovementSpeedFactor;
    case InfluenceAffectionType::ActionSpeed: return ActorPropertyType::ActionSpeedFactor;
    case InfluenceAffectionType::DamagePower: return ActorPropertyType::DamagePowerFactor;
    case InfluenceAffectionType::CritChance: return ActorPropertyType::CriticalHitChance;
    case InfluenceAffectionType::CritDamage: return ActorPropertyType::CriticalHitPowerFactor;
    // Types without a property are filed in _effectsToInfluence, where the frame update looks up
    // Health and Action.
    default: return {};
    }
}

void InfluencesContainer::AddInfluence(std::shared_ptr<InfluenceBase> influence, Ref<Component> source)
{
    // A dead actor takes on nothing new. Pointers are compared, so the same object can't be added
    // twice, but another one with the same id can.
    if ((_actorController && _actorController->IsDead()) || std::ranges::find(_influenceList, influence) != _influenceList.end())
        return;
    influence->Source = source;
    _influenceList.push_back(influence);
    // A modifier carries the address of its influence as a key, by which RemoveInfluence finds it
    // again.
    for (const InfluenceEffect& effect : influence->Effects)
        if (auto property = ChangedBy(effect.Type); !property)
            _effectsToInfluence[effect.Type].push_back({effect, influence});
        else if (_actorController)
            _actorController->Properties()[*property].AddModifier(std::make_shared<player::ActorPropertyModifier>(effect.Value, influence.get()));
    influence->OnAdd();
    PostChange(*influence, Const::INFLUENCE_ADDED);
}
void InfluencesContainer::RemoveInfluence(const InfluenceBase& influence)
{
    auto place = std::ranges::find(_influenceList, &influence, &std::shared_ptr<InfluenceBase>::get);
    if (place == _influenceList.end())
        return;
    // The list may hold the last owner of the influence the parameter refers to. This copy keeps
    // it alive until the end of the method, past the erase.
    std::shared_ptr<InfluenceBase> leaving = *place;
    // Erased before OnRemove is called, so a repeated removal from there ends at the check above.
    _influenceList.erase(place);
    PostChange(influence, Const::INFLUENCE_REMOVED);
    leaving->OnRemove();
    for (const InfluenceEffect& effect : influence.Effects)
        if (auto property = ChangedBy(effect.Type); !property)
            std::erase_if(_effectsToInfluence[effect.Type], [&](const ActiveEffect& active) { return active.Influence == leaving; });
        else if (_actorController)
            _actorController->Properties()[*property].RemoveModifiers(&influence);
}
void InfluencesContainer::RemoveInfluences(const Predicate& predicate)
{
    // Goes through the copy that GetInfluences returns, because RemoveInfluence erases from
    // _influenceList itself.
    for (const std::shared_ptr<InfluenceBase>& influence : GetInfluences(predicate))
        RemoveInfluence(*influence);
}
void InfluencesContainer::Clear() { RemoveInfluences([](const InfluenceBase&) { return true; }); }
std::vector<std::shared_ptr<InfluenceBase>> InfluencesContainer::GetInfluences(const Predicate& predicate) const
{
    std::vector<std::shared_ptr<InfluenceBase>> those;
    std::ranges::copy_if(_influenceList, std::back_inserter(those), [&](const auto& influence) { return predicate(*influence); });
    return those;
}

// ---- each frame
void InfluencesContainer::Update()
{
    InfluencesUpdate();
    if (!_actionController)
        return;
    auto stuns = _effectsToInfluence.find(InfluenceAffectionType::Action);
    // Set anew in each frame, so the actor can act again once the last stun is gone. The list
    // stays in the map when it has become empty, hence the second test.
    _actionController->SetIsInactive(stuns != _effectsToInfluence.end() && !stuns->second.empty());
}
void InfluencesContainer::InfluencesUpdate()
{
    // After a removal the next influence moves to place i, so i grows only in the other branch.
    // The end is tested before the update: an influence that ends in this frame can still do its
    // damage below and is removed in the next.
    for (size_t i = 0; i < _influenceList.size();)
        if (std::shared_ptr<InfluenceBase> influence = _influenceList[i]; influence->IsTerminated())
            RemoveInfluence(*influence);
        else
        {
            influence->Update(DeltaTime());
            i++;
        }
    auto pains = _effectsToInfluence.find(InfluenceAffectionType::Health);
    if (pains == _effectsToInfluence.end())
        return;
    // The size is read anew each time and the entry is copied, since Affect may kill the actor and
    // thereby empty this list. The copy also keeps the influence alive for lowering its flag
    // afterwards.
    for (size_t i = 0; i < pains->second.size(); i++)
        if (ActiveEffect pain = pains->second[i]; pain.Influence->ReadyToAffect)
        {
            Affect(pain.Influence, pain.Effect.Value);
            pain.Influence->ReadyToAffect = false;
        }
}
// Does damage like a blow. It may kill the actor, and so end all influences meanwhile.
void InfluencesContainer::Affect(const std::shared_ptr<InfluenceBase>& influence, float power)
{
    BaseInteractionInfo info(influence->Source, influence->Name, _actorController ? _actorController->SelfTargetComponent() : nullptr);
    info.AddElement(DamagePowerInfoElement{RoundToInt(power)});
    // Particles for this loss appear at the position given here, 2 above the object. The element
    // also lets the labels choose their look and keeps BleedComponent from leaving a mark.
    info.AddElement(InfluenceInfoElement{Object().Position() + Vector3{0, 2, 0}, influence});
    influence->AdditionalInteractionInfo(info);
    if (_damagableIntenteractionControlle)
        _damagableIntenteractionControlle->Interact(info);
    // Posted even without an interaction controller; the id at the end is then empty.
    if (!influence->SoundAlias.empty())
        SrvLogger::PostSoundEvent("Influence_" + influence->SoundAlias + "__" + GetSoundEventId(), Object());
}

// Posts the sound when an influence begins or ends, only for the player.
void InfluencesContainer::PostChange(const InfluenceBase& influence, std::string_view name)
{
    Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>();
    // The player is recognised by his object, so influences on others begin and end without a
    // sound. The name passed in is a pattern that takes the alias and the sound id.
    if (!influence.SoundAlias.empty() && player && player->Controller() && &player->Controller().Object() == &Object())
        SrvLogger::PostSoundEvent(Format(name, influence.SoundAlias, GetSoundEventId()), Object());
}
std::string InfluencesContainer::GetSoundEventId() const { return _damagableIntenteractionControlle ? _damagableIntenteractionControlle->GetSoundEventId() : ""; }

// ---- the actor who has them
void InfluencesContainer::InjectDependency(Component& dependency)
{
    if (auto* controller = dynamic_cast<actors::ActionController*>(&dependency))
        _actionController = controller;
}
void InfluencesContainer::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    // Replaces an injected controller only if the actor has one of his own.
    if (_actorController && _actorController->ActionController())
        _actionController = _actorController->ActionController();
    if (_damagableIntenteractionControlle)
        _damagableIntenteractionControlle->OnDeadEvent.Add(this, &InfluencesContainer::Clear);
}
void InfluencesContainer::OnPush()
{
    IPoolable::OnPush();
    // Takes the modifiers off the actor's properties, so that nothing is carried over when the
    // pooled object is used again.
    Clear();
    if (_damagableIntenteractionControlle)
        _damagableIntenteractionControlle->OnDeadEvent.Remove(this, &InfluencesContainer::Clear);
}

}
