#pragma once
#include "art/models/Kit.h"
#include <memory>

namespace art {

enum class Hair { Short, Tail, None };

// What a person looks like. Each should have one thing in a bright colour.
struct Look
{
    vec3 skin = Hex(0xC99673), hair = Hex(0x4A3324), coat = Hex(0xD39B3C), scarf = Hex(0x5A6B70), legs = Hex(0x4C5560), boots = Hex(0x4A3A30);
    float girth = 1, height = 1;
    Hair hairstyle = Hair::Short;
    bool beard = true;
    bool hoodUp = false;                 // false: the coat's hood hangs on the back
};

// A person at rest, on the skeleton of people: the arms hang, with the palms to the thighs. Each corner is moved by one joint.
class Figure
{
public:
    explicit Figure(const Look& look);

    Shape shape;
    // The parts that `add` adds are moved by that joint; their origin is `place`, a point of the body at rest.
    template<class F> void At(const std::string& joint, vec3 place, F add)
    {
        uint8_t before = shape.bone;
        shape.bone = uint8_t(shape.JointNumber(joint));
        shape.In(Grow(look.height) * Move(place), add);
        shape.bone = before;
    }
    static constexpr vec3 Waist{0, 0.99f, 0}, Head{0, 1.49f, 0};
    // `side` is 1 on the left and -1 on the right. Of gives the name of that side's joint.
    vec3 Shoulder(float side) const { return {side * 0.215f * look.girth, 1.385f, 0}; }
    vec3 Elbow(float side) const { return Shoulder(side) - vec3(0, 0.27f, 0); }
    static std::string Of(const char* name, float side) { return std::string(name) + (side > 0 ? ".l" : ".r"); }
    Shape Finish() { shape.Bake(true, 0.55f, 0.85f); return std::move(shape); }

private:
    Look look;
    void Legs(), Trunk(), Coat(), Face(), Hairs(), Arms();
    void HairCap(float front, float back, const Paint& paint);
};

// One part of the player's body ("head", "body", "legs" or "feet") with the piece of armour that he wears there. The game puts the four together.
Shape Wearing(bool woman, const std::string& part, const Shape& worn);

}
