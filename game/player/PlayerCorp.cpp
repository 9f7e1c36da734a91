/*
 * Reads the body's place and its container's id from the saved player data at each call, and keeps
 * no state of its own. To send the items off, it swaps each one out of that container into the
 * mail, and then takes the body itself away.
 */
#include "game/player/PlayerCorp.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace player {

using save::PP;

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }

core::StageIDs PlayerCorp::Place() { return core::StageIDs(int(Data().GetFloat(PP::PLAYER_CORP_LOCATION))); }
std::string PlayerCorp::PlaceName() { return ui::Localization::Get(Format("place.{0}.name", core::PlaceName(Place()))); }
Ref<ContainerModel> PlayerCorp::Things()
{
    std::optional<Guid> uuid = Guid::TryParse(Data().GetString(PP::PLAYER_CORP_UUID));
    // An id that can't be read gives none, as does a game without an inventory.
    return uuid && core::Game().Inventory ? core::Game().Inventory->GetContainer(*uuid) : nullptr;
}
void PlayerCorp::SendByMail()
{
    Ref<ContainerModel> things = Things();
    if (things && !things->IsEmpty())
    {
        player::Mail& mail = core::Game().Inventory->Mail();
        for (const ItemPtr& item : things->GetItems())
            mail.Swap(mail.Expand(), *things, things->GetCell(*item), false); // as a whole, even when the stack is larger than its size
        ui::NotificationHelper::PushNewsUI("notify.ui.body_to_mail");
    }
    // Also done when there was nothing to send, so that an empty body goes too.
    LocationsDbHelper::RemovePlayerCorp();
}

}
