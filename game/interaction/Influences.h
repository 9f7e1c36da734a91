#pragma once
#include "game/Game.h"
#include <memory>
#include <vector>

namespace interaction {

// Something that works on somebody for a while: hunger, poison, a stunning blow. So far it only tells that it is there.
class InfluenceBase
{
public:
    // As the game's data knows it.
    explicit InfluenceBase(int id) : _id(id) {}
    int GetId() const { return _id; }
    // Who brought it.
    Ref<Component> Source;

private:
    int _id;
};

struct IInfluencesContainer
{
    using Predicate = std::function<bool(const InfluenceBase&)>;

    virtual ~IInfluencesContainer() = default;
    virtual void AddInfluence(std::shared_ptr<InfluenceBase> influence, Ref<Component> source) = 0;
    virtual void RemoveInfluences(const Predicate& predicate) = 0;
    virtual std::vector<std::shared_ptr<InfluenceBase>> GetInfluences(const Predicate& predicate) const = 0;
};

// All that works on one body.
class InfluencesContainer : public Component, public IInfluencesContainer
{
public:
    void AddInfluence(std::shared_ptr<InfluenceBase> influence, Ref<Component> source) override;
    void RemoveInfluences(const Predicate& predicate) override;
    std::vector<std::shared_ptr<InfluenceBase>> GetInfluences(const Predicate& predicate) const override;

private:
    std::vector<std::shared_ptr<InfluenceBase>> _influenceList;
};

}
