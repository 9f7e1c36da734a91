/*
 * Hands the scene's services to Dependency before starting them, from an object that outlives its
 * scene.
 */
#include "game/core/Installer.h"
#include "engine/object/Scenes.h"
#include "game/core/Dependency.h"

namespace core {

COMPONENT(Installer, monoDependency)

void Installer::Started()
{
    KeepOverLoads(Object());
    Dependency::CreateDependencies(monoDependency);
    Dependency::Initialize();
}

}
