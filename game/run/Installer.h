#pragma once
#include "game/core/IInitializable.h"

namespace windows { class SplashScreenWindowView; }

namespace run {

// Where everything begins: stands in the first scene, knows its services, and starts them all.
class Installer : public Component
{
private:
    std::vector<Ref<core::IInitializable>> monoDependency;
    Ref<windows::SplashScreenWindowView> splash;
    void Started() override;
    bool OpenSave();
    void OnProgress(float value);
    Routine Hurry();
    RoutineHandle hurry;
};

}
