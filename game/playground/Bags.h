#pragma once
#include "game/player/containers/ContainerModel.h"

namespace playground {

// Opens the windows for bags and boxes without a place. Steps of scripts fill the box, such as "box stone 7", and open the windows: "bags" and "trolley".
class BagsShow : public Component
{
public:
    void OpenBox();
    void OpenTrolley();
    Ref<player::ContainerModel> box;

private:
    // Starts the services that items need, with the existing save.
    void Started() override;
    // Opens the box when all services have started.
    Routine Open();
};

}
