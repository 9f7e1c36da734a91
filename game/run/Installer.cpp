#include "game/run/Installer.h"
#include "engine/frame/Hurry.h"
#include "engine/object/Content.h"
#include "engine/object/Scenes.h"
#include "engine/window/ReadAhead.h"
#include "game/core/Dependency.h"
#include "game/core/StageIDs.h"
#include "game/run/Services.h"
#include "game/save/DataBaseManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"

namespace run {

using namespace core;

COMPONENT(Installer, monoDependency)

void Installer::Started()
{
    KeepOverLoads(Object());
    const std::string next = "/" + SceneNames().at(size_t(StageIDs::Start));
    Prefetch(next);
    ReadModelsAhead(next);
    Dependency::CreateDependencies(monoDependency, BindServices);
    if (!OpenSave())
        return;
    Dependency::OnProgressChange.Add(this, &Installer::OnProgress);
    Dependency::Initialize();
}
void Installer::OnProgress(float value)
{
    hurry.Stop();
    framesHurry = false;
    if (value < 1)
        hurry = Start(Hurry());
}
// While services wait for answers, frames follow each other without a pause. After two seconds without an answer there is no point in that.
Routine Installer::Hurry()
{
    constexpr float patience = 2;                        // seconds
    framesHurry = true;
    co_await Seconds(patience);
    framesHurry = false;
}

// Nearly every service reads the save, so none is started without it. The player is told why the game can't start.
bool Installer::OpenSave()
{
    save::DataBaseManager& save = The<save::DataBaseManager>();
    try
    {
        save.DBConnection();
        return true;
    }
    catch (const std::exception& error) { LogError(Format("the game can't start, since its save can't be opened: {0}", error.what())); }
    save.Rest(); // so that the device's language is used in place of the save's
    The<ui::Localization>().Initialize({});
    The<ui::UIManager>().ShowFailure("window.splash.no_save");
    return false;
}

}
