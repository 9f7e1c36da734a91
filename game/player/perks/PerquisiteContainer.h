#pragma once
#include "game/player/numbers/ActorAttributes.h"
#include "game/player/perks/Perquisite.h"

namespace player {

// The player's perks: those taken, those that could be, and the few that are on offer until one of them is chosen.
class PerquisiteContainer : public Mortal
{
public:
    using Perquisites = std::vector<std::shared_ptr<Perquisite>>;

    // With what the save has. Perks taken change these properties from here on.
    explicit PerquisiteContainer(ActorPropertyContainer& propertyContainer);

    // To be called once, before the points are asked for.
    std::shared_ptr<LimitedIntValueAttribute> CreatePerquisitePointsAttribute();
    // Those to spend; the maximum is what was ever earned.
    LimitedIntValueAttribute& PerquisitePointsAttribute() const { return *perquisitePointsAttribute; }

    // One rank of each perk that was taken.
    const Perquisites& GetActivePerquisites() const { return _activePerquisites; }
    // The first ranks of all others.
    const Perquisites& GetInactivePerquisites() const { return _inactivePerquisites; }
    // Empty when nothing is on offer.
    const Perquisites& GetOfferedPerquisites() const { return _offeredPerquisites; }

    // Draws a new offer. `activeCount`: so many next ranks are drawn first; what is left of them takes part in the rest.
    const Perquisites& OfferPerquisites(int count, int activeCount);
    // Whether a new offer could have others in it.
    bool HasOthers() const;
    // For a point. Whoever calls has seen that there is one.
    void ActivatePerquisite(const std::shared_ptr<Perquisite>& perquisite);
    // Gives all points back.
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
