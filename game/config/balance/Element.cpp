#include "game/config/balance/Search.h"

namespace config {

void BaseElementModel::Init(const ElementIndex&) {}
void BaseElementModel::FindIcon(const SpriteAtlas& sprites)
{
    if (id <= 0)
        return;
    if (Sprite sprite = sprites.GetSprite(id))
        Icon = sprite;
}
void BaseElementModel::FindPrefab(const TemplateSet& prefabs)
{
    if (!prefabId.empty())
        Prefab = prefabs.Find(prefabId);
}

}
