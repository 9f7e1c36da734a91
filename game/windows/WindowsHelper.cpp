/*
 * Works out whether anything can move between an open container and the player's bags, and turns
 * the answer into a text key for the buttons. Each WhyNot function first asks its matching
 * LootButton function, and looks at the contents only to choose a reason when nothing can move. No
 * state is kept: the inventory is fetched again on each call, so an answer holds only until some
 * contents change. Results of rewarded videos and access to the debug window are handled here too.
 */
#include "game/windows/WindowsHelper.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/DebugSettings.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/save/PP.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/ads/Advertise.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"

namespace debug { class DebugWindowController; }

namespace windows {

using namespace player;
using ui::ShowNoInternetMessage;
using ui::WindowsManager;

static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

void WindowsHelper::TellOfVideo(services::Result result)
{
    using services::Result;
    // A result other than the three tested here passes without a count or a message.
    if (result == Result::Success)
    {
        services::PlayerProperties::ReportRewardedVideo();
        services::PlayerCounters::IncrementGlobalAds();
    }
    if (result == Result::NoAdvertise)
        ui::NotificationHelper::PushInfoUI("notify.ui.no_ads");
    if (result == Result::NoInternet)
        ShowNoInternetMessage();
}

bool WindowsHelper::LootButtonTakeAllIsInteractable(const Ref<ContainerModel>& lootContainer)
{
    // Without a container the answer is false, which WhyNotTakeAll then explains as an empty box.
    if (!lootContainer)
        return false;
    std::vector<ItemPtr> items = lootContainer->GetItems();
    return std::any_of(items.begin(), items.end(), [](const ItemPtr& item) { return Things().GetSuitableCell(item->ItemAsset()).Container; });
}
bool WindowsHelper::LootButtonGiveAllIsInteractable(const Ref<ContainerModel>& lootContainer)
{
    if (!lootContainer || lootContainer->Type() == ContainerType::Corp)
        return false;
    std::vector<ItemPtr> items = Things().Pockets().GetItems();
    if (Ref<ContainerModel> backpack = Things().Backpack())
        for (const ItemPtr& item : backpack->GetItems())
            items.push_back(item);
    int room = 0;
    // While the container isn't full, one carried item is enough. A full one is asked for a cell
    // for each item, where -1 means none. With nothing carried the answer is false, however much
    // room there is.
    return std::any_of(items.begin(), items.end(), [&](const ItemPtr& item) { return !lootContainer->IsFull() || lootContainer->GetSuitableCell(item->ItemAsset(), room) != -1; });
}
const char* WindowsHelper::WhyNotTakeAll(const Ref<ContainerModel>& lootContainer)
{
    if (LootButtonTakeAllIsInteractable(lootContainer))
        return nullptr;
    return lootContainer && !lootContainer->IsEmpty() ? "notify.ui.no_space" : "notify.ui.box.empty";
}
const char* WindowsHelper::WhyNotGiveAll(const Ref<ContainerModel>& lootContainer)
{
    if (LootButtonGiveAllIsInteractable(lootContainer))
        return nullptr;
    const bool hasThings = !Things().Pockets().IsEmpty() || (Things().Backpack() && !Things().Backpack()->IsEmpty());
    return hasThings ? "notify.ui.box.full" : "notify.ui.box.nothing_carried";
}

// While IsRemoteEnabled is off the window is allowed outright; otherwise CheatPanel decides.
bool WindowsHelper::IsDebugWindowAllowed() { return !core::DebugSettings::Current().IsRemoteEnabled || The<config::RemoteConfig>().CheatPanel.Get(); }
void WindowsHelper::OpenDebugWindow()
{
    // Asked again here, so a caller that didn't check first opens nothing when the window isn't
    // allowed.
    if (IsDebugWindowAllowed())
        WindowsManager::Open<debug::DebugWindowController>();
}

}
