#pragma once
#include "engine/base/Text.h"
#include "game/config/balance/ElementList.h"
#include <unordered_map>

// Finds elements by their ids, and their pictures and templates. Of several with one id or name, the first counts.
namespace config {

class ElementIndex
{
public:
    // The elements of the lists, one list after another.
    explicit ElementIndex(std::initializer_list<const AnyElementList*> lists);
    explicit ElementIndex(std::vector<const BaseElementModel*> elements);

    // The first T with that id; empty when there is none.
    template<class T = BaseElementModel> const T* Find(int id) const
    {
        for (auto at = FirstOf(id); at != byId.end() && (*at)->id == id; ++at)
            if (const T* found = dynamic_cast<const T*>(*at))
                return found;
        return nullptr;
    }

    // The same, for an element that should exist. When it doesn't, that is logged; `asking` is the element that refers to it.
    template<class T = BaseElementModel> const T* Seek(int id, const BaseElementModel& asking) const
    {
        const T* found = Find<T>(id);
        if (!found)
            LogWarning(Format("the game's data: {0} \"{1}\" names {2}, which is missing", asking.id, asking.name, id));
        return found;
    }

    // All T with one of these ids, in the order of the lists.
    template<class T> std::vector<const T*> FindAll(const std::vector<int>& ids) const
    {
        std::vector<const T*> found;
        for (const BaseElementModel* element : inOrder)
            if (std::find(ids.begin(), ids.end(), element->id) != ids.end())
                if (const T* fits = dynamic_cast<const T*>(element))
                    found.push_back(fits);
        return found;
    }

private:
    std::vector<const BaseElementModel*> inOrder, byId;
    std::vector<const BaseElementModel*>::const_iterator FirstOf(int id) const;
};

// Pictures whose names begin alike. An element's picture ends with its id.
class SpriteAtlas
{
public:
    explicit SpriteAtlas(std::string folder) : folder(std::move(folder)) {}
    // None, when there is no such picture.
    Sprite GetSprite(std::string_view name) const { return SpriteOf(folder + std::string(name)); }
    Sprite GetSprite(int id) const { return GetSprite(std::to_string(id)); }

private:
    std::string folder;
};

// Templates by name. The family "/house:own-*" has all parts of that file whose names begin with "own-"; here they are named without that.
class TemplateSet
{
public:
    explicit TemplateSet(const std::vector<std::string>& families);
    ElementTemplate Find(const std::string& name) const
    {
        auto found = byName.find(name);
        return found == byName.end() ? ElementTemplate() : ElementTemplate(found->second);
    }

private:
    std::unordered_map<std::string, std::string> byName;
};

}
