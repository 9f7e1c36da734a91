#pragma once
#include "game/world/GeneralStageManager.h"

namespace interaction { class BuildingManager; }

namespace world {

// The player's home, by day and at night: what lies in its boxes is at hand. So far it is a place like others.
class HomeStageManagerBase : public GeneralStageManager
{
public:
    // What the player has built there; none while it is made by hand.
    const Ref<interaction::BuildingManager>& Buildings() const { return buildings; }
    void SelfRegisterBuildingManager(Ref<interaction::BuildingManager> value) { buildings = value; }

    Routine Launch() override;

private:
    Ref<interaction::BuildingManager> buildings;
};

// By day.
class HomeStageManagerMain : public HomeStageManagerBase {};

}
