#pragma once
#include "game/config/balance/Element.h"
#include <algorithm>
#include <vector>

// Where elements look for each other, for their pictures and for their templates. Of several with one id or name, the first counts.
namespace config {

class ElementIndex
{
public:
    // Of the lists' elements, or of pointers to elements.
    template<class... Lists> explicit ElementIndex(const Lists&... lists)
    {
        (Add(lists), ...);
        std::stable_sort(byId.begin(), byId.end(), [](const BaseElementModel* a, const BaseElementModel* b) { return a->id < b->id; });
    }
    // The first T with that id; empty when there is none.
    template<class T = BaseElementModel> const T* Find(int id) const
    {
        auto at = std::lower_bound(byId.begin(), byId.end(), id, [](const BaseElementModel* element, int wanted) { return element->id < wanted; });
        for (; at != byId.end() && (*at)->id == id; ++at)
            if (const T* found = dynamic_cast<const T*>(*at))
                return found;
        return nullptr;
    }

private:
    template<class List> void Add(const List& list)
    {
        byId.reserve(byId.size() + list.size());
        for (const auto& element : list)
            if constexpr (std::is_pointer_v<typename List::value_type>) byId.push_back(element);
            else byId.push_back(&element);
    }
    std::vector<const BaseElementModel*> byId;
};

// The pictures of one family: that of an element is named by its id.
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

// Templates by name.
class TemplateSet
{
public:
    explicit TemplateSet(const std::vector<Ref<SceneObject>>& templates)
    {
        for (const Ref<SceneObject>& object : templates)
            if (object) byName.emplace(object->Name(), object);
    }
    Ref<SceneObject> Find(const std::string& name) const
    {
        auto found = byName.find(name);
        return found == byName.end() ? nullptr : found->second;
    }

private:
    std::unordered_map<std::string, Ref<SceneObject>> byName;
};

}
