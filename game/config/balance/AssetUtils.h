#pragma once
#include "game/config/balance/Search.h"

// Functions for whole lists of elements.
namespace config::AssetUtils {

// Adds each element by its id; one with the same id is replaced. `creator` makes what is stored from the element.
template<class List, class Map, class Creator> void AddToDictionary(const List& items, Map& data, Creator creator)
{
    for (const auto& model : items)
        data[model.id] = creator(model);
}
template<class List, class Map> void AddToDictionary(const List& items, Map& data)
{
    AddToDictionary(items, data, [](const auto& model) { return &model; });
}
template<class List> void InitAsset(List& data, const ElementIndex& items)
{
    for (auto& model : data)
        model.Init(items);
}
template<class List> void AssociateIcons(List& data, const SpriteAtlas& sprites)
{
    for (auto& model : data)
        model.FindIcon(sprites);
}
template<class List> void AssociatePrefabs(List& data, const TemplateSet& objects)
{
    for (auto& model : data)
        model.FindPrefab(objects);
}

}
