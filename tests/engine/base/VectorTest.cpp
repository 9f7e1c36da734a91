/*
 * Checks the arithmetic of rotations, matrices and boxes against results worked out by hand and by
 * undoing each operation. Angles are in degrees, in the order x, y, z, and come back within 0 to
 * 360. Rotations are mostly compared by what they do to a vector, because different angles can
 * mean the same turn.
 */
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

TEST(Vector, AnglesTurnBackToTheSameRotationEverywhere)
{
    for (float x : {0.0f, 45.0f, 89.9f, 89.9995f, 90.0f, 90.0006f, 179.0f, 269.99f, 270.0f, 359.999f})
        for (float y = 0; y < 360; y += 37)
            for (float z = 0; z < 360; z += 41)
            {
                // The x values crowd around 90 and 270, where looking straight down or up makes y
                // and z turn about the same axis.
                Quaternion turn = Rotation(x, y, z);
                Vector3 angles = Angles(turn);
                for (float angle : {angles.x, angles.y, angles.z}) ASSERT_TRUE(angle >= 0 && angle < 360) << angle;
                for (Vector3 way : {Vector3{1, 0, 0}, {0, 1, 0}, {0, 0, 1}})
                    ASSERT_LT(Length(Rotation(angles) * way - turn * way), 5e-5f) << x << " " << y << " " << z;
            }
}

TEST(Vector, ShortestTurnAlsoBetweenNearlyOppositeWays)
{
    for (Vector3 from : {Vector3{0, 0, 1}, {1, 0, 0}, {0, -1, 0}, {0.6f, 0, 0.8f}})
        for (float off : {0.0f, 1e-6f, 1e-4f, 1e-3f, 0.1f, 2.0f})
        {
            // With off at 0 the two ways are exactly opposite, and no single axis is the shortest.
            Vector3 to = Normalized(-from + Vector3{off, off / 2, -off});
            EXPECT_LT(Length(FromTo(from, to) * from - to), 2e-5f) << off;
        }
    EXPECT_EQ(LookRotation({}), Quaternion());
    EXPECT_EQ(LookRotation({0, 5, 0}) * Vector3(0, 0, 1), Vector3(0, 1, 0));
}

TEST(Box, GrownContainsItsPoints)
{
    Box box = Box::Between({0.1f, -1e4f, 0.3f}, {0.1f, -1e4f, 0.3f});
    for (float i = 0; i < 100; i++)
    {
        Vector3 point{i * 0.7f, 1e4f / (i + 1), i * -33.3f};
        box.Encapsulate(point);
        EXPECT_TRUE(box.Contains(point)) << i;
    }
    // The box now spans z from -3296.7 to 0.3, so z = 1 alone puts this point outside.
    EXPECT_FALSE(box.Contains({0, 0, 1}));
    // The gaps are 3 - 1 = 2 along x, none along y and 2 - 1 = 1 along z: 4 + 1 = 5.
    EXPECT_NEAR(Box({0, 0, 0}, {1, 1, 1}).SquaredDistance({3, 0, 2}), 5, 1e-5);
}
