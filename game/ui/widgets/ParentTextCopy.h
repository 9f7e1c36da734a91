// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace ui {

// A label that takes over what another one says, when it is told to.
class ParentTextCopy : public Component
{
public:
    void OnSelect();
    Ref<Label> labelParent;
};

}
