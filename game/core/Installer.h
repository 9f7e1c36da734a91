#pragma once
#include "game/core/IInitializable.h"

namespace meta { class SplashScreenWindowView; }

namespace core {

// Where everything begins: stands in the first scene, knows its services, and starts them all.
class Installer : public Component
{
private:
    std::vector<Ref<IInitializable>> monoDependency;
    Ref<meta::SplashScreenWindowView> splash;
    void Started() override;
    bool OpenSave();
};

}
