#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace ui { class SimpleButton; }

namespace windows {

// Coins don't go by a slip of the finger: the first touch on a price turns its button into a question, and the next one pays. Who has too few is told, and
// asked whether he wants more: nobody lands in the shop who didn't say so. Whatever costs coins asks here.
//     if (!PriceQuestion::IsMeant(*view->btnReset, ResetPrice()))
//         return;
class PriceQuestion : public View
{
public:
    // Where goods lie beside their price, such a sum goes without a question.
    static constexpr int Small = 10;
    // Whether this touch pays, or leads to more coins. What costs no more than `unasked` does so at once.
    static bool IsMeant(ui::SimpleButton& button, int coins, int unasked = 0);

    // Of that price: a warning one when he has too few.
    static Color ColorOf(int coins);

    Ref<Label> labelSure;

private:
    void Disabled() override { End(); }
    void End();

    int coins = 0;
    bool isPoor = false;
    double since = 0;                    // unscaled
};

}
