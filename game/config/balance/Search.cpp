/*
 * Builds the lookups used to link elements and to find their templates. ElementIndex holds the
 * same pointers twice, in list order and sorted by id, and owns none of them, so the lists must
 * keep their elements while it is in use. TemplateSet maps short names to full paths.
 */
#include "game/config/balance/Search.h"
#include "engine/object/ContentDocuments.h"

namespace config {

ElementIndex::ElementIndex(std::vector<const BaseElementModel*> elements) : inOrder(std::move(elements)), byId(inOrder)
{
    // Stable, so among equal ids the one from the earlier list stays first and is the one Find
    // returns.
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
    // Gives the first element whose id isn't below the wanted one. With ids 3, 5, 9, asking for 4
    // gives 5, so the caller has to compare the id itself.
    return std::lower_bound(byId.begin(), byId.end(), id, [](const BaseElementModel* element, int wanted) { return element->id < wanted; });
}

TemplateSet::TemplateSet(const std::vector<std::string>& families)
{
    for (const std::string& family : families)
    {
        const size_t colon = family.find(':');
        // Drops the colon and the final star: "/house:own-*" has 12 characters with the colon at
        // 6, so 12 - 6 - 2 = 4 leaves "own-".
        const std::string file = family.substr(0, colon), begin = family.substr(colon + 1, family.size() - colon - 2);
        const JsonNode& document = ContentDocuments::Get(file);
        if (!document.contains("parts"))
            continue;
        // The part "own-wall" is stored as "wall" with the path "/house:own-wall". emplace keeps
        // an existing name, so earlier families win.
        for (const auto& part : document["parts"].items())
            if (part.key().starts_with(begin))
                byName.emplace(part.key().substr(begin.size()), file + ":" + part.key());
    }
}

}
