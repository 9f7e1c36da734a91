#pragma once
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace ui {

class IWindowController;

// A window that opens while nobody touches a button takes no finger in its first moment: that one was meant for what lay there before. When the player has gone
// a way to a thing, that is only one that touches the same place once more.
class OpensUnasked : public Component
{
    void Created() override;
    void OnOpenWindow(Ref<IWindowController> former, Ref<IWindowController> now, bool isPopup, bool isOpen);

    Ref<Rect> _cover;                                            // over everything, or what may still be meant for the world
    int opened = 0;
    double changed = 0;                                          // when a window opened or closed: touches from before were for that one
};

}
