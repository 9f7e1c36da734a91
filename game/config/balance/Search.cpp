#include "game/config/balance/Search.h"

namespace config {

ElementIndex::ElementIndex(std::vector<const BaseElementModel*> elements) : inOrder(std::move(elements)), byId(inOrder)
{
    std::stable_sort(byId.begin(), byId.end(), [](const BaseElementModel* a, const BaseElementModel* b) { return a->id < b->id; });
}
ElementIndex::ElementIndex(std::initializer_list<const AnyElementList*> lists) : ElementIndex([&] {
    std::vector<const BaseElementModel*> elements;
    for (const AnyElementList* list : lists)
        for (size_t i = 0; i < list->size(); i++)
            elements.push_back(&list->At(i));
    return elements;
}()) {}
std::vector<const BaseElementModel*>::const_iterator ElementIndex::FirstOf(int id) const
{
    return std::lower_bound(byId.begin(), byId.end(), id, [](const BaseElementModel* element, int wanted) { return element->id < wanted; });
}

}
