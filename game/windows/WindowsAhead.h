#pragma once
#include "game/Game.h"

namespace ui { class UiRoot; }

namespace windows {

// Prepares what windows need before they are first opened, since the first opening would otherwise interrupt the picture. Does one thing in each frame in which the player
// is safe and touches nothing. Stands beside the UiRoot.
class WindowsAhead : public Component
{
private:
    void Update() override;

    std::map<std::string, int> _pieces;                  // templates of the UIPool, and how many copies of each to make
    std::vector<std::string> _views;                     // the classes of the views to make, in this order
    bool hasRead = false;
    double quietSince = 0;
};

}
