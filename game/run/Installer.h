#pragma once
#include "game/core/IInitializable.h"

namespace run {

// Where everything begins: stands in the first scene, knows its services, and starts them all.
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
