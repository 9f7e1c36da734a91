#pragma once
#include "engine/base/Guid.h"
#include "engine/base/Record.h"
#include "game/save/ContainerType.h"
#include <vector>

namespace services {

struct ItemModel
{
    int Item = 0;
    int Count = 0;
    bool operator==(const ItemModel&) const = default;
};
// What lies in one container, in its order.
struct ContainerModel
{
    Guid UUID;
    std::vector<ItemModel> Slots;
    save::ContainerType Type{}; // only of one that was just read
    bool operator==(const ContainerModel& other) const { return UUID == other.UUID && Slots == other.Slots; }
};
RECORD(ContainerModel, UUID, Slots)

// A service that knows everything the player keeps for good; analytics asks it what is there.
struct IPermanentContainers
{
    virtual ~IPermanentContainers() = default;
    // Always in the same order, without empty cells.
    virtual std::vector<ContainerModel> GetContainers() const = 0;
};

}
