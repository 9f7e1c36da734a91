#pragma once
#include "game/config/balance/ElementList.h"
#include "game/orders/CollectableActions.h"

namespace orders {

class Model : public ICollectableModel
{
public:
    Model(const config::CollectableModel& data, const ActionProvider& actions);

    int GetId() const override { return _data.id; }
    int GetTier() const override { return _data.tier; }
    int GetLevel() const override { return _data.level; }
    int GetBase() const override { return _data.baseCollectable; }
    int RepeatCount() const override { return _data.repeatCount; }
    int Mass() const override { return _data.mass; }
    bool IsOverflow() const override { return _data.isOverflow; }
    bool IsTake() const override { return _data.isTake; }
    TimeSpan GetLifeTime() const override { return TimeSpan::FromSeconds(_data.lifeTime); }
    TimeSpan GetProcessTime() const override { return TimeSpan::FromSeconds(_data.creationTime); }
    const std::vector<std::unique_ptr<ICollectableAction>>& GetActions() const override { return _actions; }
    const std::vector<player::Ingredient>& GetReceipt() const override { return receipt; }
    const config::CollectableModel& GetData() const override { return _data; }

private:
    const config::CollectableModel& _data;
    std::vector<std::unique_ptr<ICollectableAction>> _actions;
    std::vector<player::Ingredient> receipt;
};

// A model for each order of the game's data. The functions return an empty pointer when nothing fits.
class ModelProvider
{
public:
    ModelProvider(const config::ElementList<config::CollectableModel>& sources, const ActionProvider& actions);

    const ICollectableModel* GetModel(int id) const;
    // The model of that id, too; for an unknown id one that asks for nothing, so that nobody can fill it.
    const ICollectableModel& GetAny(int id);
    const ICollectableModel* GetNextTier(const ICollectableModel& current) const { return GetByLevel(current, current.GetLevel() + 1); }
    // The order of that level in the same family.
    const ICollectableModel* GetByLevel(const ICollectableModel& current, int level) const;
    // Another order of that family, drawn by weight.
    const ICollectableModel* GetNextByMass(const ICollectableModel& current, int currentBase) const;

private:
    config::ElementList<config::CollectableModel> missing;
    std::vector<std::unique_ptr<ICollectableModel>> _models;
};

}
