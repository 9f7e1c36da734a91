#pragma once

namespace core {

// What the device is up to.
struct Helper
{
    // Strong enough for 60 pictures a second.
    static bool IsDeviseHigh();
    // So weak that the player is warned.
    static bool IsDeviseNotSupported();
};

}
