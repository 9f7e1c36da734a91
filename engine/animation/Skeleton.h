#pragma once
#include "engine/animation/Rows.h"
#include "engine/base/Vector.h"
#include <span>

namespace engine {

// Bones stand in this order in the file of every skeleton of a kind, whatever their names: the middle of the body, then the left side. The right
// side follows.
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

// The lengths of a body. At rest it stands upright with every bone unturned.
struct Skeleton
{
    struct Joint
    {
        std::string name;
        int parent = -1;
        Vector3 at, rest;                                // from its parent; from the ground between the feet
    };
    BodyKind kind = BodyKind::Person;
    std::vector<Joint> joints;
    float ball = 0, heel = 0;                            // where a foot rolls over the ground, ahead of the ankle
    float forepaw = 0, hindpaw = 0, toe = 0;
    float scale = 1;                                     // against the body that the clips were made for

    int Find(std::string_view bone) const;               // -1: none of that name
    // The same body with other lengths: where each bone is at rest, in the order of the joints.
    Skeleton Fitted(std::span<const Vector3> rest) const;
    // Throws, naming what is wrong.
    static Skeleton Parse(const std::string& text);
};

// The skeleton of that name, such as "person"; the same one each time. Empty, with a line in the log, when there is none.
const Skeleton* FindSkeleton(const std::string& name);

}
