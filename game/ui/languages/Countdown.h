#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"

namespace engine { class Label; }

namespace ui {

// The rest of a time as a clock shows it: "71", "59", "09". Hours count on beyond a day, and once it is over all are zero.
struct Countdown
{
    std::string hours, minutes, seconds;
    explicit Countdown(TimeSpan rest)
    {
        rest = std::max(rest, TimeSpan());
        hours = Format("{0:D2}", int(rest.TotalHours()));
        minutes = Format("{0:D2}", rest.Minutes());
        seconds = Format("{0:D2}", rest.Seconds());
    }
};

// Shows it on a label, in the places {0}, {1} and {2} of a text. Letters are written anew once a second, so that it costs nothing between.
class CountdownText
{
public:
    void Show(Label& label, const char* key, TimeSpan rest);

private:
    int64_t shownSeconds = -1;
};

}
