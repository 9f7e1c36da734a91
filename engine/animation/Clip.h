#pragma once
#include "engine/animation/Rows.h"

namespace engine {

// A movement, made of keys that a curve runs through. Frames are 1/30 s.
class Clip
{
public:
    struct Event { std::string name; float frame; };

    std::string name;
    std::string skeleton;                                // the body it was made for, such as "person"
    BodyKind kind = BodyKind::Person;
    bool loops = false;
    float frames = 1;
    float stride = 0;                                    // centimetres on the ground in one round; 0 for what stays
    std::vector<Event> events;                           // in the order of their frames

    float Seconds() const { return frames / 30; }
    bool Has(int row) const { return !rows[row].empty(); }
    // As written: the feet of a walk go on over the ground.
    float At(int row, float frame) const;
    // On the spot: the way travelled is taken off the feet.
    BodyPose Sample(float frame) const;

    // Throws, naming what is wrong.
    static Clip Parse(const std::string& text, const std::string& name);

private:
    // A stretch between two keys as a cubic curve over 0…1.
    struct Stretch { float start, length, a, b, c, d; };
    std::vector<std::vector<Stretch>> rows;
    friend class ClipReader;
};

// The clip of that name, such as "person/chop"; the same one each time. Empty, with a line in the log, when there is none.
const Clip* FindClip(const std::string& name);

}
