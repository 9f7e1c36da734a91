#pragma once
#include "game/config/balance/Perk.h"
#include "game/core/settings/ItemRarity.h"
#include "game/player/numbers/ActorProperty.h"

// Perks: permanent bonuses in several ranks, bought with the points that won nights give.
namespace player {

// One rank of a perk, which changes one property.
class Perquisite
{
public:
    explicit Perquisite(const config::PerquisiteModel& model);

    int GetId() const { return _model.id; }
    ActorPropertyType GetPropertyType() const { return _model.actorPropertyType; }
    core::ItemRarity GetRarity() const { return core::ItemRarity(int(_model.rarity) - 1); }
    // The player's level that it needs.
    int GetLevel() const { return _model.level; }
    // The number of this rank, from 1 on, and of the perk's last rank.
    int GetTier() const { return _model.tier; }
    int GetMaxRankTier() const { return _maxRankTier; }
    // The ids of the perk's first rank, and of the next one; 0 after the last.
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
