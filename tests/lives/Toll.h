#pragma once
#include "engine/object/Component.h"

namespace lives {

using namespace engine;

class Aside;

// Measures what a long game costs: memory, the size of the save, and long frames in processor time, without drawing.
// The memory is counted without grass and photos, which only a game with a picture needs.
class Toll : public Component
{
public:
    // Prints one line, so that many lives can be compared.
    void Print(double minutes) const;

    // While one of these exists, the time isn't counted as the game's: Life is deciding what to do next.
    struct Thinking
    {
        Thinking();
        ~Thinking();
        double begin;
    };

private:
    void Enabled() override;
    void Update() override;
    void Look();

    Ref<Aside> aside;
    double last = 0, thought = 0;                        // seconds
    // The ten longest frames, each with its minute, the longest first. The last of them is printed: now and then the machine itself stops for a moment,
    // which looks like a long frame, while what the game does too slowly comes again.
    struct LongFrame { double seconds = 0, minute = 0; };
    std::array<LongFrame, 10> longest;
    double seen = 0;                                     // when the place was changed last
    double begun = 0, nextLook = 0;                      // begin of this half an hour; the next look at the memory
    int first = 0, before = 0, least = 0, most = 0;      // megabytes: the least in the last half of the first hour, in the half an hour before, and in this one
};

}
