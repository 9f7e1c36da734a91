/*
 * Lets an empty bottle be filled while the player stands in water. CanUse decides and already acts
 * on the screen: it calls the window manager on success and pushes a warning on failure. OnUse
 * starts the action that GetUseAction builds without asking about water again, so CanUse has to
 * come first.
 */
#include "game/player/items/use/OnBottleUseBahaviour.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/UsableItems.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Here.h"
#include "game/world/land/EnviropmentManager.h"

namespace windows { class GameWindowController; }

namespace player {

// Bottles can only be filled in the wild: not at home, nor on the map, where he is switched off.
static bool IsInWater()
{
    Ref<actors::PlayerController> player = The<PlayerManager>().Controller();
    Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    // Without a place there is no land either, and the answer becomes false instead of an access
    // through an empty reference.
    const world::LocationSettings* land = place ? place->LocationSettings().Get() : nullptr;
    return player && player->IsOn() && !world::IsIn(world::StageType::Home) && land && land->IsUnderWater(player.Object().Position());
}
bool OnBottleUseBahaviour::CanUse() const
{
    if (IsInWater())
    {
        ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
        return true;
    }
    ui::NotificationHelper::PushWarningUI("notify.ui.water_source");
    return false;
}
void OnBottleUseBahaviour::OnUse(InventoryItem& item) const { The<PlayerManager>().StartAction(GetUseAction(item)); }
std::shared_ptr<actors::ActorAction> OnBottleUseBahaviour::GetUseAction(InventoryItem& item) const
{
    // The action gets a shared pointer made from the item, so the item must already be owned by
    // one.
    return std::make_shared<actors::TransmuteItemAction>(nullptr, core::ActorActionInfo{.Interval = 1.5f}, WorkAnimationType::InteractLowerContinuous, item.shared_from_this(),
                                                         _current.Target());
}

}
