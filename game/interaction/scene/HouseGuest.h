#pragma once
#include "game/Game.h"

namespace interaction {

class BrickFurniture;

// Lives with the player: at some hours beside a piece that he has built, else, and while he builds, where content puts it.
class HouseGuest : public Component
{
    struct Stay { int from; std::vector<std::string> beside; }; // the hour; any piece of these names, none: its own place

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void Settle();
    std::optional<Vector3> RoomBeside(const BrickFurniture& piece) const;

    std::vector<Stay> _stays;                            // of a day; before the first hour the last one goes on
    Vector3 home;
    Quaternion homeTurn;
    bool isBuilding = false;
};

}
