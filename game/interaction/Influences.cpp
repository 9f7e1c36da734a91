/*
 * Keeps the influences on one body in the order they came, and finds or removes them by a
 * predicate. Duplicates aren't looked for.
 */
#include "game/interaction/Influences.h"

namespace interaction {

COMPONENT(InfluencesContainer)

void InfluencesContainer::AddInfluence(std::shared_ptr<InfluenceBase> influence, Ref<Component> source)
{
    influence->Source = source;
    _influenceList.push_back(std::move(influence));
}
void InfluencesContainer::RemoveInfluences(const Predicate& predicate)
{
    std::erase_if(_influenceList, [&](const auto& influence) { return predicate(*influence); });
}
std::vector<std::shared_ptr<InfluenceBase>> InfluencesContainer::GetInfluences(const Predicate& predicate) const
{
    // The copies share the influences with the list, so the caller can remove some while going
    // through them.
    std::vector<std::shared_ptr<InfluenceBase>> those;
    std::ranges::copy_if(_influenceList, std::back_inserter(those), [&](const auto& influence) { return predicate(*influence); });
    return those;
}

}
