#pragma once
#include "engine/base/Event.h"
#include "game/core/timers/ITimerManager.h"

namespace player { class ContainerModel; }

namespace windows {

// What the trolley tells.
struct RefillableLootEvents : Mortal
{
    Event<bool> TimerUpdated;                                    // its timer started, or stopped
};

struct RefillableLootConfig
{
    Ref<core::ITimer> Timer;                                     // until it is full again; may be none
    Ref<RefillableLootEvents> Events;
    Handler<> OnLootFinish = {};
    std::shared_ptr<player::ContainerModel> Container;
    std::string Name, Description;                               // keys, as the next ones
    std::string TimerDescription, DescriptionTimerStop;          // beside the timer, while it runs and while it stands
};

// The trolley of the mine, which fills again with time.
// Nobody has written this window yet: opening it logs that, and gives none.
class RefillableLootWindowController
{
public:
    using Config = RefillableLootConfig;
};

}
