/*
 * Works out what a blow does to its victim and takes it from the health. The message carries the
 * power from step to step: Damage, ProcessCrit and ProcessArmor read DamagePowerInfoElement and
 * write it back changed, so their order matters. For people, BehindArmor picks the part that is
 * hit and notes it in the message, where DeteriorateEquipment finds it and wears down that piece.
 * For creatures, a stealth bonus can take the place of the ordinary critical hit.
 */
#include "game/actors/handlers/DamageHandlers.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/actors/ActorController.h"
#include "game/actors/traps/TurretController.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/tools/RangeList.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/items/EquipableItems.h"

namespace actors {

using namespace interaction;
using core::Const;
using player::ActorPropertyType;
using player::EquipmentSlot;
namespace PropertyFilterKey = player::PropertyFilterKey;

COMPONENT(MainPlayerDamageHandler)
COMPONENT(FakePvPDamageHandler)
COMPONENT(EnemyDamageHandler, _proccessStealthCrit)

// ---- all actors
void ActorDamageHandeler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    DamagePowerInfoElement damage;
    auto* attacker = dynamic_cast<ActorController*>(info.Source.Get());
    auto* numbers = model->GetElement<IActorPropertiesProviderInteractionModelElement>();
    // Needs an attacker with a model and a victim with properties; otherwise the power stays. The
    // factor is the victim's own against this attacker: 20 at 0.8 gives 16, and 3 at 0.1 gives 0,
    // which is raised to 1.
    if (attacker && attacker->Model() && numbers && info.TryGetElement(damage))
    {
        const player::PropertyFilterSet fromThatOne(PropertyFilterKey::ACTOR_ID, attacker->Model()->ID());
        float factor = numbers->PropertiesProvider().Properties()[ActorPropertyType::IncomingDamageFactor].GetValue(fromThatOne);
        info.AddElement(DamagePowerInfoElement{std::max(1, RoundToInt(factor * float(damage.Power)))});
    }
    ProcessCrit(info, model);
    ProcessArmor(info, model);
    // The power is read again, since the steps above may have changed it. The message then gets
    // what ChangeCurrentValue returns, not what was asked for.
    if (auto* health = model->GetElement<DamageableInteractionModelElement>(); health && info.TryGetElement(damage))
        info.AddElement(DamagePowerInfoElement{health->Health().ChangeCurrentValue(-damage.Power)});
}
void ActorDamageHandeler::ProcessCrit(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    DamagePowerInfoElement damage;
    CritInfoElement crit;
    if (info.TryGetElement(damage) && info.TryGetElement(crit))
        info.AddElement(DamagePowerInfoElement{RoundToInt(crit.DamageFactor * float(damage.Power))});
}
// Armour takes away a share of the blow and a fixed amount on top. Were the two factors 100 and
// 10, a blow of 50 against armour 20 would leave 50 - 10 - 2 = 38, and a blow of 1 would leave -1.
int ActorDamageHandeler::CalculateDamage(int baseDamage, int armor)
{
    return RoundToInt(float(baseDamage) + float(baseDamage * armor) / -Const::DAMAGE_CALCULATION_FACTOR_1 + float(armor) / -Const::DAMAGE_CALCULATION_FACTOR_2);
}

// ---- people
static constexpr EquipmentSlot ArmorSlots[] = {EquipmentSlot::Head, EquipmentSlot::Body, EquipmentSlot::Legs, EquipmentSlot::Feet};
// Works only while both enumerations keep the same order, one step apart. All isn't a single piece
// and must not come here.
static EquipmentSlot BodyPart2EquipmentSlot(InteractionBodyPart part) { return EquipmentSlot(int(part) - 1); }

// A part of the body that can be hit, and the armour that protects it.
struct HitZone
{
    InteractionBodyPart Part;
    float DamageFactor;
    // Computed from Part, which therefore has to be declared before it.
    player::PropertyFilterSet Armor{PropertyFilterKey::EQUIPMENT_SLOT, BodyPart2EquipmentSlot(Part)};
};
static const HitZone& PickZone()
{
    static const HitZone head{InteractionBodyPart::Head, Const::HEAD_DAMAGE_FACTOR}, body{InteractionBodyPart::Body, Const::BODY_DAMAGE_FACTOR},
        legs{InteractionBodyPart::Legs, Const::LEGS_DAMAGE_FACTOR}, feet{InteractionBodyPart::Feet, Const::FEET_DAMAGE_FACTOR};
    // Built on first use. The weights are whole percents: a chance of 0.25 becomes 25, and
    // anything finer is rounded off. The list holds pointers, so the zones must be static too.
    static core::RangeList<const HitZone*> zones = [] {
        core::RangeList<const HitZone*> all;
        all.Add(RoundToInt(Const::HEAD_HIT_CHANSE * 100), &head);
        all.Add(RoundToInt(Const::BODY_HIT_CHANSE * 100), &body);
        all.Add(RoundToInt(Const::LEGS_HIT_CHANSE * 100), &legs);
        all.Add(RoundToInt(Const::FEET_HIT_CHANSE * 100), &feet);
        return all;
    }();
    static Random chance;
    return *zones.Evalute(chance.Value());
}

// With isOfWhole the loss is a share of the full durability, otherwise a multiple of the item's
// Deterioration: factor 0.1 of 200 takes 20, factor 1 with Deterioration 2 takes 2.
static void WearOut(player::IEquipment& equipment, EquipmentSlot slot, float factor, bool isOfWhole)
{
    player::ItemPtr item = equipment[slot];
    if (!item->IsEmpty())
        item->SetDurability(item->Durability() - RoundToInt(factor * float(isOfWhole ? item->ItemAsset().GetDurability() : item->ItemAsset().Deterioration())));
}
static void DeteriorateEquipment(const BaseInteractionInfo& info, player::IEquipment& equipment)
{
    ArmorDamageInfoElement wear;
    if (!info.TryGetElement(wear))
        return;
    // BehindArmor names a single part for an ordinary blow. With All, each of the four pieces
    // loses a share of its full durability instead.
    if (wear.BodyPart != InteractionBodyPart::All)
        return WearOut(equipment, BodyPart2EquipmentSlot(wear.BodyPart), wear.ArmorDamageFactor, false);
    for (EquipmentSlot slot : ArmorSlots)
        WearOut(equipment, slot, wear.ArmorDamageFactor, true);
}

static int BehindArmor(BaseInteractionInfo& info, int power, player::IEquipment& equipment, const player::ActorPropertyContainer& properties)
{
    const player::ActorProperty& armor = properties[ActorPropertyType::ArmorValue];
    if (info.HasElement<ExplosionInfoElement>())
    {
        // The unfiltered value counts in full only for somebody who wears nothing. One piece is
        // enough to cut it to a quarter, so 80 becomes 20.
        bool isDressed = std::ranges::any_of(ArmorSlots, [&](EquipmentSlot slot) { return !equipment[slot]->IsEmpty(); });
        return ActorDamageHandeler::CalculateDamage(power, RoundToInt(armor.GetValue() * (isDressed ? 0.25f : 1)));
    }
    if (info.HasElement<InfluenceInfoElement>())
        return power;                                    // armour doesn't help against influences
    // The zone decides the factor on the power, the armour that counts and the piece that wears
    // down. The factor comes first: 10 at a zone factor of 2 meets the armour as 20.
    const HitZone& zone = PickZone();
    info.AddElement(ArmorDamageInfoElement{1, zone.Part});
    return ActorDamageHandeler::CalculateDamage(RoundToInt(zone.DamageFactor * float(power)), RoundToInt(armor.GetValue(zone.Armor)));
}

void CharacterDamageHandler::ProcessArmor(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    DamagePowerInfoElement damage;
    HealingInfoElement healing;
    // Damage goes first: a message with power above 0 doesn't heal, even if it also has a healing
    // element.
    if (info.TryGetElement(damage) && damage.Power > 0)
    {
        auto* worn = model->GetElement<CharacterEquipmentInteractionModelElement>();
        auto* numbers = model->GetElement<IActorPropertiesProviderInteractionModelElement>();
        if (!worn || !numbers)
            return;
        int power = BehindArmor(info, damage.Power, worn->Equipment(), numbers->PropertiesProvider().Properties());
        info.AddElement(DamagePowerInfoElement{std::max(1, power)});
        DeteriorateEquipment(info, worn->Equipment());
    }
    else if (auto* health = model->GetElement<IDamageableInteractionModelElement>(); health && info.TryGetElement(healing))
        info.AddElement(HealingInfoElement{-health->Health().ChangeCurrentValue(healing.RestoreAmount), healing.Position});
}
void MainPlayerDamageHandler::ProcessArmor(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    CharacterDamageHandler::ProcessArmor(info, model);
    // Comes after the base call, so the 0 isn't raised to 1 again, and worn armour still loses
    // durability.
    if (core::DebugSettings::Current().IsGodModeEnabled && info.HasElement<DamagePowerInfoElement>())
        info.AddElement(DamagePowerInfoElement{0});
}

// ---- creatures
static float StealthFactor(const BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    ItemInfoElement with;
    auto* weapon = info.TryGetElement(with) && with.Item ? dynamic_cast<const player::WeaponItemAsset*>(&with.Item->ItemAsset()) : nullptr;
    auto* victim = model->GetElement<ActorInteractionModelElement<player::EnemyModelBase>>();
    auto* attacker = dynamic_cast<player::IActorPropertiesProvider*>(info.Source.Get());
    if (!weapon || !weapon->HasStealthDamageBonus() || !victim || victim->ActorModel().IsPlayerSeen || !attacker)
        return 1;
    return attacker->Properties()[ActorPropertyType::StealthDamageFactor].GetValue(player::PropertyFilterSet(PropertyFilterKey::ITEM_ID, weapon->GetId()));
}
void EnemyDamageHandler::ProcessCrit(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    if (info.Source && info.Source.Object().Get<TurretController>())
        return;                                          // turrets have no critical hits
    DamagePowerInfoElement damage;
    float factor = _proccessStealthCrit ? StealthFactor(info, model) : 1;
    // StealthFactor returns exactly 1 for no bonus, so the comparison holds. A bonus isn't
    // multiplied with the ordinary critical hit: 10 at a stealth factor of 3 gives 30, whatever
    // CritInfoElement says.
    if (factor == 1 || !info.TryGetElement(damage))
        return ActorDamageHandeler::ProcessCrit(info, model);
    info.AddElement(StealthCritInfoElement{factor});
    info.AddElement(DamagePowerInfoElement{RoundToInt(factor * float(damage.Power))});
}

}
