// Draws the game's map from the model of the country: map TEXTURES SPRITES
// It is seen from the south, but stretched, so that a metre is as long from north to south as from east to west. So places lie where the map's points say.
#include "art/map/Cutout.h"
#include "engine/Engine.h"
#include "engine/base/Json.h"
#include "engine/object/Content.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "engine/window/Display.h"
#include <cstdio>
#include <filesystem>
#include <stb/stb_image_write.h>

using namespace engine;

// The part of the country that the map shows, in metres; a metre is ten of its points.
static constexpr float West = -52, East = 47, South = -40, North = 47;
static constexpr float Down = 50;                        // degrees: how far the camera looks down
// The land is in memory twice, once for the graphics card. Both together stay below 32 MB.
static constexpr int TexelsPerMetre = 20, UnitsPerMetre = 24, Tiles = 3, Finer = 2, JpegQuality = 86;

class MapPainter
{
public:
    explicit MapPainter(Display& display) : display(display)
    {
        country = LoadObjects("/places/country");
        if (!country) throw std::runtime_error("there is no country");
        places = country->FindPart("Places");
        country->FindPart("Clouds")->SetActive(false);
        country->FindPart("Rim")->SetActive(false);
        sun = country->FindPart("Sun")->Get<Sun>();
        air = country->FindPart("Air")->Get<Surroundings>();
        country->FindPart("Camera")->SetActive(false);
        focus = &Create("Focus");
        air->SetFocus(focus);
        eye = &Create("Eye");
        eye->Add<Camera>().SetRange(1, 400);
    }

    // The whole land, without the places that come and go.
    std::shared_ptr<Texture> Land()
    {
        Air clear = air->Air();
        clear.fogMost = clear.vignette = 0;
        air->SetAir(clear);
        Stretch(*country);
        for (const char* passing : {"camp", "cargo"}) places->FindPart(passing)->SetActive(false);
        constexpr float wide = (East - West) / Tiles, deep = (North - South) / Tiles;
        constexpr int columns = int(wide * TexelsPerMetre), rows = int(deep * TexelsPerMetre);
        auto land = std::make_shared<Texture>(columns * Tiles, rows * Tiles);
        for (int row = 0; row < Tiles; row++)
            for (int column = 0; column < Tiles; column++)   // drawn one by one, so that each has fine shadows
            {
                std::shared_ptr<Texture> tile = Flat({West + wide * (float(column) + 0.5f), 0, North - deep * (float(row) + 0.5f)}, wide, deep, columns * Finer, rows * Finer);
                for (int y = 0; y < rows; y++)
                    for (int x = 0; x < columns; x++) land->Set(column * columns + x, row * rows + y, Mean(*tile, x, y));
            }
        FadeEdges(*land);
        return land;
    }
    // A closer look at a place.
    std::shared_ptr<Texture> Look(SceneObject& place)
    {
        place.SetActive(true);
        Camera& camera = *eye->Get<Camera>();
        camera.SetFlat(0);
        camera.SetLens(30);
        eye->SetRotation(Rotation(36, 0, 0));
        Vector3 at = place.Position() + Vector3{0, 0.5f, 0};
        eye->SetPosition(at - eye->Forward() * 15);
        focus->SetPosition(at);
        sun->SetShadowReach(12);
        return display.Picture(camera, 420, 504);
    }
    // One thing without its surroundings. The point on which it stands is the middle of the picture.
    Cutout Alone(const std::string& mesh, float size, float turn, float wide, float deep)
    {
        country->SetActive(false);
        SceneObject& thing = *LoadObjectsFrom("{ \"name\": \"Thing\", \"children\": [ { \"angles\": [0, " + std::to_string(turn) + ", 0], \"scale\": " + std::to_string(size) +
                                              ", \"MeshRenderer\": { \"_mesh\": \"" + mesh + "\" } } ] }", "map");
        SceneObject& light = *LoadObjectsFrom(R"({ "name": "Light", "Sun": { "_color": "#FFDEAD", "_strength": 3.1 }, "angles": [42, 56, 0],
            "Surroundings": { "_air": { "fogMost": 0, "vignette": 0 } } })", "map");
        Stretch(thing);
        Camera& camera = *eye->Get<Camera>();
        std::shared_ptr<Texture> seen[2];
        for (int i = 0; i < 2; i++)
        {
            camera.SetBackground(i ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1});
            seen[i] = Flat({}, wide, deep, int(wide * UnitsPerMetre) * 2, int(deep * UnitsPerMetre) * 2);
        }
        DestroyNow(thing);
        DestroyNow(light);
        country->SetActive(true);
        return Cutout(*seen[0], *seen[1]);
    }
    const std::vector<SceneObject*>& Places() const { return places->Children(); }

private:
    static void Stretch(SceneObject& what) { what.SetLocalScale({1, 1, 1 / std::sin(Down * ToRadians)}); }
    std::shared_ptr<Texture> Flat(Vector3 middle, float wide, float deep, int width, int height)
    {
        middle.z /= std::sin(Down * ToRadians);
        Camera& camera = *eye->Get<Camera>();
        camera.SetFlat(deep / 2);
        eye->SetRotation(Rotation(Down, 0, 0));
        eye->SetPosition(middle - eye->Forward() * 150);
        focus->SetPosition(middle);
        sun->SetShadowReach(wide * 0.8f);
        return display.Picture(camera, width, height);
    }
    static Color Mean(const Texture& fine, int x, int y)
    {
        Color sum{0, 0, 0, 0};
        for (int i = 0; i < Finer * Finer; i++)
        {
            Color c = fine.Get(x * Finer + i % Finer, y * Finer + i / Finer);
            sum = {sum.r + c.r, sum.g + c.g, sum.b + c.b, 1};
        }
        constexpr float share = 1.0f / (Finer * Finer);
        return {sum.r * share, sum.g * share, sum.b * share, 1};
    }
    // At its edges the land disappears in mist.
    static void FadeEdges(Texture& land)
    {
        constexpr float reach = 150;
        constexpr Color mist{0.83f, 0.87f, 0.86f, 1};
        for (int y = 0; y < land.Height(); y++)
            for (int x = 0; x < land.Width(); x++)
            {
                float edge = float(std::min({x, y, land.Width() - 1 - x, land.Height() - 1 - y}));
                if (edge >= reach) continue;
                float share = 1 - edge / reach;
                land.Set(x, y, Lerp(land.Get(x, y), mist, share * share * 0.95f));
            }
    }

    Display& display;
    SceneObject *country, *places, *focus, *eye;
    Ref<Sun> sun;
    Ref<Surroundings> air;
};

static void WriteJpeg(const Texture& picture, const std::string& file)
{
    std::vector<uint8_t> bytes;
    for (uint32_t texel : picture.Texels())
        for (int shift : {0, 8, 16}) bytes.push_back(uint8_t(texel >> shift));
    if (!stbi_write_jpg(file.c_str(), picture.Width(), picture.Height(), 3, bytes.data(), JpegQuality)) throw std::runtime_error(file + " can't be written");
}

int main(int count, char** words)
{
    if (count < 3) return std::puts("map TEXTURES SPRITES"), 1;
    const std::string textures = words[1], sprites = words[2];
    try
    {
        for (const std::string& folder : {textures, sprites}) std::filesystem::create_directories(folder);
        StartEngine();
        Display display({.width = 64, .height = 36, .offscreen = true, .shadows = 4096});
        MapPainter painter(display);
        for (SceneObject* place : painter.Places()) WriteJpeg(*painter.Look(*place), textures + "/place-" + place->Name() + ".jpg");
        struct Thing { const char *name, *mesh; float size, turn, wide, deep; };
        for (const Thing& t : {Thing{"cloud", "cloud-2", 1, 10, 14, 11}, {"cloud-small", "cloud-3", 1, 40, 8, 6}, {"camp", "mark-camp", 1.25f, 160, 6, 7}, {"cargo", "mark-cargo", 1.25f, 170, 6, 10}})
            painter.Alone(t.mesh, t.size, t.turn, t.wide, t.deep).Write(sprites + "/" + t.name + ".svg", int(t.wide * UnitsPerMetre), int(t.deep * UnitsPerMetre));
        WriteJpeg(*painter.Land(), textures + "/country.jpg");   // last, since the build takes this file as a sign that all are done
    }
    catch (const std::exception& problem)
    {
        std::fprintf(stderr, "map: %s\n", problem.what());
        return 1;
    }
}
