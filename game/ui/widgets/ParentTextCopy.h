// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace ui {

// A label that copies the text of another label when OnSelect is called.
class ParentTextCopy : public Component
{
public:
    void OnSelect();
    Ref<Label> labelParent;
};

}
