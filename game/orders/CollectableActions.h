#pragma once
#include "game/config/balance/Collectable.h"
#include "game/orders/ICollectable.h"

// The rewards of orders. Each reward in the game's data becomes such an action, with its text read into Data.
namespace orders {

struct ICollectableAction
{
    virtual ~ICollectableAction() = default;
    // Gives the reward. `thing`: the object that has asked for the items; none for traders and for the lift.
    virtual void Complete(Ref<core::PoolableObject> thing) = 0;
    // Reads the reward's text.
    virtual void Initialize(const std::string& reward) = 0;
    virtual config::ActionType GetActionType() const = 0;
};

// ---- reading the reward's text
void Read(const std::string& reward, std::string& data);
// 0 for a text that is no number.
void Read(const std::string& reward, int& data);
// The recipe of that id; empty when the game's data has none.
void Read(const std::string& reward, const config::ReceiptModel*& data);

template<class T> class CollectableActionBase : public ICollectableAction
{
public:
    T Data{};
    explicit CollectableActionBase(config::ActionType type) : ActionType(type) {}
    void Initialize(const std::string& reward) override { Read(reward, Data); }
    config::ActionType GetActionType() const override { return ActionType; }

private:
    const config::ActionType ActionType;
};

// ---- rewards that give nothing here: the lift's level and its perk point come with the won night
struct EmptyAction : CollectableActionBase<std::string>
{
    EmptyAction() : CollectableActionBase(config::ActionType::None) {}
    void Complete(Ref<core::PoolableObject>) override {}
};
struct UpgradeAction : CollectableActionBase<std::string>
{
    UpgradeAction() : CollectableActionBase(config::ActionType::Upgrade) {}
    void Complete(Ref<core::PoolableObject>) override {}
};
struct SkillAction : CollectableActionBase<int>
{
    SkillAction() : CollectableActionBase(config::ActionType::SkillPoints) {}
    void Complete(Ref<core::PoolableObject>) override {}
};

// ---- for the player
struct MoneyAction : CollectableActionBase<int>
{
    MoneyAction() : CollectableActionBase(config::ActionType::Money) {}
    void Complete(Ref<core::PoolableObject>) override;
};
struct ExpAction : CollectableActionBase<int>
{
    ExpAction() : CollectableActionBase(config::ActionType::Exp) {}
    void Complete(Ref<core::PoolableObject>) override;
};
// Items, which come by mail; money is given at once. Data is their list; empty when the game's data lacks it.
struct ItemAction : CollectableActionBase<const config::ReceiptModel*>
{
    ItemAction() : CollectableActionBase(config::ActionType::Items) {}
    void Complete(Ref<core::PoolableObject>) override;
    std::vector<player::Ingredient> GetResult() const;
};

// ---- for the world: another object takes the thing's place. Data is its pool id
struct HomeBuildAction : CollectableActionBase<std::string>
{
    HomeBuildAction() : CollectableActionBase(config::ActionType::HomeBuild) {}
    void Complete(Ref<core::PoolableObject> thing) override;
};
struct BuildAction : CollectableActionBase<std::string>
{
    BuildAction() : CollectableActionBase(config::ActionType::Build) {}
    void Complete(Ref<core::PoolableObject> thing) override;
};

struct ActionProvider
{
    // Makes an action of that type; empty when there is none.
    std::unique_ptr<ICollectableAction> GetAction(config::ActionType type) const;
};

}
