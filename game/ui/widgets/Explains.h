#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace ui {

// Stands on a part that only shows something. A touch explains it in a message:
//     { "Plate": { "_touch": true }, "Explains": { "_words": "notify.ui.touched.radar" } }
class Explains : public Component, public IClick
{
    void OnPointerClick(Pointer&) override;

    std::string _words;                  // the key of the message
};

}
