#pragma once
#include "game/core/CurrentGame.h"
#include "game/player/inventory/Inventory.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace ui {

// Says what came by mail, unless all of it has been taken by the time one would read that.
template<class... Args> void PushMailUI(std::string_view key, const Args&... args)
{
    auto isAnyLeft = [] { return core::Game().Inventory && core::Game().Inventory->Mail().FilledCellsCount() > 0; };
    NotificationHelper::PushWhile(isAnyLeft, NotifyType::UiInfo, key, args...);
}

}
