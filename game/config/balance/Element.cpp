/*
 * Gives elements a default completion: a picture found by id, a template found by name, and texts
 * looked up by key on each call. Init links nothing here; types that refer to others override it.
 */
#include "game/config/balance/Search.h"
#include "game/ui/languages/Localization.h"

namespace config {

BaseElementModel::BaseElementModel(ElementTypes type) : baseType(type) {}
BaseElementModel::~BaseElementModel() = default;
void BaseElementModel::Init(const ElementIndex&) {}

static std::string TextOf(const std::string& key) { return ui::Localization::Controller() ? ui::Localization::Get(key) : key; }
std::string BaseElementModel::getLocalizedName() const { return TextOf(getNameKey()); }
std::string BaseElementModel::getLocalizedDescription() const { return TextOf(getDescriptionKey()); }

void BaseElementModel::FindIcon(const SpriteAtlas& sprites)
{
    if (id <= 0)
        return;
    // A picture that isn't found leaves the present Icon in place.
    if (Sprite sprite = sprites.GetSprite(id))
        Icon = sprite;
}
void BaseElementModel::FindPrefab(const TemplateSet& prefabs)
{
    if (!prefabId.empty())
        Prefab = prefabs.Find(prefabId);
}

}
