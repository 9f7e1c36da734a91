#include "game/windows/shop/PriceQuestion.h"
#include "engine/object/Content.h"
#include "game/core/Dependency.h"
#include "game/shop/Store.h"
#include "game/ui/widgets/SimpleButton.h"

namespace windows {

COMPONENT(PriceQuestion, labelSure)

bool PriceQuestion::IsMeant(ui::SimpleButton& button, int coins)
{
    constexpr int Small = 10;
    constexpr float Twice = 0.4f, Patience = 4;          // seconds: a finger that taps twice hasn't read it; who does nothing doesn't want it
    const Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    if (coins <= Small || !store || store->MoneyCount() < coins)
        return true;
    Ref<PriceQuestion> asked = button.Object().GetInChildren<PriceQuestion>();
    if (asked && asked->coins == coins)
    {
        if (UnscaledTime() - asked->since < Twice)
            return false;
        asked->End();
        return true;
    }
    if (!asked)
        asked = Copy(Template<PriceQuestion>("/windows/shop:sure"), &button.Object());
    asked->coins = coins;
    asked->since = UnscaledTime();
    asked->labelSure->Say("window.shop.sure", coins);
    After(Patience, asked.Get(), &PriceQuestion::End).SetUnscaled();
    return false;
}
void PriceQuestion::End() { Destroy(Object()); }

}
