/*
 * Brings up just enough of the game for two item windows to open on their own. Started binds and
 * initializes the services, Open waits for them, readies the player and only then creates the
 * container in `box`. Both windows and the script steps share that one container, so the steps
 * need Open to have got that far. Each script step finds the component in the scene and works
 * through it.
 */
#include "game/playground/Bags.h"
#include "engine/script/Script.h"
#include "game/core/CurrentGame.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/QualityManager.h"
#include "game/core/times/TimeManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/DataBaseManager.h"
#include "game/save/TimerManager.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/analytics/CloudAppManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/bag/LootWindowController.h"
#include "game/windows/bag/RefillableLootWindowController.h"

namespace playground {

using namespace player;
using core::Dependency;

COMPONENT(BagsShow)

static constexpr int BoxSize = 41;                       // as many cells as the largest body has
// Needs the PlayerManager to be bound, so it has no use before Started has made the bindings.
static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

void BagsShow::Started()
{
    // The components in this list already stand in the scene and are looked up there. The function
    // after it binds the services by type and name, and must do so before Initialize.
    Dependency::CreateDependencies({Find<run::GameEngine>().Get(), Find<core::QualityManager>().Get(), Find<ItemsDatabase>().Get(), Find<PlayerManager>().Get(),
                                    Find<core::InputManager>().Get(), Find<ui::NotificationManager>().Get(), Find<ui::UIManager>().Get()}, [] {
        Dependency::Bind<ui::Localization>("Localization");
        Dependency::Bind<core::PrefsDataService>("PrefsDataService");
        Dependency::Bind<services::CloudAppManager>("CloudAppManager");
        Dependency::Bind<ui::NotificationManager>("NotificationManager");
        Dependency::Bind<core::TimeManager>("TimeManager");
        Dependency::Bind<services::AnalyticsManager>("AnalyticsManager");
        Dependency::Bind<core::QualityManager>("QualityManager");
        Dependency::Bind<ItemsDatabase>("ItemsDatabase");
        Dependency::Bind<save::TimerManager>("TimerManager");
        Dependency::Bind<player::ResourceTrackingService>("ResourceTrackingService");
        Dependency::Bind<ui::UIManager>("UIManager");
        Dependency::Bind<run::GameEngine>("GameEngine");
        Dependency::Bind<PlayerManager>("PlayerManager");
        Dependency::Bind<core::InputManager>("InputManager");
    });
    // Keep this before Initialize, so that a service that reads the save while it initializes
    // finds the connection made.
    The<save::DataBaseManager>().DBConnection();
    Dependency::Initialize();
    Start(Open());
}
Routine BagsShow::Open()
{
    // Nothing below may run earlier, because the player data and the box use services that may
    // still be initializing when Started returns.
    co_await Until([] { return Dependency::IsInitialized<core::IInitializable>(); });
    core::Game().SelfRegisterRunner(Find<run::Runner>());
    The<PlayerManager>().InitPlayerData();
    The<PlayerManager>().OnRun();
    The<PlayerManager>().OnGameSessionBegin();
    // The box belongs to the temporary repository, and `box` is empty until this line has run.
    box = Things().TemporaryRepository().AddContainer<ContainerModel>(BoxSize, ContainerType::External);
    box->NameKey = "container.crate";
    OpenBox();
}
void BagsShow::OpenBox() { ui::WindowsManager::Open<windows::LootWindowController>(windows::LootWindowController::Config{.Container = box}, false); }
// The timer starts with a quarter of an hour.
void BagsShow::OpenTrolley()
{
    // The timer is asked for by its name, so opening the trolley again does not need a stored
    // reference; Setup is then applied once more.
    Ref<core::ITimer> timer = The<core::ITimerManager>().GetOrCreateTimer("trolley");
    timer->Setup({.loops = -1, .local = true, .loopSpan = TimeSpan::FromMinutes(15)});
    // The trolley shows the same container as the other window, so an item taken out in one is
    // gone from both.
    windows::RefillableLootWindowController::Config config{.Timer = timer, .Container = box, .Name = "container.trolley", .Description = "trolley.name",
        .TimerDescription = "trolley.comes_back", .DescriptionTimerStop = "trolley.full", .RefillableLootAlias = "trolley"};
    ui::WindowsManager::Open<windows::RefillableLootWindowController>(config, false);
}

// Puts items into the box: the rarest ones with that name.
static Routine FillBox(ScriptWords words)
{
    // With "box stone 7" the words are "stone" and "7", so seven are added; with "box stone" it is
    // one. The cast cuts off a fraction.
    int count = words.size() > 1 ? int(ScriptNumber(words[1])) : 1;
    const ItemAsset* best = nullptr;
    // The dot keeps whole names apart: "stone" fits a name that ends with ".stone", but not one
    // that ends with ".limestone". Only a greater rarity replaces the best so far, so among equals
    // the first one met stays.
    for (const auto& [id, asset] : The<ItemsDatabase>().Items())
        if (asset->GetElementName().ends_with("." + words[0]) && (!best || asset->GetRarity() > best->GetRarity()))
            best = asset;
    // An unknown name ends the step with an exception, so a misspelt script doesn't go on with an
    // unfilled box.
    if (!best)
        throw std::invalid_argument("there is no \"" + words[0] + "\"");
    Find<BagsShow>()->box->InstantiateItem(*best, count);
    co_return;
}
// Shares its name with the method, but takes the words of the script, as AddScriptStep expects,
// and ignores them.
static Routine OpenBox(ScriptWords)
{
    Find<BagsShow>()->OpenBox();
    co_return;
}
static Routine OpenTrolley(ScriptWords)
{
    Find<BagsShow>()->OpenTrolley();
    co_return;
}
// Exists for its side effect: the steps are registered while static objects are initialized. The
// comma operator runs the three calls in order and leaves `true` as the value.
static const bool added = (AddScriptStep("box ITEM [COUNT]", FillBox), AddScriptStep("bags", OpenBox), AddScriptStep("trolley", OpenTrolley), true);

}
