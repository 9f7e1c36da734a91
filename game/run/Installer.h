#pragma once
#include "game/core/IInitializable.h"

namespace run {

// Starts the game: it stands in the first scene, has the list of the services there, and starts all services.
class Installer : public Component
{
private:
    std::vector<Ref<core::IInitializable>> monoDependency;
    void Started() override;
    bool OpenSave();
    void OnProgress(float value);
    Routine Hurry();
    RoutineHandle hurry;
};

}
