#include "engine/base/Vector.h"
#include <gtest/gtest.h>

using namespace engine;

TEST(Vector, YawTurnsForwardToTheRight)
{
    EXPECT_EQ(Rotation(0, 90, 0) * Vector3(0, 0, 1), Vector3(1, 0, 0));
    EXPECT_EQ(Rotation(90, 0, 0) * Vector3(0, 0, 1), Vector3(0, -1, 0));
}

TEST(Vector, AnglesComeBack)
{
    for (Vector3 angles : {Vector3{10, 20, 30}, {350, 200, 5}, {89, 1, 359}, {271, 180, 90}, {0, 0, 0}, {90, 40, 0}})
    {
        Vector3 back = Angles(Rotation(angles));
        EXPECT_LT(Angle(Rotation(back), Rotation(angles)), 0.1f) << angles.x << " " << angles.y << " " << angles.z;
        EXPECT_NEAR(back.x, angles.x, 0.1f);
        EXPECT_NEAR(back.y, angles.y, 0.1f);
    }
}

TEST(Vector, MatrixUndoneByItsInverse)
{
    Matrix pose = Pose({1, 2, 3}, Rotation(10, 20, 30), {2, 3, 4});
    EXPECT_EQ(Inverse(pose).Point(pose.Point({5, 6, 7})), Vector3(5, 6, 7));
}
