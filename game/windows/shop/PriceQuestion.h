#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace ui { class SimpleButton; }

namespace windows {

// Large sums don't go by a slip of the finger: the first touch on such a price turns its button into a question, and the next one pays. Whatever costs
// coins asks here.
//     if (!PriceQuestion::IsMeant(*view->btnReset, ResetPrice()))
//         return;
class PriceQuestion : public View
{
public:
    // Whether this touch pays. Who has too few coins isn't asked.
    static bool IsMeant(ui::SimpleButton& button, int coins);

    Ref<Label> labelSure;

private:
    void Disabled() override { End(); }
    void End();

    int coins = 0;
    double since = 0;                    // unscaled
};

}
