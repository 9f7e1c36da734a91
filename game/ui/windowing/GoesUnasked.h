#pragma once
#include "engine/canvas/layout/Rect.h"
#include "game/core/MBSingleton.h"

namespace ui {

class IWindowController;

// What ComesUnasked does for a window that opens by itself, for one that closes so: a finger that comes down a moment later where one of its buttons
// or things was touches nothing that lies there now. Only the stick always answers, and the attack button while somebody is after the player.
class GoesUnasked : public core::MBSingleton<GoesUnasked>
{
public:
    // The uppermost window closes now.
    void Cover();

private:
    void Update() override;

    std::vector<Ref<Rect>> covers;
    Ref<IWindowController> gone, under;                          // that window, and what one sees now
    Ref<Rect> _cover;                                            // over one button
};

// Closes the top window when nobody has touched what closes it.
void GoBackUnasked();

}
