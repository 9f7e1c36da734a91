#pragma once
#include "engine/animation/Rows.h"

namespace engine {

// A movement of a body or a thing: for each row of a pose, a curve over time. Time is counted in frames of 1/30 s. Clips are written as texts; see
// art/clips/clips.md.
class Clip
{
public:
    struct Event { std::string name; float frame; };

    std::string name;
    std::string skeleton;                                // the skeleton that it was made for, such as "person"
    BodyKind kind = BodyKind::Person;
    bool loops = false;
    float frames = 1;
    float stride = 0;                                    // centimetres that the body moves over the ground in one round; 0: it stays in place
    std::vector<Event> events;                           // in the order of their frames

    float Seconds() const { return frames / 30; }
    bool Has(int row) const { return !rows[row].empty(); }
    // The value of a row as it is written. In a walk, the feet move on over the ground.
    float At(int row, float frame) const;
    // The whole pose, on the spot: without the movement over the ground.
    BodyPose Sample(float frame) const;

    // Throws an error that names the mistake.
    static Clip Parse(const std::string& text, const std::string& name);

private:
    // The curve between two keys: a + bt + ct² + dt³ with t from 0 to 1.
    struct Stretch { float start, length, a, b, c, d; };
    std::vector<std::vector<Stretch>> rows;
    friend class ClipReader;
};

// The clip of that name, such as "person/chop". It is kept for the next call. A null pointer, with an error in the log, when there is none.
const Clip* FindClip(const std::string& name);

}
