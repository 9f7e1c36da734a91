#pragma once
#include "game/config/balance/Element.h"
#include "game/config/balance/Item.h"
#include <vector>

// How things are made: a blueprint says what is made, where, and at which level; its recipe says from what.
namespace config {

enum class BlueprintTypes { None, Craft, Build };

// An element, and how many of it.
struct Receipt
{
    int id = 0, count = 0;
    const BaseElementModel* Item = nullptr;
};

class ReceiptModel : public BaseElementModel
{
public:
    std::vector<Receipt> resources;
    void Init(const ElementIndex& elements) override;
};

class BaseBlueprintModel : public BaseElementModel
{
public:
    int xp = 0;                             // for making it
    bool show = false;                      // in the list of what can be made
    BlueprintTypes blueprintType;
    int receiptId = 0;
    Receipt target;                         // what it makes
    const ReceiptModel* receipt = nullptr;

    // Takes over the texts and the picture of what it makes.
    void Init(const ElementIndex& elements) override;
    void FindIcon(const SpriteAtlas& sprites) override;

protected:
    explicit BaseBlueprintModel(BlueprintTypes type) : BaseElementModel(ElementTypes::Blueprint), blueprintType(type) {}
};

class CraftBlueprintModel : public BaseBlueprintModel
{
public:
    int creationTime = 0;                   // seconds
    CraftPlaceTypes craftPlace = CraftPlaceTypes::None;

    CraftBlueprintModel() : BaseBlueprintModel(BlueprintTypes::Craft) {}
};

class BuildBlueprintModel : public BaseBlueprintModel
{
public:
    BuildBlueprintModel() : BaseBlueprintModel(BlueprintTypes::Build) {}
};

}
