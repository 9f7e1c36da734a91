#pragma once
#include "game/config/balance/Perk.h"
#include "game/core/settings/ItemRarity.h"
#include "game/player/numbers/ActorProperty.h"

// Perks: lasting bonuses in ranks, bought with the points that nights bring.
namespace player {

// One rank of a perk. Each rank is a change of one property.
class Perquisite
{
public:
    explicit Perquisite(const config::PerquisiteModel& model);

    int GetId() const { return _model.id; }
    ActorPropertyType GetPropertyType() const { return _model.actorPropertyType; }
    core::ItemRarity GetRarity() const { return core::ItemRarity(int(_model.rarity) - 1); }
    // What the player must have reached.
    int GetLevel() const { return _model.level; }
    // The number of the rank, from 1 on, and of the perk's last one.
    int GetTier() const { return _model.tier; }
    int GetMaxRankTier() const { return _maxRankTier; }
    // The perk's first rank, and the next one; 0 after the last.
    int GetBaseId() const { return _model.baseId; }
    int GetNetxRankId() const { return _model.nextRankId; }
    int GetWeigth() const { return _model.weigth; }
    const config::PerquisiteModel& GetModel() const { return _model; }
    std::string ToString() const;

    std::shared_ptr<ActorPropertyModifier> CreatePropertyModifier() const;
    // Empty after the last rank.
    std::shared_ptr<Perquisite> CreateNextRankPerquisite() const;
    static const config::PerquisiteModel* GetNextRankPerquisiteModel(const config::PerquisiteModel& model);

private:
    const config::PerquisiteModel& _model;
    int _maxRankTier;
};

}
