#pragma once
#include "game/Game.h"

namespace player { class ContainerModel; }
namespace services { enum class Result; }

namespace windows {

// What several windows need.
struct WindowsHelper
{
    // To be called after a video with a reward: counts it, or tells the player why there was none.
    static void TellOfVideo(services::Result result);
    // True when the player has room for something out of this container.
    static bool LootButtonTakeAllIsInteractable(const Ref<player::ContainerModel>& lootContainer);
    // True when this container has room for something out of the player's pockets or backpack.
    static bool LootButtonGiveAllIsInteractable(const Ref<player::ContainerModel>& lootContainer);
    // The keys of texts that say why nothing can be taken or given; empty when something can.
    static const char* WhyNotTakeAll(const Ref<player::ContainerModel>& lootContainer);
    static const char* WhyNotGiveAll(const Ref<player::ContainerModel>& lootContainer);
    // The window for testers.
    static bool IsDebugWindowAllowed();
    static void OpenDebugWindow();
};

}
