/*
 * Tests how a camera maps world points to the screen and back, how much it sees on screens of
 * different shapes, and which camera counts as the main one. The first two tests set the size of
 * the shared device, which the camera's answers depend on, and put the old one back at the end.
 * Both run with flat at 0, which means perspective, and at 6, without it.
 */
#include "engine/input/Device.h"
#include "engine/picture/Camera.h"
#include <gtest/gtest.h>

using namespace engine;

// Every way from the world to the screen and back must agree, with and without perspective.
TEST(Camera, ScreenViewportAndWorldAgree)
{
    Device before = ThisDevice();
    ThisDevice().width = 1600;
    ThisDevice().height = 720;
    SceneObject& object = Create("Camera");
    Camera& camera = object.Add<Camera>();
    object.SetPosition({3, 8, -10});
    object.SetAngles({35, 20, 0});
    for (float flat : {0.0f, 6.0f})
    {
        camera.SetFlat(flat);
        // A point straight ahead must land in the middle of the 1600 by 720 screen, and z must be
        // its distance of 12 metres.
        Vector3 ahead = object.Position() + object.Forward() * 12, middle = camera.ScreenFrom(ahead);
        EXPECT_NEAR(middle.x, 800, 0.01);
        EXPECT_NEAR(middle.y, 360, 0.01);
        EXPECT_NEAR(middle.z, 12, 0.001);
        EXPECT_GT(camera.ScreenFrom(ahead + object.Right()).x, 800);
        EXPECT_LT(camera.ScreenFrom(ahead + object.Up()).y, 360);                    // y runs down
        for (Vector3 point : {Vector3{1, 0, 2}, Vector3{6, 2, 0}, Vector3{2, -1, 9}})
        {
            Vector3 screen = camera.ScreenFrom(point), viewport = camera.ViewportFrom(point);
            EXPECT_NEAR(screen.x, viewport.x * 1600, 0.01);
            EXPECT_LT(Distance(camera.WorldFromScreen(screen), point), 0.001);
            EXPECT_LT(Distance(camera.WorldFromViewport(viewport), point), 0.001);
            Ray ray = camera.RayThrough({screen.x, screen.y});
            // The cross product of two unit vectors is as long as the sine of the angle between
            // them, so near zero the point lies on the ray. Measuring from the ray's own origin
            // makes this hold without perspective too, where rays start at different places.
            EXPECT_LT(Length(Cross(Normalized(point - ray.origin), ray.direction)), 0.001);
        }
    }
    EXPECT_TRUE(camera.Sees({object.Position() + object.Forward() * 5, {1, 1, 1}}));
    EXPECT_FALSE(camera.Sees({object.Position() - object.Forward() * 5, {1, 1, 1}}));
    DestroyNow(object);
    ThisDevice() = before;
}

TEST(Camera, NarrowScreensSeeAsMuchToTheSides)
{
    const Device before = ThisDevice();
    SceneObject& object = Create("Camera");
    Camera& camera = object.Add<Camera>();
    // The camera stands unturned at the origin, so the corner of the view gives half the width and
    // half the height directly.
    auto half = [&](int width, int height) {             // of what is seen, ten metres ahead
        ThisDevice().width = width;
        ThisDevice().height = height;
        const Vector3 corner = camera.WorldFromViewport({1, 0, 10});
        EXPECT_LT(Distance(camera.ViewportFrom(corner), Vector3{1, 0, 10}), 0.001f);
        return Vector2{corner.x, corner.y};
    };
    for (float flat : {0.f, 6.f})
    {
        camera.SetFlat(flat);
        const Vector2 phone = half(1280, 720), slim = half(1600, 720), tablet = half(1024, 768);
        // Against the phone's 16:9, the tablet's 4:3 is narrower: it keeps the width and sees 4/3
        // of the height. The slim screen is 1.25 times as wide for its height, so it keeps the
        // height and sees more to the sides.
        EXPECT_NEAR(tablet.x, phone.x, 0.001f);
        EXPECT_NEAR(tablet.y, phone.y * 4 / 3, 0.001f);
        EXPECT_NEAR(slim.y, phone.y, 0.001f);
        EXPECT_NEAR(slim.x, phone.x * 1.25f, 0.001f);
    }
    DestroyNow(object);
    ThisDevice() = before;
}

TEST(Camera, TheDeepestWithoutATextureShowsTheWorld)
{
    SceneObject& object = Create("Cameras");
    Camera &low = object.Add<Camera>(), &high = object.Add<Camera>();
    high.SetDepth(5);
    EXPECT_EQ(Camera::Main(), Ref<Camera>(high));
    // A camera that draws into a texture no longer counts, however deep it is, so the other one
    // takes over.
    high.SetTarget(std::make_shared<Texture>(8, 8));
    EXPECT_EQ(Camera::Main(), Ref<Camera>(low));
    low.SetEnabled(false);
    // With the last candidate switched off, the result is an empty reference, which callers have
    // to test.
    EXPECT_FALSE(Camera::Main());
    DestroyNow(object);
}
