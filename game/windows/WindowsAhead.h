#pragma once
#include "game/Game.h"

namespace ui { class UiRoot; }

namespace windows {

// Makes what windows need before they are first opened, a piece in each frame in which nothing happens: their first opening would hold up the
// picture. It stands beside the UiRoot.
class WindowsAhead : public Component
{
private:
    void Update() override;

    std::map<std::string, int> _pieces;                  // of the UIPool, and how many copies of each
    std::vector<std::string> _views;                     // in the order in which they are made
    bool hasRead = false;
    double quietSince = 0;
};

}
