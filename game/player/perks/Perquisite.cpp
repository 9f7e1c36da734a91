/*
 * Follows a perk's ranks through the game's data, and makes the modifier by which a rank changes
 * its property. The constructor walks the chain once to learn the last tier. A perk keeps a
 * reference to its model, so the data must outlive it.
 */
#include "game/player/perks/Perquisite.h"
#include "engine/base/Text.h"
#include "game/config/balance/DataBase.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"

namespace player {

static int LastTier(const config::PerquisiteModel& from)
{
    const config::PerquisiteModel* last = &from;
    // Ends for certain, since each step leads to a higher tier.
    while (const config::PerquisiteModel* next = Perquisite::GetNextRankPerquisiteModel(*last))
        last = next;
    return last->tier;
}
Perquisite::Perquisite(const config::PerquisiteModel& model) : _model(model), _maxRankTier(LastTier(model)) {}

const config::PerquisiteModel* Perquisite::GetNextRankPerquisiteModel(const config::PerquisiteModel& model)
{
    if (model.nextRankId != 0)
        for (const config::PerquisiteModel& other : The<ItemsDatabase>().Source().Perquisites)
            if (other.id == model.nextRankId && other.tier > model.tier) // only upward, so that ranks can't lead in a circle
                return &other;
    // Reached after the last rank, but also when the next id isn't in the data or its tier isn't
    // higher; the chain then counts as ended.
    return nullptr;
}
std::shared_ptr<Perquisite> Perquisite::CreateNextRankPerquisite() const
{
    const config::PerquisiteModel* next = GetNextRankPerquisiteModel(_model);
    return next ? std::make_shared<Perquisite>(*next) : nullptr;
}

std::shared_ptr<ActorPropertyModifier> Perquisite::CreatePropertyModifier() const
{
    // The perk's own address is the source, so the modifier can be removed only through this same
    // object, not through another one with the same id.
    return std::make_shared<ActorPropertyModifier>(_model.value, this, FiltersOf(_model.GetFilters()));
}
std::string Perquisite::ToString() const { return Format("Perquisite: [{0}] {1}", GetId(), _model.getLocalizedName()); }

}
