#pragma once
#include "game/save/tables/LocationsDb.h"
#include "game/services/analytics/IPermanentContainers.h"

namespace player {

// What other rooms ask of the service that has the inventory, which only has to be one. Without an inventory there is nothing.
class PlayerContainers : public services::IPermanentContainers, public save::IPlayerContainers
{
public:
    std::vector<services::ContainerModel> GetContainers() const override;
    void DestroyContainer(const Guid& uuid) override;
    void DestroyContainers(save::ContainerType type) override;
};

}
