/*
 * Sets up one picture in the engine's scene from calls given in the picture's own axes, and takes
 * it down again when the Stage is destroyed. Camera, lights and air become scene objects, while
 * models, ground, water and sky become things of the scenery; both are noted on creation for the
 * destructor. Look, Sun or Floodlight, and Breathe also leave eye, toSun, air and focus behind,
 * from which Sky works out its colours, so they have to come before it. Put gathers dark spots
 * that Ground reads later. Visible light and mist collect in one Haze renderer.
 */
#include "art/pictures/Stage.h"
#include "art/models/Finished.h"
#include "engine/object/Content.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Flats.h"
#include "engine/picture/Light.h"
#include "engine/picture/Scenery.h"

namespace art {

// Turns places of the stage into the engine's, whose x runs the other way.
static engine::Vector3 There(vec3 v) { return {-v.x, v.y, v.z}; }
static engine::Color There(vec3 c, float strength) { return {c.r, c.g, c.b, strength}; }
// Mirrors x before and after the matrix: entries in which exactly one of row and column is 0
// change sign, the rest stay. A move of 2 to the right becomes -2 and a turn about y runs the
// other way, but the model itself isn't turned inside out.
static engine::Matrix There(const mat4& m)
{
    engine::Matrix matrix;
    for (int column = 0; column < 4; column++)
        for (int row = 0; row < 4; row++) matrix.m[column * 4 + row] = m[column][row] * ((column == 0) != (row == 0) ? -1.0f : 1.0f);
    return matrix;
}

// Draws all that one can see through: halos, mist and beams.
class Haze : public engine::FlatRenderer
{
public:
    // What the sizes mean depends on the list: discs use `width` as a radius, beams run from `at`
    // to `to`, and pools take `width` and `depth` as halves. `shape` doesn't own its text, so it
    // must point to something that lives on, such as a literal.
    struct Piece { std::string_view shape; engine::Vector3 at, to; float width, depth; uint32_t color; bool glows; };
    std::vector<Piece> discs, beams, pools;

    // Pieces may lie anywhere in the picture, so the box is far larger than the sky dome with its
    // radius of 300.
    engine::Box Bounds() const override { return {{}, {1e4f, 1e4f, 1e4f}}; }
    void Draw(engine::Flats& to) override
    {
        for (const Piece& p : discs) to.AddFacing(p.at, p.width, p.width, 0, engine::FindSpot(p.shape), p.color, p.glows);
        for (const Piece& p : beams) to.AddRibbon(p.at, p.to, p.width, p.width, engine::FindSpot(p.shape), p.color, p.color, p.glows);
        for (const Piece& p : pools)
        {
            // The four corners share the height of `at`, so the pool lies flat. Halves of 2 and 3
            // give a patch 4 wide and 6 deep.
            engine::Vector3 x{p.width, 0, 0}, z{0, 0, p.depth};
            to.Add({p.at - x + z, p.at + x + z, p.at + x - z, p.at - x - z}, engine::FindSpot(p.shape), p.color, p.glows);
        }
    }
};
COMPONENT(Haze)

Model Make(const Shape& shape) { return std::make_shared<engine::Mesh>(Finished(shape)); }

Model Ready(const std::string& name)
{
    Model model = engine::FindMesh(name);
    if (!model) throw std::runtime_error("there is no model \"" + name + "\"");
    if (model->bones.empty()) return model;
    // The bones are taken out of a copy, because the mesh that was found is shared with whoever
    // else uses it. A mesh without bones is handed out as it is, so callers mustn't change it.
    model = std::make_shared<engine::Mesh>(*model);
    model->bones.clear();
    model->skeleton.clear();
    return model;
}
std::vector<Model> Family(const std::string& name, int count)
{
    std::vector<Model> models;
    // The first has no number and the second ends in "-2". If one name is missing, Ready throws
    // and no list comes back.
    for (int i = 0; i < count; i++) models.push_back(Ready(i ? name + "-" + std::to_string(i + 1) : name));
    return models;
}

vec3 Ramp(float height, const std::vector<std::pair<float, vec3>>& colors)
{
    // Heights must ascend and the list mustn't be empty. With colours at 0.02 and 0.2, a height of
    // 0.11 lies halfway and gets an even mix; below the first height there is just the first
    // colour, above the last just the last.
    for (size_t i = 0; i < colors.size(); i++)
        if (height < colors[i].first) return i ? mix(colors[i - 1].second, colors[i].second, smoothstep(colors[i - 1].first, colors[i].first, height)) : colors[0].second;
    return colors.back().second;
}

// The haze needs no line of its own: its object was made by Add and goes with the others.
Stage::~Stage()
{
    for (int thing : things) engine::AllScenery().RemoveThing(thing);
    for (engine::SceneObject* object : objects) engine::DestroyNow(*object);
}

engine::SceneObject& Stage::Add(const std::string& name, vec3 at)
{
    engine::SceneObject& object = engine::Create(name);
    object.SetPosition(There(at));
    objects.push_back(&object);
    return object;
}

// ---- eye and light

void Stage::Look(vec3 from, vec3 at, float lens)
{
    // Sky centres its dome here.
    eye = from;
    engine::SceneObject& object = Add("Camera", from);
    object.LookAt(There(at));
    engine::Camera& camera = object.Add<engine::Camera>();
    camera.SetLens(lens);
    // The far end has to stay beyond the sky dome, whose radius is 300.
    camera.SetRange(0.2f, 420);
}

void Stage::Sun(vec3 from, vec3 color, float strength, float shadowReach)
{
    // `from` is a direction, so its length doesn't matter, but it mustn't be zero. It stays in the
    // stage's axes for Sky and ToSun.
    toSun = glm::normalize(from);
    engine::SceneObject& object = Add("Sun", vec3(0));
    object.SetForward(There(-toSun));
    engine::Sun& sun = object.Add<engine::Sun>();
    sun.SetTint(There(color, 1));
    sun.SetStrength(strength);
    sun.SetShadowReach(shadowReach);
}

void Stage::Floodlight(vec3 from, vec3 at, vec3 color, float strength, float reach, float cone)
{
    // Takes the sun's place for Sky and ToSun, too. Whichever of Sun and Floodlight is called last
    // decides.
    toSun = glm::normalize(from - at);
    engine::SceneObject& object = Add("Floodlight", from);
    object.LookAt(There(at));
    object.Add<engine::Floodlight>().Shine(There(color, 1), strength, reach, cone);
}

void Stage::Breathe(engine::Air wanted, vec3 from)
{
    air = wanted;
    focus = from;
    // `fillFrom` is a direction in the stage's axes and is mirrored like a place. This changes the
    // Stage's own copy.
    air.fillFrom.x = -air.fillFrom.x;
    engine::SceneObject& object = Add("Air", from);
    engine::Surroundings& surroundings = object.Add<engine::Surroundings>();
    surroundings.SetAir(air);
    surroundings.SetFocus(&object);
}

void Stage::Lamp(vec3 place, float reach, vec3 color, float strength)
{
    engine::Lamp& lamp = Add("Lamp", place).Add<engine::Lamp>();
    lamp.SetTint(There(color, 1));
    lamp.SetStrength(strength);
    lamp.SetReach(reach);
}

// The sky is a dome that shines by itself. The fog lies over it, too, so its share is taken out of the colours before.
void Stage::Sky(const std::function<vec3(vec3, vec3)>& color)
{
    constexpr int Columns = 64, Rows = 28;
    constexpr float Radius = 300, Shine = 3.2f;
    // Squaring stands for the way from stored colour to amount of light, and the square roots
    // below lead back. Fog has to be mixed in amounts of light.
    auto linear = [](engine::Color c) { return vec3(c.r * c.r, c.g * c.g, c.b * c.b); };
    std::vector<std::pair<vec3, vec3>> corners;
    for (int row = 0; row <= Rows; row++)
        for (int column = 0; column <= Columns; column++)
        {
            // Squaring `share` crowds the rows near the horizon, where the colours change fastest:
            // row 14 of 28 is just 0.29 radians up, about 16 degrees. The lowest row lies 0.14
            // below the horizon, so that no gap shows above the land.
            float share = float(row) / Rows, up = mix(-0.14f, 1.5707f, share * share), turn = 6.2831853f * float(column) / Columns;
            vec3 way(std::cos(turn) * std::cos(up), std::sin(up), std::sin(turn) * std::cos(up)), place = eye + way * Radius;
            float far = glm::clamp((glm::distance(vec2(place.x, place.z), vec2(focus.x, focus.z)) - air.fogStart) / (air.fogEnd - air.fogStart), 0.0f, 1.0f);
            // Grows quickly at first and then levels off, and loses up to 55 percent with height.
            // With fogMost = 0.94 it is 0.47 at far = 1 and height 0. While fogMost is at most 1,
            // `fog` stays at or below a half, so the division by 1 - fog below is sound.
            float fog = far * (2 - far) * (1 - 0.55f * glm::clamp(place.y / air.fogHeight, 0.0f, 1.0f)) * air.fogMost / 2;
            float sunward = std::max(glm::dot(way, toSun) / 2 + 0.5f, 0.0f);
            vec3 fogColor = mix(linear(air.fog), linear(air.fogToSun), sunward * sunward), wanted = color(way, glm::sqrt(fogColor));
            // Solves wanted² = own * Shine * (1 - fog) + fogColor * fog for the dome's own light.
            // For 0.5 wanted, a fog of 0.4 and a share of 0.47 that is 0.312 / 0.53 / 3.2 = 0.18.
            // Where the fog alone is already brighter than wanted, the clamp gives black.
            corners.push_back({place, glm::sqrt(glm::clamp((wanted * wanted - fogColor * fog) / (1 - fog) / Shine, 0.0f, 1.0f))});
        }
    Shape dome;
    for (int row = 0; row < Rows; row++)
        for (int column = 0; column < Columns; column++)
        {
            // A row has 65 corners, the last repeating the first, so the faces needn't wrap round.
            // Row 1, column 2 gives a = 67 and, one row up, b = 132.
            int a = row * (Columns + 1) + column, b = a + Columns + 1;
            for (ivec3 face : {ivec3(a, b, a + 1), ivec3(a + 1, b, b + 1)})
            {
                Triangle t;
                t.glow = 1;
                for (int k = 0; k < 3; k++)
                {
                    std::tie(t.place[k], t.color[k]) = corners[size_t(face[k])];
                    // Turned away from the sun, so that its light adds nothing to the dome's own
                    // glow.
                    t.normal[k] = -toSun;
                    t.shade[k] = 0;
                }
                dome.triangles.push_back(t);
            }
        }
    // If the dome cast a shadow, it would shut the sun out of the picture.
    Place(Make(dome), mat4(1), vec3(1), false);
}

// ---- things

void Stage::Place(const Model& model, const mat4& where, vec3 tint, bool castsShadow, const char* material)
{
    engine::Scenery& scenery = engine::AllScenery();
    size_t id = size_t(scenery.AddThing(model, 0, material ? engine::FindMaterial(material) : nullptr));
    things.push_back(int(id));
    engine::Matrix matrix = There(where);
    // AddThing isn't told where the thing stands, so its sphere has to be worked out from the
    // mirrored matrix. The same id leads into `things` and `instances`.
    scenery.things[id].sphere = engine::Around(model->bounds, matrix);
    scenery.things[id].castsShadow = castsShadow;
    scenery.instances[id].Place(matrix);
    scenery.instances[id].tint = engine::Packed(There(tint, 1));
}

void Stage::Put(const Model& model, vec2 at, const How& how)
{
    // The spot grows with the thing: a shade of 2 at scale 1.4 darkens 2.8 metres. Things without
    // shade leave no spot, so IsFree doesn't know of them.
    if (how.shade > 0) spots.push_back({at, how.shade * how.scale, 0.5f});
    Place(model, Move(at.x, height(at.x, at.y) + how.lift, at.y) * Turn(0, how.yaw) * Grow(how.scale), how.tint);
}

void Stage::PutAny(const std::vector<Model>& models, vec2 at, vec2 size, float shade, vec3 tint)
{
    // 0.999 keeps the index below the count: with four models the product stays under 4. The list
    // mustn't be empty.
    const Model& model = models[size_t(dice(0, 0.999f) * float(models.size()))];
    float yaw = dice(0, 360), scale = dice(size.x, size.y);
    Put(model, at, {.yaw = yaw, .scale = scale, .tint = tint, .shade = shade});
}

vec2 Stage::InCircle(float radius)
{
    // The square root evens out the spread, since area grows with the square of the radius.
    // Without it the points would crowd in the middle.
    float turn = dice(0, 6.28f), away = std::sqrt(dice()) * radius;
    return {std::cos(turn) * away, std::sin(turn) * away};
}

// The Land's x runs the other way.
Land Stage::TheLand(vec2 x, vec2 z, float lower) const
{
    // Mirroring swaps the ends of the range: x from -5 to 6 becomes -6 to 5. The functions turn x
    // back before they ask the stage, and as they reach it through `this`, the Land mustn't
    // outlive it.
    Land land(-x.y, -x.x, z.x, z.y, [=, this](float x, float z) { return height(-x, z) - lower; }, [this](float x, float z) { return tone(-x, z); });
    land.spots = spots;
    land.stones = stones;
    // These are the Land's copies. The stage's own lists keep their axes for IsFree and for
    // further grounds.
    for (auto* list : {&land.spots, &land.stones})
        for (Spot& spot : *list) spot.at.x = -spot.at.x;
    return land;
}

void Stage::Ground(vec2 x, vec2 z, float step, float lower) { Place(Make(TheLand(x, z, lower).Ground(step)), mat4(1), vec3(1), false); }

void Stage::Water(vec2 x, vec2 z, float step, vec3 bed)
{
    Place(Make(TheLand(x, z, 0).Water(0, -x.y, -x.x, z.x, z.y, step, bed)), mat4(1), vec3(1), false, "water");
}

void Stage::Plant(const Growth& g)
{
    for (int i = 0; i < g.count; i++)
    {
        // `count` is the number of tries. A chance of 0.25 keeps about one in four.
        float x = dice(g.area.x, g.area.y), z = dice(g.area.z, g.area.w);
        if (dice() > g.chance(x, z)) continue;
        const Model& model = g.models[size_t(dice(0, 0.999f) * float(g.models.size()))];
        // Drawn before the call, because C++ leaves open in which order the arguments of a call
        // are worked out, and another order would give another picture from the same seed.
        float turn = dice(0, 360), size = dice(g.size.x, g.size.y), brightness = dice(0.9f, 1);
        // Goes straight to Place and leaves no spot, so plants neither darken the ground nor keep
        // one another away.
        Place(model, Move(x, height(x, z), z) * Turn(0, turn) * Grow(size), (g.tint ? g.tint(x, z) : vec3(1)) * brightness, g.shadow);
    }
}

// ---- air

Haze& Stage::Haze()
{
    // Made with the first piece, so a picture without haze has no such object. It is called
    // art::Haze because inside Stage the bare name means this method.
    if (!haze) haze = &Add("Haze", vec3(0)).Add<art::Haze>();
    return *haze;
}
using engine::Packed;
void Stage::Halo(vec3 at, float radius, vec3 color, float strength)
{
    Haze().discs.push_back({"disc", There(at), {}, radius, 0, Packed(There(color, strength)), true});
}
void Stage::Mist(vec3 at, float radius, vec3 color, float strength)
{
    Haze().discs.push_back({"puff", There(at), {}, radius, 0, Packed(There(color, strength)), false});
}
void Stage::Beam(vec3 from, vec3 to, float width, vec3 color, float strength, bool glows)
{
    // The width is passed on doubled, so callers give half of it. The strength travels as the
    // colour's alpha.
    Haze().beams.push_back({"shaft", There(from), There(to), width * 2, 0, Packed(There(color, strength)), glows});
}
void Stage::Pool(vec3 at, vec2 half, vec3 color, float strength, bool glows)
{
    Haze().pools.push_back({"disc", There(at), {}, half.x, half.y, Packed(There(color, strength)), glows});
}

}
