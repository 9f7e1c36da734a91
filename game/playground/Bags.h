#pragma once
#include "game/player/containers/ContainerModel.h"

namespace playground {

// What the player carries beside a box, without a place. Steps of scripts fill them, "give wood 20" and "box stone 7", and open the windows:
// "bags", "bag" and "trolley".
class BagsShow : public Component
{
public:
    void OpenBox();
    void OpenTrolley();
    Ref<player::ContainerModel> box;

private:
    // Starts the services that things need, with the save that is there.
    void Started() override;
    // When all of them have started.
    Routine Open();
};

}
