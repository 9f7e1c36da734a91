#pragma once
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace playground {

// A list of ten thousand rows, which only has the cells that are in view.
class GalleryNumbers : public VirtualGrid
{
public:
    void Started() override { Reset(_rows); }
    int _rows = 10000;
protected:
    void Bind(SceneObject& cell, int index) override { cell.GetInChildren<Label>()->Say("gallery.number", index + 1); }
};

}
