#pragma once
#include "engine/animation/Rows.h"
#include "engine/base/Vector.h"
#include <span>

namespace engine {

// The order of bones in the files of skeletons, whatever their names are: first the middle of the body, then the left side. The right side
// isn't in the file; it follows in the same order.
namespace person {
enum Bone { Hips, Belly, Chest, Neck, Head };
enum SideBone { Shoulder, Arm, Forearm, Hand, Grip, Thigh, Shin, Foot, Toes };
inline constexpr int MiddleBones = Head + 1, SideBones = Toes + 1;
}
namespace animal {
enum Bone { Hips, Belly, Chest, Neck, Head, Jaw, Tail, TailTip };
enum SideBone { Arm, Forearm, Paw, Thigh, Shin, Hock, Ear };
inline constexpr int MiddleBones = TailTip + 1, SideBones = Ear + 1;
}
inline constexpr int MostBones = 23;

// The bones of a body and their lengths in metres. At rest it stands upright, and no bone is rotated.
struct Skeleton
{
    struct Joint
    {
        std::string name;
        int parent = -1;
        Vector3 at, rest;                                // its position at rest: from its parent, and from the ground between the feet
    };
    BodyKind kind = BodyKind::Person;
    std::vector<Joint> joints;
    float ball = 0, heel = 0;                            // points on which a foot rolls, in metres ahead of the ankle
    float forepaw = 0, hindpaw = 0, toe = 0;
    float scale = 1;                                     // its size relative to the body that the clips were made for

    int Find(std::string_view bone) const;               // -1: there is none of that name
    // The same skeleton with other lengths. `rest` are the positions of all joints at rest, in their order.
    Skeleton Fitted(std::span<const Vector3> rest) const;
    // Throws an error that names the mistake.
    static Skeleton Parse(const std::string& text);
};

// The skeleton of that name, such as "person". It is kept for the next call. A null pointer, with an error in the log, when there is none.
const Skeleton* FindSkeleton(const std::string& name);

}
