#pragma once
#include "engine/base/ColorNames.h"
#include "game/ui/widgets/SimpleButton.h"

namespace windows {

// A touch on a price pays: nothing asks any more. It goes with its last caller.
struct PriceQuestion
{
    static bool IsMeant(ui::SimpleButton&, int, int = 0) { return true; }
    static Color ColorOf(int) { return engine::ColorOf("text"); }
};

}
