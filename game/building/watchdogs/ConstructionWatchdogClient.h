#pragma once
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace building {

class BrickBase;

// Which table remembers it.
enum class ConstructionFamilyType { Floor, Wall, Furniture };

struct IConstructionWatchdogClient
{
    virtual ~IConstructionWatchdogClient() = default;
    virtual ConstructionFamilyType FamilyType() const = 0;
};

// Whatever was built at home.
class ConstructionWatchdogClientBase : public interaction::WatchdogClientComponent, public IConstructionWatchdogClient
{
public:
    ConstructionFamilyType FamilyType() const override { return _type; }

protected:
    // The saved one, or a new one.
    static Guid IdentityIn(const Value::List* data);
    // What the game's data says of it.
    template<class List> const auto& ConfigIn(const List& list, int id) const
    {
        for (const auto& config : list)
            if (config.id == id)
                return config;
        FailUnknown(id);
    }
    // The model tells what was built, and the brick learns which building it is.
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

// A bench. Its identity is saved, which its orders belong to, and how many of them it takes.
class BenchWatchdogClient : public ConstructionWatchdogClientBase
{
public:
    static constexpr int QUEUE_MAX_SIZE = 5;
    Value::List GetParams() override;

protected:
    // Without data it has no orders; empty data make a new one.
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    int QueueSize(const Value::List& data) const;

    int _benchConfigId = 0;                              // the machine of the game's data
    int _queueSize = 1;
};

}
