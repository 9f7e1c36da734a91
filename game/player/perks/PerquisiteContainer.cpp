/*
 * Keeps the player's perks in three lists, and keeps the save, the properties and the points in
 * step with them. The constructor restores active and offered perks and derives the inactive ones.
 * CreatePerquisitePointsAttribute has to follow before a perk is activated or reset, because both
 * change the points. OfferPerquisites draws from next ranks and inactive perks; ActivatePerquisite
 * then replaces a former rank or takes the perk out of the inactive ones, and Reset undoes it all.
 */
#include "game/player/perks/PerquisiteContainer.h"
#include "engine/base/Random.h"
#include "game/config/balance/DataBase.h"
#include "game/core/Dependency.h"
#include "game/core/tools/RangeList.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/PP.h"
#include "game/save/tables/PerquisitesDb.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace player {

using save::PerquisitesDb;
namespace Tell = services::AnalyticsHelper::Perquisites;

using PerquisitePtr = std::shared_ptr<Perquisite>;
static const config::ElementList<config::PerquisiteModel>& Ranks() { return The<ItemsDatabase>().Source().Perquisites; }
static int PlayerLevel() { return The<PlayerManager>().LevelAttribute().CurrentValue(); }

PerquisiteContainer::PerquisiteContainer(ActorPropertyContainer& propertyContainer) : _propertyContainer(propertyContainer)
{
    LoadPerquisites();
    // Has to come after loading, since it leaves out the perks that are active.
    FindInactive();
}
// A perk that the game's data lacks now is left out, but stays in the save.
void PerquisiteContainer::LoadPerquisites()
{
    PerquisitesDb::GetRecords([this](int id, bool isOffer) {
        for (const config::PerquisiteModel& model : Ranks())
            if (model.id == id)
            {
                PerquisitePtr perquisite = std::make_shared<Perquisite>(model);
                (isOffer ? _offeredPerquisites : _activePerquisites).push_back(perquisite);
                // An offered perk is only shown, and mustn't change a property before it is
                // chosen.
                if (!isOffer)
                    Enable(*perquisite);
                // Leaves the lambda for this record only, so the warning below is for ids that no
                // rank has.
                return;
            }
        LogWarning(Format("the perk {0} is left out: nobody knows it", id));
    });
}
void PerquisiteContainer::FindInactive()
{
    _inactivePerquisites.clear();
    // The base id stands for the whole perk: an active third rank with base id 10 keeps the first
    // rank 10 out of this list.
    for (const config::PerquisiteModel& model : Ranks())
        if (model.tier == 1 && std::ranges::none_of(_activePerquisites, [&](const PerquisitePtr& active) { return active->GetBaseId() == model.id; }))
            _inactivePerquisites.push_back(std::make_shared<Perquisite>(model));
}
void PerquisiteContainer::Enable(const Perquisite& perquisite)
{
    // The container must have the property already, or this throws std::out_of_range.
    _propertyContainer[perquisite.GetPropertyType()].AddModifier(perquisite.CreatePropertyModifier());
}
// Needs the very object that was given to Enable, because modifiers are found by its address.
void PerquisiteContainer::Disable(const Perquisite& perquisite) { _propertyContainer[perquisite.GetPropertyType()].RemoveModifiers(&perquisite); }

// ---------------------------------------------------------------- points
std::shared_ptr<LimitedIntValueAttribute> PerquisiteContainer::CreatePerquisitePointsAttribute()
{
    auto keeper = std::make_unique<PlayerDataDBIntAttributeKeeper>(save::PP::PLAYER_PERK_POINTS, 0);
    int earned = keeper->LoadCurrentValue();
    // Each rank cost one point, so the tier is what was spent on a perk. With 2 points left and
    // perks at tiers 3 and 1 the maximum is 2 + 3 + 1 = 6. The perks must therefore be loaded by
    // now.
    for (const PerquisitePtr& active : _activePerquisites)
        earned += active->GetTier();
    perquisitePointsAttribute = std::make_shared<LimitedIntValueAttribute>(std::move(keeper), earned);
    perquisitePointsAttribute->OnValueChangedEvent.Add(this, &PerquisiteContainer::OnPointsChanged);
    return perquisitePointsAttribute;
}
void PerquisiteContainer::OnPointsChanged(int previous, int current, int, float)
{
    if (current > previous)
        Tell::skill_point_get();
}

// ---------------------------------------------------------------- offers
void PerquisiteContainer::ClearOffer()
{
    // Save and list are cleared together, or the old offer would be back after the next load.
    PerquisitesDb::DeleteRecordsOffered(true);
    _offeredPerquisites.clear();
}
// A last tier above the present one means that a next rank exists, so CreateNextRankPerquisite
// doesn't return an empty pointer for these perks.
static bool HasNext(const Perquisite& active, int level) { return active.GetTier() < active.GetMaxRankTier() && active.GetLevel() <= level; }
bool PerquisiteContainer::HasOthers() const
{
    const int level = PlayerLevel();
    const auto next = std::ranges::count_if(_activePerquisites, [=](const PerquisitePtr& active) { return HasNext(*active, level); });
    const auto first = std::ranges::count_if(_inactivePerquisites, [=](const PerquisitePtr& inactive) { return inactive->GetLevel() <= level; });
    // With 2 next ranks and 3 first ranks in reach there are 5 candidates: an offer of 3 leaves
    // others, an offer of 5 doesn't.
    return size_t(next + first) > _offeredPerquisites.size();
}
const PerquisiteContainer::Perquisites& PerquisiteContainer::OfferPerquisites(int count, int activeCount)
{
    ClearOffer();
    int level = PlayerLevel();
    core::RangeList<PerquisitePtr> bag;
    auto draw = [&](int times) {
        // Stops early when the bag is empty, so an offer can be smaller than asked for.
        for (; times > 0 && !bag.IsEmpty(); times--)
        {
            _offeredPerquisites.push_back(bag.Evalute(SharedRandom().Value(), true));
            PerquisitesDb::AddRecord(_offeredPerquisites.back()->GetId(), true);
        }
    };
    for (const PerquisitePtr& active : _activePerquisites)
        if (HasNext(*active, level))
            bag.Add(active->GetWeigth(), active->CreateNextRankPerquisite());
    // Drawn before the inactive perks are added, so that these places go to next ranks. What is
    // left in the bag takes part in the second draw as well.
    draw(activeCount);
    for (const PerquisitePtr& inactive : _inactivePerquisites)
        if (inactive->GetLevel() <= level)
            bag.Add(inactive->GetWeigth(), inactive);
    // Fills up whatever the first draw left open: for count 3 and activeCount 2 with a single next
    // rank in reach, 1 is drawn above and 2 here.
    draw(count - int(_offeredPerquisites.size()));

    std::vector<int> ids;
    for (const PerquisitePtr& offered : _offeredPerquisites)
        ids.push_back(offered->GetId());
    Tell::skill_generate(level, ids);
    return _offeredPerquisites;
}

// Perks are compared by their ids, since offers and next ranks are objects of their own.
void PerquisiteContainer::ActivatePerquisite(const PerquisitePtr& perquisite)
{
    PerquisitePtr chosen = perquisite;                   // keeps the perk, which may belong to the offer
    ClearOffer();
    // Finds the rank that leads to the chosen one. If there is none, the choice is a first rank
    // and comes from the inactive perks.
    auto former = std::ranges::find(_activePerquisites, chosen->GetId(), [](const PerquisitePtr& active) { return active->GetNetxRankId(); });
    if (former != _activePerquisites.end())
    {
        // Comes before the erasure, which may destroy the perk and makes the iterator invalid.
        // Without it the former rank's modifier would go on counting beside the new one.
        Disable(**former);
        PerquisitesDb::DeleteRecord((*former)->GetId());
        _activePerquisites.erase(former);
    }
    else
        std::erase_if(_inactivePerquisites, [&](const PerquisitePtr& inactive) { return inactive->GetId() == chosen->GetId(); });
    _activePerquisites.push_back(chosen);
    PerquisitesDb::AddRecord(chosen->GetId(), false);
    perquisitePointsAttribute->ChangeCurrentValue(-1);
    // Enables the same object that was put in the list, so that Disable can find its modifier
    // later.
    Enable(*chosen);
    Tell::skill_activate(PlayerLevel(), chosen->GetId());
}

void PerquisiteContainer::Reset()
{
    while (!_activePerquisites.empty())
    {
        // This copy keeps the perk alive past the erasure, as its tier is still needed below.
        PerquisitePtr active = _activePerquisites.front();
        Disable(*active);
        PerquisitesDb::DeleteRecord(active->GetId());
        _activePerquisites.erase(_activePerquisites.begin());
        // Returns one point for each rank bought: a perk at tier 3 gives back 3.
        perquisitePointsAttribute->ChangeCurrentValue(active->GetTier());
    }
    // The offer may hold next ranks of perks that the player no longer has.
    ClearOffer();
    // Nothing is active now, so every perk's first rank can be had again.
    FindInactive();
}

}
