/*
 * Binds the game's services, each to a fixed text name. The order of the calls is the order of the
 * start: a service starts when the one before it has called back, or when the start no longer
 * waits for that one, which is after IAwaited::Patience unless it asks the player something. So a
 * service can count on those above it having been started, but not on their being ready.
 */
#include "game/config/files/FileLoader.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/core/GameEngine.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/core/times/TimeManager.h"
#include "game/debug/DebugManager.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/analytics/CloudAppManager.h"
#include "game/services/analytics/InventorySnapshotService.h"
#include "game/services/analytics/ResourceTrackingService.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationManager.h"

namespace core {

// All services in the order of their start, with the names that analytics knows them by.
void Dependency::BindServices()
{
    Bind<debug::DebugManager>("Engine.Debug.DebugManager");
    Bind<ui::Localization>("Extensions.Localization.Localization");
    // The names are plain texts that nothing here compares with the classes: this class lies in
    // core, not in Extensions. Renaming a class leaves the name that analytics knows as it is.
    Bind<PrefsDataService>("Extensions.DataService.PrefsDataService");
    Bind<services::CloudAppManager>("CloudAppManager");
    Bind<ui::NotificationManager>("UI.Notifications.NotificationManager");
    Bind<TimeManager>("Extensions.Times.TimeManager");
    Bind<config::FileLoader>("FileAsyncDownloader.FileLoader");
    Bind<services::AnalyticsManager>("AnalyticsManager");
    Bind<config::RemoteManager>("Rizivade.Extensions.Remote.RemoteManager");
    Bind<save::DataBaseManager>("Rizivade.Managers.DataBase.DataBaseManager");
    Bind<save::PlayerDataDb>("Rizivade.Engine.DataBase.PlayerDataDb");
    Bind<TimerManager>("com.corvath.Utils.TimerManager");
    Bind<services::ResourceTrackingService>("Extensions.Analytics.Services.ResourceTrackingService");
    Bind<PoolsManager>("com.corvath.Pooling.PoolsManager");
    Bind<ui::UIManager>("Rizivade.UI.UIManager");
    Bind<GameEngine>("Rizivade.GameEngine");
    Bind<services::InventorySnapshotService>("Extensions.Analytics.Services.InventorySnapshot.InventorySnapshotService");
}

}
