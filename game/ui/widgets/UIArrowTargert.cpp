/*
 * Looks up the active marks by tag or in order of priority. Whoever keeps a list from InOrder can
 * compare Changes() and needs a new search only when it has grown.
 */
#include "game/ui/widgets/UIArrowTargert.h"

namespace ui {

COMPONENT(UIArrowTargert, tag, priority, rect)
COMPONENT(TargetPriorityFiller, _targets)

void UIArrowTargert::SetPriority(int value)
{
    // The same priority again is no change, so lists that were kept stay valid.
    if (std::exchange(priority, value) != value)
        changes++;
}
std::vector<Ref<UIArrowTargert>> UIArrowTargert::InOrder()
{
    searches++;
    std::vector<Ref<UIArrowTargert>> all = FindAll<UIArrowTargert>();
    // Stable, so that marks of equal priority stay in the order that FindAll gave.
    std::ranges::stable_sort(all, std::greater<>(), [](const Ref<UIArrowTargert>& each) { return each->priority; });
    return all;
}
Ref<UIArrowTargert> UIArrowTargert::Find(std::string_view tag)
{
    searches++;
    for (const Ref<UIArrowTargert>& each : FindAll<UIArrowTargert>())
        if (each->tag == tag)
            return each;
    return nullptr;
}

void TargetPriorityFiller::SetPriority(int value)
{
    for (const Ref<UIArrowTargert>& target : _targets)
        target->SetPriority(value);
}

}
