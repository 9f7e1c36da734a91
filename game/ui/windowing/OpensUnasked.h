#pragma once
#include "game/Game.h"

namespace ui {

class IWindowController;

// A window that opens while nobody touches a button, by itself or when the player has gone a way to a thing, takes no finger in its first moment: that one was
// meant for what lay there before.
class OpensUnasked : public Component
{
    void Created() override;
    void OnOpenWindow(Ref<IWindowController> former, Ref<IWindowController> now, bool isPopup, bool isOpen);

    Ref<SceneObject> _cover;                                     // over everything
    int opened = 0;
};

}
