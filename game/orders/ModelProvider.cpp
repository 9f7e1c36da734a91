/*
 * Builds one Model for each order entry of the config and then answers look-ups by searching that
 * list from the front. A Model keeps a reference to its entry, not a copy, so the entries have to
 * outlive the provider. The models are held by pointer, so references handed out earlier stay good
 * when GetAny appends another one.
 */
#include "game/orders/ModelProvider.h"
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/core/tools/RangeList.h"
#include "game/orders/Collectable.h"
#include "game/player/items/ItemsDatabase.h"

namespace orders {

Model::Model(const config::CollectableModel& data, const ActionProvider& actions) : _data(data), receipt(The<player::ItemsDatabase>().IngredientsOf(data.receipt))
{
    // Cuts a longer list down to the number of cells a container can have; taking the smaller size
    // means a short list is never padded.
    receipt.resize(std::min(receipt.size(), size_t(Collectable::MAX_CONTAINER_SIZE)));
    for (const config::CollectableReward& reward : data.Rewards)
        if (auto action = actions.GetAction(reward.collType))
        {
            // A reward whose type yields no action is skipped, so _actions can be shorter than
            // Rewards and their indexes needn't match.
            action->Initialize(reward.Reward);
            _actions.push_back(std::move(action));
        }
}

ModelProvider::ModelProvider(const config::ElementList<config::CollectableModel>& sources, const ActionProvider& actions)
{
    for (const config::CollectableModel& source : sources)
        _models.push_back(std::make_unique<Model>(source, actions));
}
const ICollectableModel* ModelProvider::GetModel(int id) const
{
    auto found = std::ranges::find(_models, id, [](const auto& model) { return model->GetId(); });
    return found == _models.end() ? nullptr : found->get();
}
const ICollectableModel& ModelProvider::GetAny(int id)
{
    if (const ICollectableModel* known = GetModel(id))
        return *known;
    LogWarning(Format("the game's data has no order {0}", id));
    // The new model refers to this entry, so it lives in a member and not in a local variable.
    config::CollectableModel& empty = missing.Add();
    // With the id filled in, the next call for it ends at GetModel and adds no second model. Being
    // its own base, it joins no other family unless one has that number.
    empty.id = empty.baseCollectable = id;
    return *_models.emplace_back(std::make_unique<Model>(empty, ActionProvider()));
}
const ICollectableModel* ModelProvider::GetByLevel(const ICollectableModel& current, int level) const
{
    auto found = std::ranges::find_if(_models, [&](const auto& model) { return model->GetBase() == current.GetBase() && model->GetLevel() == level; });
    return found == _models.end() ? nullptr : found->get();
}
const ICollectableModel* ModelProvider::GetNextByMass(const ICollectableModel& current, int currentBase) const
{
    core::RangeList<const ICollectableModel*> others;
    // Only currentBase selects the family; `current` merely keeps itself from being drawn again.
    for (const auto& model : _models)
        if (model->GetBase() == currentBase && model.get() != &current)
            others.Add(model->Mass(), model.get());
    return others.IsEmpty() ? nullptr : others.Evalute(false);
}

}
