#pragma once
#include <string>

namespace windows {

// What the device is capable of, and links out of the game.
struct Helper
{
    // True when the device is fast enough for 60 frames per second.
    static bool IsDeviseHigh();
    // True when the device is so slow that the player is warned.
    static bool IsDeviseNotSupported();
    // Opens a mail to the makers of the game, which ends with information about the player and his device.
    static void SendMail();
    // Opens a web page. `setting` names the setting with the first part of its address.
    static void OpenPage(const char* setting, const std::string& path = "");
};

}
