#pragma once
#include "engine/object/Component.h"

namespace lives {

using namespace engine;

class Aside;

// What the game costs somebody who plays for long: memory, the save, and the longest frame without its drawing, in processor time.
// Grass and photos, which only a picture needs, are left out of the memory, too.
class Toll : public Component
{
public:
    // In one line, for whoever plays many lives.
    void Print(double minutes) const;

    // What goes on while one lives isn't the game's: the time of deciding what to do next.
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
    double last = 0, thought = 0, longest = 0;           // seconds
    double when = 0;                                     // the minute of the longest
    double seen = 0;                                     // when places were switched last
    double begun = 0, nextLook = 0;                      // of this half an hour; at the memory
    int first = 0, before = 0, least = 0, most = 0;      // megabytes: the least in the last half of the first hour, in the half an hour before, and in this one
};

}
