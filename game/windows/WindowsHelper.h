#pragma once
#include "game/Game.h"

namespace player { class ContainerModel; }
namespace services { enum class Result; }

namespace windows {

// What several windows decide or ask alike.
struct WindowsHelper
{
    // Counts a video that was watched, and says why there was none.
    static void TellOfVideo(services::Result result);
    // Whether anything of it finds room with the player.
    static bool LootButtonTakeAllIsInteractable(const Ref<player::ContainerModel>& lootContainer);
    // Whether anything from pockets or backpack can go into it.
    static bool LootButtonGiveAllIsInteractable(const Ref<player::ContainerModel>& lootContainer);
    // The key of a text that says why not; none when it can be.
    static const char* WhyNotTakeAll(const Ref<player::ContainerModel>& lootContainer);
    static const char* WhyNotGiveAll(const Ref<player::ContainerModel>& lootContainer);
    // Testers' window, where it is allowed.
    static bool IsDebugWindowAllowed();
    static void OpenDebugWindow();
};

}
