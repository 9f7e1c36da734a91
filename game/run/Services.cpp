/*
 * Registers the game's services with Dependency, one line for each, and the order of the lines is
 * the order of their start. A service that needs another one while it starts must stand below it.
 * The order of the includes has no part in this.
 */
#include "game/run/Services.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/config/files/FileLoader.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/connection/IDFAManager.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/QualityManager.h"
#include "game/core/times/TimeManager.h"
#include "game/debug/DebugManager.h"
#include "game/orders/CollectableManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/InventorySnapshotService.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/run/SaveManager.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/TimerManager.h"
#include "game/services/ads/AdManager.h"
#include "game/services/ads/Advertise.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/analytics/CloudAppManager.h"
#include "game/services/consent/ConsentManager.h"
#include "game/services/push/PushManager.h"
#include "game/services/rate/RateUsManager.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationManager.h"

namespace run {

using namespace core;
using save::TimerManager;

// Takes the type explicitly and the name as a text, since the two are independent:
// core::TimeManager, for example, goes by "Extensions.Times.TimeManager". Renaming or moving a
// class must leave its text alone, or analytics would see a service it doesn't know.
template<class T> static void Bind(std::string_view name) { Dependency::Bind<T>(name); }

// Binds all services in the order of their start, with the names that analytics has for them.
void BindServices()
{
    Bind<debug::DebugManager>("Engine.Debug.DebugManager");
    Bind<ui::Localization>("Extensions.Localization.Localization");
    Bind<PrefsDataService>("Extensions.DataService.PrefsDataService");
    // Starts before Advertise, AnalyticsManager and AdManager. Moved below them, it would start
    // only after they had.
    Bind<services::ConsentManager>("Utils.Consent.ConsentManager");
    Bind<services::CloudAppManager>("CloudAppManager");
    Bind<ui::NotificationManager>("UI.Notifications.NotificationManager");
    Bind<IDFAManager>("Extensions.IDFA.IDFAManager");
    Bind<TimeManager>("Extensions.Times.TimeManager");
    Bind<ConnectionManager>("Extensions.Connection.ConnectionManager");
    Bind<config::FileLoader>("FileAsyncDownloader.FileLoader");
    Bind<services::Advertise>("Advertising.Advertise");
    Bind<shop::Store>("Extensions.Market.Store");
    Bind<services::AnalyticsManager>("AnalyticsManager");
    Bind<config::RemoteManager>("Rizivade.Extensions.Remote.RemoteManager");
    Bind<QualityManager>("Rizivade.Managers.QualityManager");
    // Must stay above SaveManager, which uses it to restore a save and to write one.
    Bind<save::DataBaseManager>("Rizivade.Managers.DataBase.DataBaseManager");
    Bind<player::ItemsDatabase>("Rizivade.Models.Player.Assets.ItemsDatabase");
    Bind<save::PlayerDataDb>("Rizivade.Engine.DataBase.PlayerDataDb");
    Bind<TimerManager>("com.corvath.Utils.TimerManager");
    Bind<services::AdManager>("Rizivade.Extensions.Ads.AdManager");
    Bind<player::ResourceTrackingService>("Extensions.Analytics.Services.ResourceTrackingService");
    Bind<services::PushManager>("Push.Local.PushManager");
    Bind<PoolsManager>("com.corvath.Pooling.PoolsManager");
    Bind<ui::UIManager>("Rizivade.UI.UIManager");
    // SaveManager reaches the stage and the Runner through GameEngine while it starts, so these
    // two lines have to stay above it.
    Bind<GameEngine>("Rizivade.GameEngine");
    Bind<Runner>("Rizivade.Runner");
    Bind<player::PlayerManager>("Rizivade.Models.Player.PlayerManager");
    Bind<player::InventorySnapshotService>("Extensions.Analytics.Services.InventorySnapshot.InventorySnapshotService");
    Bind<orders::CollectableManager>("Engine.Collectable.CollectableManager");
    // The start of this service begins the first run: with no provider, Initialize goes straight
    // to Runner::Run. Whatever that run needs has to be bound by then.
    Bind<run::SaveManager>("Extensions.GameServices.SaveManager");
    // The services from here on start after SaveManager, yet before the run begins, because
    // SaveManager calls back first and only then compares the saves. One that is added here can't
    // count on being started when SaveManager's Initialize is entered.
    Bind<services::RateUsManager>("DefaultNamespace.Extensions.RateUs.RateUsManager");
    Bind<shop::OfferManager>("Rizivade.Managers.Offers.OfferManager");
    Bind<actors::PvpManager>("Engine.AsyncPvp.PvpManager");
    Bind<InputManager>("Rizivade.Managers.InputManager");
}

}
