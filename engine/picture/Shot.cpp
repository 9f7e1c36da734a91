#include "engine/picture/Shot.h"
#include "engine/frame/Clock.h"
#include "engine/picture/CameraEvents.h"
#include "engine/picture/Light.h"

namespace engine {

// The point on the ground that a camera looks at.
static Vector3 LooksAt(const Camera& camera)
{
    Vector3 eye = camera.Object().Position(), ahead = camera.Object().Forward();
    float distance = ahead.y < -0.05f ? -eye.y / ahead.y : 15;
    return eye + ahead * std::clamp(distance, 1.0f, 40.0f);
}

static Air StudioAir()
{
    Air air;
    air.fogMost = air.vignette = 0;
    air.fogStart = 100;
    return air;
}

void Shot::Build(const Scenery& scenery, const Camera& camera, int shadowSize)
{
    Ref<ICameraEvents> events = camera.Object().Get<ICameraEvents>();
    if (events)
        events->OnPreCull();
    Vector2 size = camera.Size();
    view = camera.View();
    projection = camera.Projection(size.x / size.y);
    air = camera.IsStudio() ? StudioAir() : Surroundings::Now();
    eye = camera.Object().Position();
    Ref<Surroundings> place = camera.IsStudio() ? nullptr : Surroundings::Main();
    const bool hasFocus = place && place->Focus();
    middle = LooksAt(camera);
    focus = hasFocus ? place->Focus()->Position() : middle;
    sight = hasFocus ? camera.Sight() : 0;
    doesGroundGiveWay = camera.DoesGroundGiveWay();
    middle += ClampLength(focus - middle, 2);
    farFrom = Lerp(air.fogStart, air.fogEnd, 0.25f);
    moves = false;
    figures.clear();
    waterLine = std::numeric_limits<float>::lowest();

    if (camera.IsStudio())
        LightStudio(camera);
    else
        FindKeyLight(shadowSize);
    Matrix seenBy = projection * view;
    instances.clear();
    lowest = focus.y;
    Collect(scenery, seenBy, camera.Layers(), false, seen);
    casters.clear();
    if (shadowSize > 0 && shadowStrength > 0) Collect(scenery, shadow, camera.Layers(), true, casters);
    for (const Run& run : seen) moves = moves || scenery.batches[size_t(run.batch)].material != nullptr;
    FindLamps(seenBy);
    FindWading();

    Frustum frustum(seenBy);
    flats.Begin(camera.Object().WorldMatrix());
    for (FlatRenderer* renderer : FlatRenderer::Shown())
        if (camera.Layers() >> renderer->Object().Layer() & 1)
            if (Box box = renderer->Bounds(); frustum.Sees(box.center, Length(box.extents))) renderer->Draw(flats);
    flats.Finish();
    if (events)
        events->OnPostRender();
}

// Whether a thing can hide the player at all. What isn't as high as his chest can't, such as a bush that he picks from. Ground and grass, which cast no shadow, only
// count while a hill hides him.
bool Shot::MayHide(const Scenery::Thing& thing) const
{
    constexpr float Breast = 1.2f;                       // metres
    return sight > 0 && !thing.staysWhole && (doesGroundGiveWay || (thing.castsShadow && 2 * thing.half.y > Breast && thing.sphere.center.y + thing.half.y > focus.y + Breast));
}

// Whether a thing may be between the camera and the focus. Then the shader makes it transparent there, pixel by pixel.
bool Shot::Hides(const Scenery& scenery, uint32_t number) const
{
    constexpr float Held = 1.15f;                        // metres from somebody's middle to the end of a spear in his hand
    const Scenery::Thing& thing = scenery.things[number];
    const Vector3 way = focus + Vector3{0, 1, 0} - eye, there = thing.sphere.center - eye;
    const auto& rows = scenery.instances[number].rows;
    const bool lives = scenery.batches[size_t(thing.batch)].skinned;
    const bool isFocus = lives && SquaredLength({rows[0][3] - focus.x, 0, rows[2][3] - focus.z}) < 0.1f, isHeld = !lives && thing.sphere.radius < Held && SquaredLength(there - way) < 1;
    if (isFocus || isHeld) return false;
    const float share = Clamp01(Dot(there, way) / std::max(SquaredLength(way), 0.01f)), reach = thing.sphere.radius + std::max(sight * share, 1.0f);
    return SquaredLength(there - way * share) < reach * reach;
}

// Whether a tree is between the camera and somebody, with `room` metres round him, or is no more than `past` metres beside that. Its top counts as a flat ball.
static bool IsBefore(Vector3 somebody, float room, const Scenery::Thing& tree, float wide, Vector3 eye, float past)
{
    const Vector3 way = somebody + Vector3{0, 1, 0} - eye, crown = tree.sphere.center + Vector3{0, tree.half.y * 0.3f, 0} - eye;
    const float far = Length(way), ahead = Dot(crown, way) / far, high = std::max(tree.half.y * 0.7f, 0.1f);
    Vector3 aside = crown - way * (ahead / far);
    aside.y *= wide / high;
    if (ahead < far + past && Length(aside) < wide + std::max(room * ahead / far, 0.5f) + past) return true;
    // Close to him, the line of sight goes below the top of the tree: then only the trunk counts.
    constexpr float Trunk = 0.4f;                        // its radius in metres
    const Vector2 flat{way.x, way.z}, there{tree.sphere.center.x - eye.x, tree.sphere.center.z - eye.z};
    const float share = Dot(there, flat) / Dot(flat, flat);
    return share > 0 && share < 1 && eye.y + way.y * share < tree.sphere.center.y + tree.half.y && Length(there - flat * share) < Trunk + past;
}

// How transparent a tree is now. It becomes so when it hides somebody or is close to the camera, and always as a whole, since leaves with a hole in them look odd.
// The change takes a moment, and back only begins when everybody is well past the tree, so that it doesn't flicker while somebody fights at its edge.
float Shot::Open(const Scenery& scenery, uint32_t number, float passed)
{
    constexpr float Past = 0.4f, TooNear = 2.5f, Moment = 0.2f; // metres; seconds
    const Scenery::Thing& tree = scenery.things[number];
    if (open.size() <= number) open.resize(scenery.things.size());
    float& now = open[number];
    const float past = now > 0 ? Past : 0, wide = std::max(tree.half.x, tree.half.z) * scenery.batches[size_t(tree.batch)].crown;
    const bool gives = IsBefore(focus, sight * 0.3f, tree, wide, eye, past) || Distance(tree.sphere.center, eye) < wide + TooNear + past
        || std::ranges::any_of(figures, [&](const Figure& each) { return IsBefore(each.place, 0, tree, wide, eye, past); });
    now = Clamp01(now + (gives ? passed : -passed) / Moment);
    moves = moves || now != float(gives);
    return now;
}

// Notes what a visible thing means for others: how low it is, and whether it is water, a person or an animal.
void Shot::Meet(const Scenery& scenery, uint32_t number)
{
    const Scenery::Thing& thing = scenery.things[number];
    const Scenery::Batch& batch = scenery.batches[size_t(thing.batch)];
    const Instance& instance = scenery.instances[number];
    lowest = std::min(lowest, thing.sphere.center.y - thing.half.y);
    if (batch.material) waterLine = std::max(waterLine, thing.sphere.center.y + thing.half.y);
    if (!instance.firstBone) return;
    const Vector3 half = batch.mesh->bounds.extents;
    figures.push_back({{instance.rows[0][3], instance.rows[1][3], instance.rows[2][3]}, (half.x + half.z) / 2 + 0.1f});
}

// Adds a thing to the run of its batch and form.
void Shot::Choose(const Scenery& scenery, uint32_t thing, bool casting)
{
    const uint32_t batch = uint32_t(scenery.things[thing].batch) * Forms;
    auto add = [&](Form form) {
        chosen.push_back({thing, batch + form});
        starts[batch + form + 1]++;
    };
    if (casting || scenery.batches[batch / Forms].mesh->far.empty()) return add(Near);
    const auto& rows = scenery.instances[thing].rows;
    float away = std::min(Length(Vector2{rows[0][3] - middle.x, rows[2][3] - middle.z}), Length(Vector2{rows[0][3] - eye.x, rows[2][3] - eye.z})) - farFrom;
    if (away < 0) return add(Near);
    if (away > Dissolving) return add(Far);
    add(Leaving);
    add(Coming);
}

// Whether the shadow of a thing may be visible. That of the sun reaches from the thing to the ground. With a floodlight, all count as visible.
bool Shot::IsShadowSeen(const Frustum& seen, const Scenery::Thing& thing) const
{
    const float high = thing.sphere.center.y + thing.half.y - lowest;
    return keyReach > 0 || seen.Sees({thing.sphere.center, thing.half}, keyWay * (-high / std::max(keyWay.y, 0.1f)));
}

// Collects the things that the matrix shows, sorted by their batches.
void Shot::Collect(const Scenery& scenery, const Matrix& matrix, uint32_t layers, bool casting, std::vector<Run>& runs)
{
    const Frustum frustum(matrix), seenBy(projection * view);
    chosen.clear();
    hiding.clear();
    crowns.clear();
    starts.assign(scenery.batches.size() * Forms + 1, 0);
    for (uint32_t i = 0; i < scenery.things.size(); i++)
    {
        const Scenery::Thing& thing = scenery.things[i];
        if (thing.batch < 0 || !(thing.layers & layers) || (casting && !thing.castsShadow) || !frustum.Sees(thing.sphere.center, thing.sphere.radius)) continue;
        if (!frustum.Sees({thing.sphere.center, thing.half}) || (casting && !IsShadowSeen(seenBy, thing))) continue;
        if (!casting) Meet(scenery, i);
        if (const bool mayHide = !casting && MayHide(thing); mayHide && scenery.batches[size_t(thing.batch)].crown > 0) crowns.push_back(i);
        else if (mayHide && Hides(scenery, i)) hiding.push_back(i);
        else Choose(scenery, i, casting);
    }
    const double now = UnscaledTime();
    const float passed = crowns.empty() ? 0 : float(now - std::exchange(built, now));
    for (uint32_t i : crowns)
        if (Open(scenery, i, passed) > 0) hiding.push_back(i);
        else Choose(scenery, i, casting);
    runs.clear();
    uint32_t base = uint32_t(instances.size()), sum = 0;
    for (size_t run = 0; run + 1 < starts.size(); run++)
    {
        uint32_t count = starts[run + 1];
        starts[run] = base + sum;
        if (count) runs.push_back({int(run / Forms), base + sum, count, false, Form(run % Forms)});
        sum += count;
    }
    instances.resize(base + sum);
    for (Chosen one : chosen) instances[starts[one.run]++] = scenery.instances[one.thing];
    std::stable_sort(hiding.begin(), hiding.end(), [&](uint32_t a, uint32_t b) { return scenery.things[a].batch < scenery.things[b].batch; });
    for (uint32_t i : hiding)
    {
        if (int batch = scenery.things[i].batch; runs.empty() || !runs.back().givesWay || runs.back().batch != batch) runs.push_back({batch, uint32_t(instances.size()), 0, true});
        runs.back().count++;
        instances.push_back(scenery.instances[i]);
        if (scenery.batches[size_t(scenery.things[i].batch)].crown > 0) instances.back().open = uint8_t(1 + 254 * open[i]);
    }
}

void Shot::LightStudio(const Camera& camera)
{
    keyReach = shadowStrength = 0;
    keyWay = camera.Object().Rotation() * Normalized(Vector3{-0.5f, 0.7f, -0.8f});
    keyColor = Linear({1, 0.95f, 0.86f}, 2.2f);
}

void Shot::FindKeyLight(int shadowSize)
{
    keyReach = 0;
    if (Ref<Floodlight> lamp = Floodlight::Main())
    {
        SceneObject& object = lamp->Object();
        keyPlace = object.Position();
        keyWay = -object.Forward();
        keyReach = lamp->Reach();
        keyColor = Linear(lamp->Tint(), lamp->Strength());
        shadowStrength = 1;
        Matrix cone;
        float near = 0.6f, far = keyReach, scale = 1 / std::tan(lamp->Cone() * ToRadians / 2);
        cone.m[0] = cone.m[5] = scale;
        cone.m[10] = (far + near) / (far - near);
        cone.m[11] = 1;
        cone.m[14] = -2 * far * near / (far - near);
        cone.m[15] = 0;
        shadow = cone * object.FromWorld();
        return;
    }
    Ref<Sun> sun = Sun::Main();
    Quaternion turn = sun ? sun->Object().Rotation() : Rotation(38, 60, 0);
    keyWay = turn * Vector3{0, 0, -1};
    keyColor = sun ? Linear(sun->Tint(), sun->Strength()) : Vector3{};
    shadowStrength = sun ? sun->ShadowStrength() : 0;

    // The shadow map moves in steps of whole texels, so that the edges of shadows don't flicker.
    Quaternion back = Inverse(turn);
    float reach = sun ? sun->ShadowReach() : 16, texel = 2 * reach / float(std::max(shadowSize, 1));
    Vector3 center = back * middle;
    center.x = std::floor(center.x / texel) * texel;
    center.y = std::floor(center.y / texel) * texel;
    Matrix flat;
    flat.m[0] = flat.m[5] = 1 / reach;
    flat.m[10] = 1 / (2 * reach);
    flat.m[12] = -center.x / reach;
    flat.m[13] = -center.y / reach;
    flat.m[14] = -center.z / (2 * reach);
    shadow = flat * Pose({}, back);
}

void Shot::FindWading()
{
    wading.clear();
    std::ranges::copy_if(figures, std::back_inserter(wading), [&](const Figure& each) { return each.place.y < waterLine; });
    std::ranges::sort(wading, {}, [&](const Figure& each) { return SquaredLength(each.place - focus); });
    if (wading.size() > MostWading) wading.resize(MostWading);
}

void Shot::FindLamps(const Matrix& matrix)
{
    const Frustum frustum(matrix);
    lamps.clear();
    for (const Lamp* lamp : Lamp::Lit())
    {
        Vector3 at = lamp->Object().Position();
        if (!frustum.Sees(at, lamp->Reach())) continue;
        moves = moves || lamp->Flickers();
        Vector2 room = lamp->Room();
        bool walls = room.x > 0 && room.y > 0;
        float x = walls ? room.x : 1e4f, z = walls ? room.y : 1e4f;
        Vector3 middle = walls && lamp->Object().Parent() ? lamp->Object().Parent()->Position() : at;
        lamps.push_back({at, lamp->Reach(), Linear(lamp->Tint(), lamp->Now()), {middle.x - x, middle.z - z}, {middle.x + x, middle.z + z}});
    }
    auto weight = [&](const LampLight& l) { return Length(l.color) * l.reach * l.reach / (4 + SquaredLength(l.place - focus)); };
    std::stable_sort(lamps.begin(), lamps.end(), [&](const LampLight& a, const LampLight& b) { return weight(a) > weight(b); });
    if (lamps.size() > MostLamps) lamps.resize(MostLamps);
}

}
