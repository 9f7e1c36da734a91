/*
 * Drives the map's camera with simulated fingers and compares where a point of land is drawn
 * before and after. The fixture loads one object with both camera components and destroys it after
 * each test. Its helpers run a frame after every finger event, so that input and camera advance
 * together, and each test lets 60 frames pass before it measures.
 */
#include "engine/Engine.h"
#include "engine/object/Content.h"
#include "engine/picture/Camera.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class MapCameraTest : public testing::Test
{
protected:
    SceneObject* map = LoadObjectsFrom(R"({ "name": "Camera", "Camera": {}, "MapCamera": {} })", "map");
    ~MapCameraTest() override { DestroyNow(*map); }

    static void Frames(int count)
    {
        for (int i = 0; i < count; i++) RunFrame(1 / 60.f);
    }
    static void Slide(Vector2 from, Vector2 way)
    {
        FingerDown(0, from);
        Frames(1);
        // Ten equal steps: a way of {-120, 40} moves the finger by {-12, 4} per frame. It stays
        // down afterwards until Release.
        for (int i = 1; i <= 10; i++)
        {
            FingerMoved(0, from + way * (float(i) / 10));
            Frames(1);
        }
    }
    static void Release()
    {
        FingerUp(0);
        Frames(1);
    }
};

}

TEST_F(MapCameraTest, LandStaysUnderTheThumbAndGlidesToAStop)
{
    Frames(60);
    Vector3 land{3, 0, 2};
    Vector3 before = Camera::Main()->ScreenFrom(land);
    Slide({before.x, before.y}, {-120, 40});
    Vector3 after = Camera::Main()->ScreenFrom(land);
    EXPECT_NEAR(after.x, before.x - 120, 6);
    EXPECT_NEAR(after.y, before.y + 40, 6);
    Release();
    Frames(120);
    Vector3 still = map->Position();
    uint32_t changes = PictureChanges();
    Frames(60);
    EXPECT_EQ(map->Position(), still);
    EXPECT_EQ(PictureChanges(), changes);
}

TEST_F(MapCameraTest, OneThumbBringsTheLandNearer)
{
    Frames(60);
    float height = map->Position().y;
    // The short tap before the slide makes one finger zoom; without it the slide would drag the
    // land.
    FingerDown(0, {400, 300});
    Frames(1);
    Release();
    Slide({400, 300}, {0, 60});
    EXPECT_LT(map->Position().y, height * 0.85f);
    Release();
}

TEST_F(MapCameraTest, AScriptPutsTwoFingersOnTheLandAndPullsItNearer)
{
    Frames(60);
    float height = map->Position().y;
    ScriptRunner& script = map->Add<ScriptRunner>();
    // The fingers go from 0.2 to 0.5 apart.
    script.PlayText("finger 1 0.4 0.5\nfinger 2 0.6 0.5\nfinger 2 0.9 0.5 0.3\nlift 1\nlift 2", "pinch");
    while (!script.HasEnded()) Frames(1);
    EXPECT_EQ(script.Status(), 0);
    EXPECT_LT(map->Position().y, height * 0.7f);
}
