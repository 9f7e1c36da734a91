/*
 * Cuts the remaining time to whole seconds and rewrites the label only when that number differs
 * from the last one shown.
 */
#include "game/ui/languages/Countdown.h"
#include "engine/canvas/widgets/Label.h"

namespace ui {

void CountdownText::Show(Label& label, const char* key, TimeSpan rest)
{
    const int64_t seconds = rest.Ticks() / TimeSpan::TicksPerSecond;
    if (std::exchange(shownSeconds, seconds) == seconds)
        return;
    Countdown left(rest);
    label.Say(key, left.hours, left.minutes, left.seconds);
}

}
