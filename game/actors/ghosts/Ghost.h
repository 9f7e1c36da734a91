#pragma once
#include "game/actors/ghosts/GhostEquipment.h"

namespace core { enum class PlayerGender; }

// Other people on the way. PvpManager makes them up from the game's remote settings, PvpManagerStageComponent lets them into a place, and
// EnemyFakePvpController is what they do there.
namespace actors {

// Somebody whom the player may meet: what his kind is like, and what was drawn for him.
class Ghost : public Mortal, public std::enable_shared_from_this<Ghost>
{
public:
    static constexpr int ILvlMultiplier = 5;             // places for weapon and armour

    Ghost(const config::GhostModel& model, const LootTier* loot);
    // Makes him somebody of his own. pLvl: the level of what the player has.
    void Prepare(int pLvl, const std::string& name, bool isMale, const LootProvider& lootProvider);
    core::PlayerGender GetGender() const;

    // ---- his kind
    int Id;
    config::GhostLogic Logic;
    float InteractionTime, ExpFactor;                    // seconds at a chest; what one learns from beating him
    config::ClampRangeValue ILvlRange;
    config::Attention Attention;
    config::Scary Scary;
    config::Heal Heal;
    config::Cowardice Cowardice;
    // ---- himself
    std::string Name;
    bool Gender = false;                                 // true: a man
    int ILvl = 0, ILvlFact = 0, ILvlPlayer = 0;          // the level of what he should have, of what he has, and of the player's
    Equipment Equip;
};

}
