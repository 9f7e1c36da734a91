#pragma once
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace building {

class BrickBase;

// The table in which a piece is saved.
enum class ConstructionFamilyType { Floor, Wall, Furniture };

struct IConstructionWatchdogClient
{
    virtual ~IConstructionWatchdogClient() = default;
    virtual ConstructionFamilyType FamilyType() const = 0;
};

// Base of the clients that save what was built at home.
class ConstructionWatchdogClientBase : public interaction::WatchdogClientComponent, public IConstructionWatchdogClient
{
public:
    ConstructionFamilyType FamilyType() const override { return _type; }

protected:
    // The saved identity, or a new one.
    static Guid IdentityIn(const Value::List* data);
    // The entry with that id in a list of the game's data.
    template<class List> const auto& ConfigIn(const List& list, int id) const
    {
        for (const auto& config : list)
            if (config.id == id)
                return config;
        FailUnknown(id);
    }
    // Tells the model what was built, and the brick which building it is.
    template<class T> void AddBuilding(const interaction::ModelContainer& model, const T& config, const Guid& uuid)
    {
        model->AddElement(std::make_shared<interaction::ConstructionInteractionModelElement<T>>(config, uuid, _brick));
        SetAsset(config.id);
    }

    Ref<BrickBase> _brick;
    ConstructionFamilyType _type = ConstructionFamilyType::Floor;

private:
    void SetAsset(int id);
    [[noreturn]] void FailUnknown(int id) const;
};

// Saves a bench: its identity, to which its orders belong, and the number of orders that it takes.
class BenchWatchdogClient : public ConstructionWatchdogClientBase
{
public:
    static constexpr int QUEUE_MAX_SIZE = 5;
    Value::List GetParams() override;

protected:
    // Without data the bench gets no queue for orders; empty data make a new bench.
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    int QueueSize(const Value::List& data) const;

    int _benchConfigId = 0;                              // the machine of the game's data
    int _queueSize = 1;
};

}
