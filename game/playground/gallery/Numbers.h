#pragma once
#include "engine/canvas/lists/VirtualGrid.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace playground {

// Ten thousand rows, of which a dozen exist.
class GalleryNumbers : public VirtualGrid
{
public:
    void Started() override { Reset(_rows); }
    int _rows = 10000;
protected:
    void Bind(SceneObject& cell, int index) override { cell.GetInChildren<Label>()->Say("gallery.number", index + 1); }
};

}
