#pragma once

// How hard, how far and how often weapons, traps, creatures and tools strike.
namespace config {

enum class SpecialAttackDebuffTypes { None, Stun, Bleeding, Slow, Damage };
enum class SpecialAttackEffectTypes { None, Rage, Slow, Stun, Explode, DamageOverTime, Poison };
enum class SpecialAttackTriggerTypes { None, Range, Timer, Heals };

struct BaseAttack
{
    float damage = 0, minFactor = 1, maxFactor = 1;     // a hit lies between damage × minFactor and damage × maxFactor
    float baseTime = 1;                                 // seconds from one to the next
    float distance = 3;
    float castTime = 1;                                 // seconds in which a special attack announces itself
    float noise = 5;                                    // metres
    float aoeAngle = 0;                                 // of the cone in which everybody is hit; 0: one target
    bool hasClipEvent = false;
};
struct BaseCriticalAttack : BaseAttack
{
    float criticalFactorBase = 1, criticalFactorStealth = 1;
    float criticalChance = 0;                           // in percent
};
struct BaseDebuff : BaseCriticalAttack
{
    float debuffDuration = 0, debuffInterval = 1, debuffFactor = 1;
    float debuffRange = 0;
    SpecialAttackDebuffTypes debuffType = SpecialAttackDebuffTypes::None;
};
// The attack's effect is set in the creature's own attack component.
struct BaseSpecialAttack : BaseDebuff {};
// Stands ready: nothing in the game uses it yet.
struct ModelSpecialAttack : BaseAttack
{
    SpecialAttackEffectTypes effect = SpecialAttackEffectTypes::None;
};
// When the special attack is due. `value` is an interval in seconds for Timer, and an amount of health for Heals. Range goes by the distance of the basic attack.
struct SpecialTrigger
{
    float value = 0;
    SpecialAttackTriggerTypes triggerType = SpecialAttackTriggerTypes::None;
};
// A stroke of a tool. Its power is the number of pieces that it yields.
struct PowerModel
{
    float basePower = 0, minFactor = 1, maxFactor = 1;
    float baseTime = 0;
    float distance = 3;
    float noise = 0;
};

}
