#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/outside/StandIns.h"
#include "engine/physics/Physics.h"
#include "engine/storage/Preferences.h"
#include "engine/window/Fingers.h"
#include "game/actors/hud/PlayerDamageUI.h"
#include "game/config/files/FileLoader.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/times/TimeManager.h"
#include "game/core/tools/CoroutineManager.h"
#include "game/debug/DebugPopupSpawner.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/toasts/NotificationManager.h"

// Tests share one process. What one leaves in the world, in services and in settings is gone before the next begins, so that they hold in any
// order: main.cpp sees to it. What exists once, or is set for all, is made fresh here and not by single tests.
namespace fresh {

template<class... Each> void Forget() { (Each::SetInstance(nullptr), ...); }

// Ends all services: the next test gets new ones. Calls that were delayed run now, when there is nothing left that they could change.
inline void ForgetServices()
{
    core::Dependency::CreateDependencies({}, [] {});
    RunFrame(3);
    Forget<run::GameEngine, player::ItemsDatabase, core::TimeManager, core::ConnectionManager, core::DefaultCoroutineExecutionProvider, config::LoadQueue,
           ui::NotificationManager, actors::PlayerDamageUI, debug::DebugPopupSpawner>();
    core::DebugSettings::Current() = {};
}
// Forgets what was read from the data folder, so that it is read again.
inline void ForgetSaves()
{
    Forget<save::PlayerDataDb, save::DataBaseManager, config::RemoteConfig, core::PoolsManager>();
    StoredPreferences().DeleteAll();
}

inline void EmptyWorld()
{
    AllFingersLost();
    for (const Ref<Component>& each : FindAll<Component>())
        if (each)
        {
            SceneObject* root = &each.Object();
            while (root->Parent()) root = root->Parent();
            DestroyNow(*root);
        }
    RunFrame(0.02f);
}

// Resets the screen, the touches, the clock, the stand-ins for outside services, and the engine's rules for layers.
inline void UsualDevice()
{
    static const int threshold = DragThreshold();
    SetDragThreshold(threshold);
    SetTouchesOn(true);
    SetMultiTouch(true);
    ReleaseInput();
    ThisDevice() = {};
    Canvas::SetScreen(ThisDevice().width, ThisDevice().height);
    SetTimeScale(1);
    SetDeviceTime({});
    std::destroy_at(&StandIns());
    std::construct_at(&StandIns());
    for (int layer = 0; layer < 32; layer++)
        for (int other = 0; other < 32; other++) SetLayersMeet(layer, other, true);
    SetLayersThatHold(AllLayers);
}

}
