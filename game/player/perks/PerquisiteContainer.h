#pragma once
#include "game/player/numbers/ActorAttributes.h"
#include "game/player/perks/Perquisite.h"

namespace player {

// The player's perks: those that he has, those that he can get, and the few that are on offer until he chooses one.
class PerquisiteContainer : public Mortal
{
public:
    using Perquisites = std::vector<std::shared_ptr<Perquisite>>;

    // Reads the perks from the save. Those that the player has change these properties from now on.
    explicit PerquisiteContainer(ActorPropertyContainer& propertyContainer);

    // Must be called once, before PerquisitePointsAttribute.
    std::shared_ptr<LimitedIntValueAttribute> CreatePerquisitePointsAttribute();
    // The points that can be spent. The maximum is all that were ever earned.
    LimitedIntValueAttribute& PerquisitePointsAttribute() const { return *perquisitePointsAttribute; }

    // The present rank of each perk that the player has.
    const Perquisites& GetActivePerquisites() const { return _activePerquisites; }
    // The first rank of each other perk.
    const Perquisites& GetInactivePerquisites() const { return _inactivePerquisites; }
    // Empty when nothing is on offer.
    const Perquisites& GetOfferedPerquisites() const { return _offeredPerquisites; }

    // Draws a new offer of `count` perks. The first `activeCount` are next ranks of perks that the player has; the rest can be any.
    const Perquisites& OfferPerquisites(int count, int activeCount);
    // Whether a new offer could contain other perks.
    bool HasOthers() const;
    // Gives the player the perk for one point. The caller checks that there is one.
    void ActivatePerquisite(const std::shared_ptr<Perquisite>& perquisite);
    // Takes all perks away, and gives their points back.
    void Reset();

private:
    void LoadPerquisites();
    void FindInactive();
    void ClearOffer();
    void Enable(const Perquisite& perquisite);
    void Disable(const Perquisite& perquisite);
    void OnPointsChanged(int previous, int current, int max, float normalized);

    Perquisites _activePerquisites, _inactivePerquisites, _offeredPerquisites;
    ActorPropertyContainer& _propertyContainer;
    std::shared_ptr<LimitedIntValueAttribute> perquisitePointsAttribute;
};

}
