/*
 * Asks for a second touch before coins are spent. IsMeant returns true when the caller may go on;
 * otherwise it puts a label on the button and returns false. This label is the memory of the
 * question: it holds the price, the time and whether the money falls short, and it removes itself
 * after 4 seconds.
 */
#include "game/windows/shop/PriceQuestion.h"
#include "engine/base/ColorNames.h"
#include "engine/object/Content.h"
#include "game/core/Dependency.h"
#include "game/shop/Store.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/widgets/SimpleButton.h"

namespace windows {

COMPONENT(PriceQuestion, labelSure)

bool PriceQuestion::IsMeant(ui::SimpleButton& button, int coins, int unasked)
{
    constexpr float Twice = 0.4f, Patience = 4;          // seconds: a finger that taps twice hasn't read it; who does nothing doesn't want it
    const Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    const bool isPoor = store && store->MoneyCount() < coins;
    // With unasked = 50, a player with 60 coins pays 50 at once, but is asked for 51; one with 40
    // is asked for 50 too.
    if (!store || (coins <= unasked && !isPoor))
        return true;
    Ref<PriceQuestion> asked = button.Object().GetInChildren<PriceQuestion>();
    // A changed price or balance makes it a new question, asked on the same label.
    if (asked && asked->coins == coins && asked->isPoor == isPoor)
    {
        if (UnscaledTime() - asked->since < Twice)
            return false;
        asked->End();
        return true;
    }
    if (!asked)
        asked = Copy(Template<PriceQuestion>("/windows/shop:sure"), &button.Object());
    asked->coins = coins;
    asked->isPoor = isPoor;
    asked->since = UnscaledTime();
    asked->labelSure->Say(isPoor ? "window.shop.more_coins" : "window.shop.sure", coins);
    if (isPoor)
        ui::NotificationHelper::PushErrorUI("notify.ui.no_money");
    After(Patience, asked.Get(), &PriceQuestion::End).SetUnscaled();
    return false;
}
Color PriceQuestion::ColorOf(int coins)
{
    const Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    return engine::ColorOf(store && store->MoneyCount() < coins ? "bad-text" : "text");
}
void PriceQuestion::End() { Destroy(Object()); }

}
