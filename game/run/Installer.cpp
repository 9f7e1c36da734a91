#include "game/run/Installer.h"
#include "engine/object/Scenes.h"
#include "game/core/Dependency.h"
#include "game/run/Services.h"
#include "game/save/DataBaseManager.h"
#include "game/ui/languages/Localization.h"
#include "game/windows/start/SplashScreenWindow.h"

namespace run {

using namespace core;

COMPONENT(Installer, monoDependency, splash)

void Installer::Started()
{
    KeepOverLoads(Object());
    Dependency::CreateDependencies(monoDependency, BindServices);
    if (OpenSave())
        Dependency::Initialize();
}

// Nearly every service reads the save, so none starts without it. The player is told why.
bool Installer::OpenSave()
{
    save::DataBaseManager& save = The<save::DataBaseManager>();
    try
    {
        save.DBConnection();
        return true;
    }
    catch (const std::exception& error) { LogError(Format("the game can't start, since its save can't be opened: {0}", error.what())); }
    save.Rest(); // whoever asks for the player's language gets the device's
    The<ui::Localization>().Initialize({});
    splash->ShowFailure("window.splash.no_save");
    return false;
}

}
