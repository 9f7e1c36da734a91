#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace ui {

// A part that only shows something says what it is when it is touched: { "Plate": { "_touch": true }, "Explains": { "_words": "notify.ui.touched.radar" } }
class Explains : public Component, public IClick
{
    void OnPointerClick(Pointer&) override;

    std::string _words;                  // by key
};

}
