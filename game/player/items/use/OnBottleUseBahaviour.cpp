#include "game/player/items/use/OnBottleUseBahaviour.h"
#include "game/core/Dependency.h"
#include "game/player/items/UsableItems.h"
#include "game/player/items/use/IItemUser.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"

namespace player {

bool OnBottleUseBahaviour::CanUse() const
{
    if (The<IItemUser>().IsInWater())
    {
        ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
        return true;
    }
    ui::NotificationHelper::PushWarningUI("notify.ui.water_source");
    return false;
}
void OnBottleUseBahaviour::OnUse(InventoryItem& item) const { The<IItemUser>().StartAction(GetUseAction(item)); }
std::shared_ptr<actors::ActorAction> OnBottleUseBahaviour::GetUseAction(InventoryItem& item) const
{
    return The<IItemUser>().MakeAction(
        {UseKind::Transmute, {.Interval = 1.5f}, WorkAnimationType::InteractLowerContinuous, item, &_current.Target()});
}

}
