#include "game/config/files/FileLoader.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/core/GameEngine.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/core/times/TimeManager.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"

namespace core {

// All services in the order of their start, with the names that analytics knows them by.
void Dependency::BindServices()
{
    Bind<PrefsDataService>("Extensions.DataService.PrefsDataService");
    Bind<TimeManager>("Extensions.Times.TimeManager");
    Bind<config::FileLoader>("FileAsyncDownloader.FileLoader");
    Bind<config::RemoteManager>("Rizivade.Extensions.Remote.RemoteManager");
    Bind<save::DataBaseManager>("Rizivade.Managers.DataBase.DataBaseManager");
    Bind<save::PlayerDataDb>("Rizivade.Engine.DataBase.PlayerDataDb");
    Bind<TimerManager>("com.corvath.Utils.TimerManager");
    Bind<PoolsManager>("com.corvath.Pooling.PoolsManager");
    Bind<GameEngine>("Rizivade.GameEngine");
}

}
