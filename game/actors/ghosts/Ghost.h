#pragma once
#include "game/actors/ghosts/GhostEquipment.h"

namespace core { enum class PlayerGender; }

// Other raiders, whom the game makes up. PvpManager makes each of them from the remote settings, PvpManagerStageComponent lets them into a place, and
// EnemyFakePvpController is their behaviour there.
namespace actors {

// One raider: the numbers of his kind, and what chance has chosen for him alone.
class Ghost : public Mortal, public std::enable_shared_from_this<Ghost>
{
public:
    static constexpr int ILvlMultiplier = 5;             // how many pieces of weapon and armour count for a level

    Ghost(const config::GhostModel& model, const LootTier* loot);
    // Chooses what is his alone. pLvl: the level of the player's equipment.
    void Prepare(int pLvl, const std::string& name, bool isMale, const LootProvider& lootProvider);
    core::PlayerGender GetGender() const;

    // ---- of his kind
    int Id;
    config::GhostLogic Logic;
    float InteractionTime, ExpFactor;                    // seconds for looking through a chest; the factor on the experience for beating him
    config::ClampRangeValue ILvlRange;
    config::Attention Attention;
    config::Scary Scary;
    config::Heal Heal;
    config::Cowardice Cowardice;
    // ---- his own
    std::string Name;
    bool Gender = false;                                 // true: male
    int ILvl = 0, ILvlFact = 0, ILvlPlayer = 0;          // levels of equipment: the one he should have, the one he has, and the player's
    Equipment Equip;
};

}
