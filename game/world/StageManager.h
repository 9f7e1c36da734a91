#pragma once
#include "game/Game.h"

namespace world {

// Rules a place of the game. While it is there and switched on, GameEngine knows it.
class StageManager : public Component
{
public:
    // Everything that belongs to the place has come.
    Event<> OnLaunchCompleteEvent;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;
};

// A place that the player walks through.
class GeneralStageManager : public StageManager
{
public:
    // Whether its creatures and things outlast a restart.
    bool IsSaveableStage() const { return _isSaveableStage; }

private:
    bool _isSaveableStage = false;
};

}
