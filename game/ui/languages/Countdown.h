#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"

namespace engine { class Label; }

namespace ui {

// The remaining time as a clock shows it: "71", "59", "09". The hours can be more than 24. A time that is over gives zeros.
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

// Shows a countdown on a label, in the places {0}, {1} and {2} of a text. Can be called in each frame: the label only changes once a second.
class CountdownText
{
public:
    void Show(Label& label, const char* key, TimeSpan rest);

private:
    int64_t shownSeconds = -1;
};

}
