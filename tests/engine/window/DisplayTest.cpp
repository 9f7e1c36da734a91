/*
 * Draws small scenes in memory at 160 by 90 pixels and judges them by brightness, exact colours,
 * visibility and the number of pictures drawn. One Display serves the whole suite, while each test
 * builds its own Scene, whose destructor clears the object tree for the next. Tests about what is
 * seen call Picture directly; tests about when something is drawn run frames and compare
 * PicturesDrawn. Device size and picture quality are global, so they are set before each test or
 * put back after a change.
 */
#include "engine/base/Log.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/frame/Frame.h"
#include "engine/input/Device.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/PictureCost.h"
#include "engine/picture/Quads.h"
#include "engine/picture/Surroundings.h"
#include "engine/window/Display.h"
#include <SDL.h>
#include <gtest/gtest.h>

using namespace engine;

namespace {

// Exists only between SetUpTestSuite and TearDownTestSuite. Scene dereferences it, so a Scene can
// be made only inside a DisplayTest.
std::unique_ptr<Display> shared;                         // opening one takes a while

// A white block under a camera that looks straight ahead at it, drawn in memory.
struct Scene
{
    Display& display = *shared;
    // The order of these members matters: the root must exist before its children, and those
    // before their components.
    SceneObject &root = Create("Root"), &eye = Create("Eye", &root), &block = Create("Block", &root);
    Camera& camera = eye.Add<Camera>();
    MeshRenderer& renderer = block.Add<MeshRenderer>();

    Scene()
    {
        Create("Sun", &root).Add<Sun>();
        auto mesh = std::make_shared<Mesh>();
        // A square 2 m wide. Its corners run so that the normal becomes (0, 0, -1), towards the
        // camera, which looks along positive z; the two triangles share the edge from 0 to 2.
        mesh->vertices = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
        mesh->parts = {{0, 1, 2, 0, 2, 3}};
        mesh->RecalculateNormals();
        mesh->RecalculateBounds();
        renderer.SetMesh(mesh);
        block.SetPosition({0, 0, 10});
        Properties flat;
        // Keeps the light out of the measured brightness. The test about the sun takes this
        // override away again.
        flat.SetFloat("_Flat", 1);
        renderer.SetOverrides(flat);
        Air air;
        // No fog, and black where nothing stands: the tests that expect less than 0.1 beside the
        // block rely on it.
        air.fogMost = 0;
        air.fog = {0, 0, 0};
        root.Add<Surroundings>().SetAir(air);
    }
    // The display outlives the scene, so the objects have to be gone at once, before the next test
    // draws.
    ~Scene() { DestroyNow(root); }
    // The mean of the three channels, so pure red counts as a third. The position is cut to whole
    // pixels and must lie within the picture.
    static float Brightness(const Texture& picture, Vector3 at)
    {
        Color c = picture.Get(int(at.x), int(at.y));
        return (c.r + c.g + c.b) / 3;
    }
};

class DisplayTest : public testing::Test
{
protected:
    static void SetUpTestSuite() { shared = std::make_unique<Display>(Display::Wish{.width = 160, .height = 90, .offscreen = true}); }
    static void TearDownTestSuite() { shared.reset(); }
    void SetUp() override { ThisDevice().width = 160, ThisDevice().height = 90; }    // the shared one's
};

}

TEST_F(DisplayTest, ShowsThingsWhereTheCameraSaysTheyAre)
{
    Scene scene;
    // Off the centre on both axes, so that a mirrored or upside-down picture fails. The block
    // covers x from 0.2 to 2.2 and y from -0.2 to 1.8; the point (-1.2, -0.8) checked below lies
    // outside and must be dark.
    scene.block.SetPosition({1.2f, 0.8f, 10});
    auto picture = scene.display.Picture();
    ASSERT_EQ(picture->Width(), 160);
    EXPECT_GT(scene.Brightness(*picture, scene.camera.ScreenFrom(scene.block.Position())), 0.5f);
    EXPECT_LT(scene.Brightness(*picture, scene.camera.ScreenFrom({-1.2f, -0.8f, 10})), 0.1f);
    EXPECT_TRUE(scene.renderer.IsVisible());

    auto small = scene.display.Picture(scene.camera, 64, 64);                        // into a texture: the same way up
    Vector3 at = scene.camera.ViewportFrom(scene.block.Position());
    // The square picture shows the same height as the screen but less width, so the distance from
    // the middle grows by 16/9. A viewport x of 0.6 lands at pixel 43, not at 38.
    EXPECT_GT(scene.Brightness(*small, {32 + (at.x - 0.5f) * 64 * 16 / 9, at.y * 64, 0}), 0.5f);
}

TEST_F(DisplayTest, WhatOnlyAPhotoShowsIsVisibleToo)
{
    Scene scene;
    // Behind the main camera. Only the photographer, turned by 180 degrees, has the block in view,
    // and it draws into a texture instead of the screen.
    scene.block.SetPosition({0, 0, -10});
    EXPECT_FALSE(scene.renderer.IsVisible());
    Camera& photographer = Create("Photographer", &scene.root).Add<Camera>();
    photographer.SetTarget(std::make_shared<Texture>(16, 16, Color{}));
    photographer.Object().SetAngles({0, 180, 0});
    EXPECT_TRUE(scene.renderer.IsVisible());
}

TEST_F(DisplayTest, APhotoThatIsTooLargeSpoilsNothingElse)
{
    Scene scene;
    // Over a million texels wide, which is more than graphics cards take.
    Create("Photographer", &scene.root).Add<Camera>().SetTarget(std::make_shared<Texture>(1 << 20, 1));
    LogCapture log;
    const int drawn = scene.display.PicturesDrawn();
    for (int i = 1; i <= 3; i++)
    {
        // The block moves each time so that every frame has a reason to draw. The count must rise
        // by exactly one per frame, and the failing photo is logged once and not three times.
        scene.block.SetPosition({0, 0, 10 + float(i)});
        RunFrame(0.02f);
        EXPECT_EQ(scene.display.PicturesDrawn(), drawn + i);
    }
    EXPECT_EQ(log.Lines().size(), 1u);
    EXPECT_GT(scene.Brightness(*scene.display.Picture(), {80, 45, 0}), 0.5f);
}

// Phones show their keyboard while the system is told that somebody writes.
TEST_F(DisplayTest, TheKeyboardIsThereWhileAFieldIsWrittenIn)
{
    Scene scene;
    InputField& field = Create("Name", &scene.root).Add<InputField>();
    // HandleEvents runs first because it is there that the display brings SDL's text input in line
    // with the focused field. It has to return true as well.
    auto isOpen = [&] { return scene.display.HandleEvents() && SDL_IsTextInputActive(); };
    EXPECT_FALSE(isOpen());
    field.Focus();
    EXPECT_TRUE(isOpen());
    // Asked twice, since a further round of events must not close the keyboard again.
    EXPECT_TRUE(isOpen());
    EndTyping();
    EXPECT_FALSE(isOpen());
    field.Focus();
    EXPECT_TRUE(isOpen());
    SDL_StopTextInput();                                 // the player has closed the keyboard
    // Here the display follows the keyboard: it takes the focus from the field instead of opening
    // the keyboard anew.
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(FocusedField());
}

TEST_F(DisplayTest, DrawsOnlyWhenSomethingChanged)
{
    Scene scene;
    auto paint = std::make_shared<Material>();
    scene.renderer.SetMaterial(paint);
    // Draws what is new in the scene, so that the count taken next is a settled one.
    RunFrame(0.02f);
    int drawn = scene.display.PicturesDrawn();
    for (int i = 0; i < 10; i++) RunFrame(0.02f);
    EXPECT_EQ(scene.display.PicturesDrawn(), drawn);
    scene.block.SetPosition({0.5f, 0, 10});
    RunFrame(0.02f);
    EXPECT_EQ(scene.display.PicturesDrawn(), drawn + 1);
    // The renderer isn't told; it shares the material, and the change in the material alone has to
    // cause a picture.
    paint->SetColor("_MainColor", {1, 0, 0});
    RunFrame(0.02f);
    EXPECT_EQ(scene.display.PicturesDrawn(), drawn + 2);
}

TEST_F(DisplayTest, NothingIsDrawnAnewForWhatMovesBehindAWindow)
{
    Scene scene;
    Quads window;
    window.atlas = std::make_shared<Texture>(4, 4, Color{});
    window.vertices = {{0, 0}, {160, 0}, {160, 90}, {0, 90}};
    // Tells the display that nothing of the world can be seen behind these quads, so changes there
    // need no picture.
    window.coversWorld = true;
    window.Changed();
    RunFrame(0.02f);
    int drawn = scene.display.PicturesDrawn();
    auto drawsFor = [&](auto change) {
        change();
        RunFrame(0.02f);
        return std::exchange(drawn, scene.display.PicturesDrawn()) != drawn;
    };
    EXPECT_FALSE(drawsFor([&] { scene.block.SetPosition({0.5f, 0, 10}); }));
    EXPECT_TRUE(drawsFor([&] { window.Changed(0, 1); }));
    // The range is empty, so it is the new order alone that asks for a picture.
    EXPECT_TRUE(drawsFor([&] { window.order++, window.Changed(0, 0); }));
    EXPECT_FALSE(drawsFor([&] { scene.block.SetPosition({0, 0, 10}); }));
    EXPECT_TRUE(drawsFor([&] { scene.display.Restore(); }));
    EXPECT_TRUE(drawsFor([&] { window.coversWorld = false, window.Changed(); }));
    // The same move as in the first case. It counts now because the quads no longer cover the
    // world.
    EXPECT_TRUE(drawsFor([&] { scene.block.SetPosition({0.5f, 0, 10}); }));
}

TEST_F(DisplayTest, AVeilOverTheWorldIsAsThinAsItShouldBe)
{
    Scene scene;
    Quads veil;
    veil.atlas = std::make_shared<Texture>(4, 4, Color{1, 1, 1, 1});
    // 0x40 is 64 of 255, about 0.25, in the colour channels and in alpha. Over black the result
    // has to be 0.25; were the colour multiplied by alpha once more, it would be about 0.06.
    for (Vector2 corner : {Vector2{0, 0}, Vector2{160, 0}, Vector2{160, 90}, Vector2{0, 90}}) veil.vertices.push_back({corner.x, corner.y, 0, 0, 0x40404040});
    veil.Changed();
    EXPECT_NEAR(scene.Brightness(*scene.display.Picture(), {2, 2, 0}), 0.25f, 0.02f);
}

TEST_F(DisplayTest, ALostContextLeavesNoTrace)
{
    Scene scene;
    auto paint = std::make_shared<Material>();
    paint->SetColor("_MainColor", {1, 0.5f, 0});
    scene.renderer.SetMaterial(paint);
    auto before = scene.display.Picture();
    // Everything on the graphics card has to be built again from what the program still holds,
    // down to the same texels.
    scene.display.Restore();
    EXPECT_EQ(scene.display.Picture()->Texels(), before->Texels());
    scene.renderer.OwnMesh().vertices[0].x = -3;                                     // still readable, and still drawn after a change
    scene.renderer.OwnMesh().Changed();
    auto after = scene.display.Picture();
    EXPECT_NE(after->Texels(), before->Texels());
    // Packed before the plain vertices are cleared, because it is made from them. After that, the
    // packed form is all that Restore can draw from.
    scene.renderer.OwnMesh().packed = PackVertices(scene.renderer.OwnMesh());
    scene.renderer.OwnMesh().vertices.clear();
    scene.display.Restore();
    EXPECT_EQ(scene.display.Picture()->Texels(), after->Texels());
}

// On its way into the fog a thing dissolves into its far form, without a hole through which one would see the black behind it.
TEST_F(DisplayTest, AThingTakesItsFarFormStepByStep)
{
    Scene scene;
    Mesh& mesh = scene.renderer.OwnMesh();                                           // white from near, red from afar
    mesh.vertices.insert(mesh.vertices.end(), mesh.vertices.begin(), mesh.vertices.end());
    mesh.normals.insert(mesh.normals.end(), mesh.normals.begin(), mesh.normals.end());
    // Corners 0 to 3 keep the default white and 4 to 7 are red. The far form uses the second four
    // in the same pattern as the near one uses the first.
    mesh.colors = {{}, {}, {}, {}, {1, 0, 0}, {1, 0, 0}, {1, 0, 0}, {1, 0, 0}};
    mesh.far = {4, 5, 6, 4, 6, 7};
    mesh.Changed();
    // Gives the part of red among the 100 pixels in the middle. White has green in it and red has
    // none, which tells them apart; the check on the red channel fails for a pixel that shows
    // neither form but the black behind. With fogMost at 0 the fog's distances steer the change
    // without tinting anything.
    auto redShare = [&](float fogFrom) {                                             // the block stands 5 m before the focus
        Air air;
        air.fogMost = 0;
        air.fogStart = air.fogEnd = fogFrom;
        scene.root.Get<Surroundings>()->SetAir(air);
        auto picture = scene.display.Picture();
        int red = 0, white = 0;
        for (int y = 40; y < 50; y++)
            for (int x = 75; x < 85; x++)
            {
                Color color = picture->Get(x, y);
                (color.g > 0.3f ? white : red)++;
                EXPECT_GT(color.r, 0.3f) << x << " " << y;
            }
        return float(red) / float(red + white);
    };
    EXPECT_EQ(redShare(6), 0);
    float share = 0;
    // Runs through 5, 4.5, 4 and 3.5. As the fog comes nearer, the red share may stay equal or
    // grow but never fall.
    for (float fogFrom = 5; fogFrom > 3; fogFrom -= 0.5f)                            // one of both is always whole: nobody looks through
    {
        const float now = redShare(fogFrom);
        EXPECT_GE(now, share) << fogFrom;
        share = now;
    }
    EXPECT_EQ(redShare(2), 1);
}

TEST_F(DisplayTest, MeshesOverTheLimitOfShortIndicesAreWhole)
{
    Scene scene;
    Mesh& mesh = scene.renderer.OwnMesh();
    // More corners than the 65536 that 16 bits can number. An index of 70000 cut to 16 bits would
    // become 4464, one of these points; as they all lie in one place, the block would shrink to
    // nothing and the middle stay dark.
    std::vector<Vector3> behind(70000, {0, 0, 5});
    mesh.vertices.insert(mesh.vertices.begin(), behind.begin(), behind.end());
    // The normals move along with the vertices, or the block's corners would get those of other
    // points.
    mesh.normals.insert(mesh.normals.begin(), behind.size(), {0, 0, -1});
    for (uint32_t& corner : mesh.parts[0]) corner += 70000;
    mesh.Changed();
    EXPECT_GT(scene.Brightness(*scene.display.Picture(), {80, 45, 0}), 0.5f);
}

TEST_F(DisplayTest, TheInterfaceLiesOverTheWorldInItsOrder)
{
    Scene scene;
    auto white = std::make_shared<Texture>(4, 4, Color{});
    Quads above, below;
    for (Quads* quads : {&above, &below})
    {
        quads->atlas = white;
        // The lowest byte is red and the highest is alpha.
        uint32_t color = quads == &above ? 0xFF0000FF : 0xFF00FF00;                  // red over green
        quads->vertices = {{10, 10, 0, 0, color}, {30, 10, 9, 0, color}, {30, 20, 9, 9, color}, {10, 20, 0, 9, color}};
        quads->Changed();
    }
    above.order = 2;
    auto picture = scene.display.Picture();
    EXPECT_EQ(picture->Get(20, 15), (Color{1, 0, 0}));
    // Five rows outside the rectangle, which ends at y = 20.
    EXPECT_NE(picture->Get(20, 25), (Color{1, 0, 0}));
    // Neither this nor coversWorld below is followed by Changed, yet the next picture has to show
    // it.
    above.visible = false;
    EXPECT_EQ(scene.display.Picture()->Get(20, 15), (Color{0, 1, 0}));
    below.coversWorld = true;
    // The small rectangle is nowhere near the middle, but the world, and with it the white block,
    // is left out of the whole picture.
    EXPECT_EQ(scene.display.Picture()->Get(80, 45), (Color{0, 0, 0}));
}

// Only a part of a picture that is mostly empty goes to the card; the rest follows once something stands there.
TEST_F(DisplayTest, APictureThatFillsUpIsWholeAllTheWhile)
{
    Scene scene;
    auto atlas = std::make_shared<Texture>(8, 64);
    // Colours the rows from "from" up to but without "to", each 8 texels wide, and reports just
    // these rows as changed.
    auto fill = [&](int from, int to, uint32_t color) {
        std::fill(atlas->Texels().begin() + from * 8, atlas->Texels().begin() + to * 8, color);
        atlas->ChangedRows(from, to);
    };
    Quads quads;
    quads.atlas = atlas;
    quads.vertices = {{0, 0, 0, 0}, {64, 0, 65535, 0}, {64, 64, 65535, 65535}, {0, 64, 0, 65535}};                      // a row a pixel
    // With the world left out, an empty row shows as black.
    quads.coversWorld = true;
    quads.Changed();
    auto seenAt = [&](int y) { return scene.display.Picture()->Get(32, y); };
    const Color red{1, 0, 0}, green{0, 1, 0}, nothing{0, 0, 0};
    fill(2, 10, 0xFF0000FF);
    for (auto [y, color] : {std::pair(0, nothing), {5, red}, {12, nothing}, {40, nothing}, {63, nothing}}) EXPECT_EQ(seenAt(y), color) << y;
    // Close to the rows already there, while the next fill is far from them. Each time the earlier
    // rows must stay and the gap between must remain empty.
    fill(11, 13, 0xFF00FF00);
    for (auto [y, color] : {std::pair(5, red), {12, green}, {15, nothing}}) EXPECT_EQ(seenAt(y), color) << y;
    fill(50, 60, 0xFF00FF00);
    for (auto [y, color] : {std::pair(5, red), {12, green}, {40, nothing}, {55, green}, {63, nothing}}) EXPECT_EQ(seenAt(y), color) << y;
    // Now the rows have to come from the atlas's own texels, not from what was sent piece by
    // piece.
    scene.display.Restore();
    for (auto [y, color] : {std::pair(5, red), {12, green}, {55, green}}) EXPECT_EQ(seenAt(y), color) << y;
}

TEST_F(DisplayTest, TheSunShinesInTheVeryFirstPicture)
{
    Scene scene;
    // Takes the flat override away, so that the light matters.
    scene.renderer.SetOverrides({});
    scene.root.GetInChildren<Sun>()->Object().SetAngles({10, 0, 0});                 // onto the side that the camera sees
    // Makes the next picture the first one drawn from scratch, with nothing left over from earlier
    // ones that could hide a missing sun.
    scene.display.Restore();
    auto picture = scene.display.Picture();
    float lit = scene.Brightness(*picture, {80, 45, 0});
    scene.root.GetInChildren<Sun>()->SetStrength(0);
    EXPECT_GT(lit, 1.3f * scene.Brightness(*scene.display.Picture(), {80, 45, 0}));
}

TEST_F(DisplayTest, WhatStandsBeforeTheFocusGivesWay)
{
    Scene scene;
    SceneObject& player = Create("Player", &scene.root);
    scene.root.Get<Surroundings>()->SetFocus(player);
    scene.camera.SetSight(1.5f);
    // Averages the 8 by 8 pixels around the middle, so a block that is only partly dissolved gives
    // a value in between. The frame of a whole second comes before the picture.
    auto middle = [&](float playerAt) {                  // how much of the block is still there
        player.SetPosition({0, -1, playerAt});
        RunFrame(1);
        auto picture = scene.display.Picture();
        float sum = 0;
        for (int x = 76; x < 84; x++)
            for (int y = 41; y < 49; y++) sum += scene.Brightness(*picture, {float(x), float(y), 0});
        return sum / 64;
    };
    // At 8 the player stands in front of the block, which is at 10, so nothing hides the player
    // and the block stays whole. At 20 the block is in between and has to give way.
    float whole = middle(8);
    EXPECT_GT(whole, 0.5f);
    EXPECT_LT(middle(20), whole * 0.5f);
    // What casts no shadow is exempt and looks exactly as it did with the player in front.
    scene.renderer.SetCastsShadow(false);                // as the ground does
    EXPECT_FLOAT_EQ(middle(20), whole);
}

TEST_F(DisplayTest, ACrownGivesWayAsOne)
{
    for (const bool isCrown : {false, true})
    {
        Scene scene;
        // A copy, so that the finish belongs to this mesh alone.
        auto mesh = std::make_shared<Mesh>(*scene.renderer.GetMesh());
        mesh->finish.assign(4, {.leaf = uint8_t(isCrown ? 100 : 0)});
        scene.renderer.SetMesh(mesh);
        SceneObject& player = Create("Player", &scene.root);
        player.SetPosition({0, -1, 20});
        scene.root.Get<Surroundings>()->SetFocus(player);
        scene.camera.SetSight(0.7f);
        RunFrame(1);
        const auto picture = scene.display.Picture();
        // The line from the camera to the player passes the block at (0, -0.5). The middle is 0.5
        // m from it and goes in both cases; the corner at (0.9, 0.9) is about 1.7 m away and goes
        // only if the leaf value makes the block vanish as one.
        EXPECT_LT(scene.Brightness(*picture, scene.camera.ScreenFrom({0, 0, 10})), 0.1f);
        EXPECT_EQ(scene.Brightness(*picture, scene.camera.ScreenFrom({0.9f, 0.9f, 10})) < 0.1f, isCrown);
    }
}

TEST_F(DisplayTest, LowQualityDrawsTheWorldSmallerButWhole)
{
    Scene scene;
    scene.block.SetPosition({1.2f, 0.8f, 10});
    // The setting is global, so it returns to High as soon as the picture is taken. The points
    // below are in pixels of the full 160 by 90, so the picture must keep that size however small
    // the world was drawn.
    SetPictureQuality(Quality::Low);
    auto picture = scene.display.Picture();
    SetPictureQuality(Quality::High);
    EXPECT_GT(scene.Brightness(*picture, scene.camera.ScreenFrom(scene.block.Position())), 0.5f);
    EXPECT_LT(scene.Brightness(*picture, scene.camera.ScreenFrom({-1.2f, -0.8f, 10})), 0.1f);
}

TEST(PictureCost, GrowsWithTheQuality)
{
    for (auto [quality, shadows] : {std::pair(Quality::Low, 512), {Quality::Middle, 1024}, {Quality::High, 1536}})
    {
        // A copy of the cost from the round before, which is why the order runs from low to high.
        // In the first round it is whatever was set earlier, so Low is exempt from the comparison.
        // The loop ends at High.
        PictureCost lower = CurrentPictureCost();
        SetPictureQuality(quality);
        EXPECT_EQ(CurrentPictureCost().shadows, shadows);
        EXPECT_TRUE(quality == Quality::Low || CurrentPictureCost().particles > lower.particles);
    }
}
