/*
 * Repeats clicks through a chain of timers in `again`: a press starts it, Repeat renews it, and
 * release or disabling stops it.
 */
#include "game/ui/widgets/HeldButton.h"
#include "game/ui/widgets/SimpleButton.h"

namespace ui {

COMPONENT(HeldButton)

void HeldButton::Disabled()
{
    again.Stop();
    Button::Disabled();
}
void HeldButton::OnPointerDown(Pointer& pointer)
{
    constexpr float Patience = 0.4f;                     // seconds
    Button::OnPointerDown(pointer);
    repeated = 0;
    again = After(Patience, this, &HeldButton::Repeat).SetUnscaled();
}
void HeldButton::OnPointerUp(Pointer& pointer)
{
    again.Stop();
    Button::OnPointerUp(pointer);
}
void HeldButton::OnPointerClick(Pointer& pointer)
{
    // Letting go after a hold must not add one more click.
    if (repeated == 0)
        Button::OnPointerClick(pointer);
}
void HeldButton::Repeat()
{
    constexpr float Slowest = 0.2f, Fastest = 0.05f, Faster = 0.85f;
    if (!Object().Get<SimpleButton>()->Interactable())
        return;                                          // why not is said to a touch alone
    // Waits 0.2, 0.17, 0.1445 seconds and so on, down to 0.05 from the tenth. Set before Click, so
    // a click that disables the button can still stop it.
    again = After(std::max(Slowest * std::pow(Faster, float(repeated)), Fastest), this, &HeldButton::Repeat).SetUnscaled();
    repeated++;
    Click();
}

}
