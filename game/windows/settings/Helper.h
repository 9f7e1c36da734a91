#pragma once
#include <string>

namespace windows {

// What the device is up to, and ways out of the game.
struct Helper
{
    // Strong enough for 60 pictures a second.
    static bool IsDeviseHigh();
    // So weak that the player is warned.
    static bool IsDeviseNotSupported();
    // A letter to the game's makers, with what they need to know below.
    static void SendMail();
    // A page of one of the addresses that the settings name.
    static void OpenPage(const char* setting, const std::string& path = "");
};

}
