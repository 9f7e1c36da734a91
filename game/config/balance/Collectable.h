#pragma once
#include "game/config/balance/Blueprint.h"

// Orders: things in the world that ask for goods and give something for them.
namespace config {

// What a finished order gives.
enum class ActionType { None, HomeBuild, Items, Upgrade, SkillPoints, Money, Exp, Build };

struct CollectableReward
{
    ActionType collType = ActionType::None;
    std::string Reward;                     // a number, a recipe's id or a template's name: see collType
};

class CollectableModel : public BaseElementModel
{
public:
    int creationTime = 0, lifeTime = 0;     // seconds
    int baseCollectable = 0;                // the family of orders to which it belongs
    int receiptId = 0;                      // what it asks for
    int repeatCount = 0;
    bool isOverflow = false;                // more than it asks for can be put in
    bool isTake = false;                    // what was put in can be taken out
    int mass = 0;                           // its weight when the next one is drawn
    std::vector<CollectableReward> Rewards;
    const ReceiptModel* receipt = nullptr;

    CollectableModel() : BaseElementModel(ElementTypes::Collectable) {}
    void Init(const ElementIndex& elements) override;
};

}
