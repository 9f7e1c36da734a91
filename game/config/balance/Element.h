#pragma once
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"
#include <string>

// The game's data: everything that can be found, made, built, met and learnt.
// DataBase reads it from one document and links its elements to each other.
namespace config {

class ElementIndex;
class SpriteAtlas;
class TemplateSet;

// What an element is. Lists are filtered by several at once, so they are flags.
enum class ElementTypes
{
    None = 0, Ammo = 1, Armor = 2, Backpack = 4, Blueprint = 8, Building = 16, Food = 32, Furniture = 64, Machine = 128, Resource = 256,
    Enemy = 512, Tool = 1024, Transmute = 2048, Trap = 4096, Weapon = 8192, BunkerWave = 16384, Influence = 32768, Collectable = 65536,
    Perquisite = 131072
};
enum class ItemQualityTypes { Regular = 1, Rare = 2, Epic = 3, Legendary = 4 };

// What lists and windows ask of an element.
struct IElement
{
    virtual ~IElement() = default;
    virtual int getId() const = 0;
    virtual std::string getNameKey() const = 0;
    virtual std::string getDescriptionKey() const = 0;
    virtual int getTier() const = 0;
    virtual int getLevel() const = 0;
    virtual int getSortIndex() const = 0;
    virtual Sprite getSprite() const = 0;
};

// How an element is completed after reading: linked to others, then given its picture and its template.
struct IAsset
{
    virtual ~IAsset() = default;
    virtual void FindIcon(const SpriteAtlas& sprites) = 0;
    virtual void FindPrefab(const TemplateSet& prefabs) = 0;
    // Links the element to those whose ids it names. Missing ones are left out.
    virtual void Init(const ElementIndex& elements) = 0;
};

// The template of an element. It is read when somebody asks for it, since most are never needed in one run of the game.
class ElementTemplate
{
public:
    ElementTemplate() = default;
    explicit ElementTemplate(std::string path) : path(std::move(path)) {}
    operator Ref<SceneObject>() const { return path.empty() ? nullptr : Template(path); }
    explicit operator bool() const { return bool(Ref<SceneObject>(*this)); }

private:
    std::string path;
};

// Base of everything that has an id.
class BaseElementModel : public IElement, public IAsset
{
public:
    int id = 0;
    std::string name;                       // its name for designers
    std::string localizationKey;            // its texts are KEY.name and KEY.description
    int level = 0;                          // the player's level from which on it is in the game
    int sortingOrder = 0;
    int tier = 0;                           // of a perk: its rank
    ElementTypes baseType = ElementTypes::None;
    std::string prefabId;                   // the name of its template

    Sprite Icon;
    ElementTemplate Prefab;

    explicit BaseElementModel(ElementTypes type = ElementTypes::None);
    ~BaseElementModel() override;
    BaseElementModel(const BaseElementModel&) = delete;     // others refer to it
    BaseElementModel& operator=(const BaseElementModel&) = delete;

    void FindIcon(const SpriteAtlas& sprites) override;
    void FindPrefab(const TemplateSet& prefabs) override;
    void Init(const ElementIndex& elements) override;

    int getId() const override { return id; }
    std::string getNameKey() const override { return localizationKey + ".name"; }
    std::string getDescriptionKey() const override { return localizationKey + ".description"; }
    int getTier() const override { return tier; }
    int getLevel() const override { return level; }
    int getSortIndex() const override { return sortingOrder; }
    Sprite getSprite() const override { return Icon; }
    const std::string& getElementName() const { return localizationKey; }
    // In the player's language; the key itself while there is none.
    std::string getLocalizedName() const;
    std::string getLocalizedDescription() const;
};

}
