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

void Shot::Aim(const Camera& camera)
{
    eye = camera.Object().Position();
    Ref<Surroundings> place = camera.IsStudio() ? nullptr : Surroundings::Main();
    focus = place && place->Focus() ? place->Focus()->Position() : LooksAt(camera);
    sight = place && place->Focus() ? camera.Sight() : 0;
    alsoSeen = sight > 0 ? camera.AlsoSeen() : Camera::Others{};
    atHand = camera.AtHand();
    seenFrom = camera.SeenFrom();
    low = seenFrom + 0.5f;
    doesGroundGiveWay = camera.DoesGroundGiveWay();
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
    Aim(camera);
    middle = LooksAt(camera);
    middle += ClampLength(focus - middle, 2);
    farFrom = Lerp(air.fogStart, air.fogEnd, 0.25f);
    moves = false;

    if (camera.IsStudio())
        LightStudio(camera);
    else
        FindKeyLight(shadowSize);
    Matrix seenBy = projection * view;
    instances.clear();
    if (sight > 0)
    {
        passed = float(UnscaledTime() - std::exchange(builtAt, UnscaledTime()));
        std::swap(before, veiled);
        veiled.clear();
        known = 0;
        doesFocusHide = DoesFocusHide(scenery);
    }
    Collect(scenery, seenBy, camera.Layers(), false, seen);
    veils.clear();
    if (sight > 0) AddVeils(scenery);
    casters.clear();
    if (shadowSize > 0 && shadowStrength > 0) Collect(scenery, shadow, camera.Layers(), true, casters);
    for (const Run& run : seen) moves = moves || scenery.batches[size_t(run.batch)].material != nullptr;
    FindLamps(seenBy);

    Frustum frustum(seenBy);
    flats.Begin(camera.Object().WorldMatrix());
    for (FlatRenderer* renderer : FlatRenderer::Shown())
        if (camera.Layers() >> renderer->Object().Layer() & 1)
            if (Box box = renderer->Bounds(); frustum.Sees(box.center, Length(box.extents))) renderer->Draw(flats);
    flats.Finish();
    if (events)
        events->OnPostRender();
}

bool Shot::StandsBefore(const Scenery::Thing& thing, Vector3 place, float radius) const
{
    const Vector3 way = place + Vector3{0, 1, 0} - eye, there = thing.sphere.center - eye;
    const float share = Clamp01(Dot(there, way) / std::max(SquaredLength(way), 0.01f)), reach = thing.sphere.radius + std::max(radius * share, 1.0f);
    return SquaredLength(there - way * share) < reach * reach;
}
static bool StandsAt(const Instance& thing, Vector3 place, float squared = 0.1f)
{
    return SquaredLength({thing.rows[0][3] - place.x, 0, thing.rows[2][3] - place.z}) < squared;
}
constexpr float HELD = 1.15f;                            // not even a spear is longer than twice this
constexpr float AROUND = 4.5f;                           // metres on each side of the focus that big crowns near the eye leave free
// He himself, and what he holds.
bool Shot::IsOfFocus(const Scenery& scenery, uint32_t number) const
{
    const Scenery::Thing& thing = scenery.things[number];
    const bool lives = scenery.batches[size_t(thing.batch)].skinned;
    if (StandsAt(scenery.instances[number], focus, lives ? 0.1f : 0.0001f)) return true;     // who moves may lean; he may also stand in a bush
    const auto& rise = scenery.instances[number].rows[1];
    const bool isUpright = std::abs(rise[0]) + std::abs(rise[2]) < 1e-4f;                  // as furniture is, and nothing in a hand
    return !lives && !isUpright && thing.sphere.radius < HELD && SquaredLength(thing.sphere.center - focus - Vector3{0, 1, 0}) < 1;
}
// With its lid, which hangs at its edge, but without the roof over it.
bool Shot::IsAtHand(const Scenery& scenery, uint32_t number) const
{
    constexpr float Lid = 0.6f, Roof = 1.5f;             // metres
    const Scenery::Thing& thing = scenery.things[number];
    return atHand && StandsAt(scenery.instances[number], *atHand, Lid * Lid) && thing.sphere.center.y - thing.half.y < atHand->y + Roof;
}
// Whether it may stand before the focus or somebody else and hide him. Small things don't; nor do ground and grass, which throw no shadow either, unless there is a hill.
bool Shot::Hides(const Scenery& scenery, uint32_t number) const
{
    const Scenery::Thing& thing = scenery.things[number];
    const bool lives = scenery.batches[size_t(thing.batch)].skinned;
    if (thing.staysWhole) return false;
    if (!doesGroundGiveWay && (!thing.castsShadow || thing.sphere.radius < 0.6f)) return false;
    if (IsOfFocus(scenery, number)) return false;
    const bool isAtHand = IsAtHand(scenery, number), isLow = lives ? isAtHand : thing.sphere.center.y + thing.half.y < focus.y + low;    // the dead lie
    return (!isLow && StandsBefore(thing, focus, lives || thing.sphere.radius < HELD ? sight : std::max(sight, AROUND)))
        || (!lives && !isAtHand && thing.sphere.radius > HELD && std::ranges::any_of(alsoSeen, [&](const KeptSeen& one) { return one.radius > 0 && !StandsAt(scenery.instances[number], one.place) && StandsBefore(thing, one.place, one.radius); }));
}

// ---- what gives way as a whole
static float SizeOf(const Scenery::Thing& thing, const Scenery::Batch& batch) { return thing.sphere.radius / std::max(Length(batch.mesh->bounds.extents), 0.01f); }
// However broad its roots are, it is much slimmer above them.
static bool HasTrunk(const Scenery::Batch& batch)
{
    constexpr float Slimmer = 0.45f;
    return *std::min_element(batch.girth.begin() + 1, batch.girth.end() - 2) < Slimmer * batch.foot;
}
// Without the aerial of a radio.
static float TopOf(const Scenery::Thing& thing, const Scenery::Batch& batch)
{
    constexpr float Wire = 0.04f;                        // metres to each side
    const float layer = 2 * thing.half.y / float(batch.girth.size()), size = SizeOf(thing, batch);
    size_t layers = batch.girth.size();
    while (layers > 1 && batch.girth[layers - 1] * size < Wire) layers--;
    return thing.sphere.center.y - thing.half.y + layer * float(layers);
}
// How much of a thing stays when somebody behind it is to be seen from that height up, and a step to both sides of him. Far before him big crowns leave more free.
// Without a radius nobody stands there, and only the ground is to be seen: trunks and posts leave enough of it.
static float LeftBefore(const Scenery::Thing& thing, const Scenery::Batch& batch, Vector3 eye, const KeptSeen& one, float from, float around = 0)
{
    constexpr float Head = 2.3f, Body = 0.3f, Step = 0.9f, Big = 1.2f, Tip = 0.12f, Man = 0.45f, Thin = 0.15f, Right = 0.1f; // metres
    const Vector3 foot = one.place + Vector3{0, from, 0}, way = eye - foot, there = thing.sphere.center - foot;
    const float far = Length(Vector2{way.x, way.z}), high = std::max(way.y, 0.01f), size = SizeOf(thing, batch);
    if (far < 0.01f) return 1;
    const float ahead = (there.x * way.x + there.z * way.z) / far, aside = std::abs(there.x * way.z - there.z * way.x) / far;
    const float scale = Clamp01(1 - ahead / far);        // near the eye a trunk is as broad as he is, and a step is a long way
    const float layer = 2 * thing.half.y / float(batch.girth.size());
    const auto widest = std::ranges::max_element(batch.girth);
    float slim = std::clamp(*widest * size * 0.7f, 0.15f, 0.35f);                            // a post, or a trunk below its crown, hides only who stands right behind it
    float left = 1, low = there.y - thing.half.y;
    for (const float& girth : batch.girth)
    {
        if (&girth == widest) slim = Tip;                                                    // but a small fir does, up to there
        const float near = Clamp01(low / high) * far, beyond = Clamp01((low + layer) / high) * far, reach = girth * size;
        low += layer;
        const bool isSlim = reach < slim && reach < Man * scale;
        if (beyond <= near || (isSlim && (one.radius <= 0 || reach < Thin * scale))) continue;
        const float step = reach < Big * scale ? Step : Lerp(Step, std::max(around, Step), Clamp01(2 * ahead / far));
        const float room = (isSlim ? Right : low + from < Head ? std::min(one.radius, Body) : std::min(std::max(one.radius, around), step)) * scale;
        const float gap = Length(Vector2{std::max(aside - room, 0.0f), ahead - std::clamp(ahead, near, beyond)});
        left = std::min(left, Clamp01((gap / reach - 0.7f) / 0.3f));
    }
    return left;
}
// Somebody low who stands right behind him is seen only through him.
bool Shot::DoesFocusHide(const Scenery& scenery) const
{
    constexpr float Head = 1.75f, Wide = 0.4f, Close = 0.4f, Ears = 0.35f; // metres; ears alone tell little
    const Vector3 way{focus.x - eye.x, 0, focus.z - eye.z};
    const float far = std::max(Length(way), 0.01f);
    return std::ranges::any_of(alsoSeen, [&](const KeptSeen& one) {
        const Vector3 there = one.place - focus;
        const float behind = Dot(there, way) / far, aside = std::abs(there.x * way.z - there.z * way.x) / far;
        const float hidden = eye.y + (focus.y + Head - eye.y) * (far + behind) / far - one.place.y; // so high
        if (one.radius <= 0 || behind < Close || aside > Wide || hidden <= 0) return false;
        for (uint32_t i = 0; i < scenery.things.size(); i++)
            if (const Scenery::Thing& thing = scenery.things[i]; thing.batch >= 0 && scenery.batches[size_t(thing.batch)].skinned && StandsAt(scenery.instances[i], one.place))
                return scenery.batches[size_t(thing.batch)].mesh->bounds.Max().y < hidden + Ears;
        return false;
    });
}
float Shot::WantedOf(const Scenery& scenery, uint32_t whole, bool isFocus) const
{
    constexpr float Faint = 0.35f, Faintest = 0.1f, Rock = 0.35f, Through = 0.6f, Self = 0.8f, Close = 2, Over = 6, Knee = 0.5f, Neck = 1.7f, Man = 2, House = 3.2f, Ahead = 3, Flat = 0.4f, Broad = 0.8f; // what stays; metres
    const Scenery::Thing& thing = scenery.things[whole];
    const Scenery::Batch& batch = scenery.batches[size_t(thing.batch)];
    float wanted = 1;
    if (isFocus) wanted = doesFocusHide && thing.castsShadow ? Self : 1;
    else if (Hides(scenery, whole))
    {
        const bool isAtHand = IsAtHand(scenery, whole);
        const float tall = TopOf(thing, batch) - focus.y;
        if (tall > (isAtHand ? Neck : low)) wanted = LeftBefore(thing, batch, eye, {focus, sight}, seenFrom, AROUND);
        if (tall > House && !isAtHand) wanted = std::min(wanted, LeftBefore(thing, batch, eye, {focus + Normalized(Vector3{eye.x - focus.x, 0, eye.z - focus.z}) * Ahead, 0}, Knee, AROUND));
        for (const KeptSeen& one : alsoSeen)
            if (one.radius > 0 && !isAtHand && !StandsAt(scenery.instances[whole], one.place)) wanted = std::min(wanted, LeftBefore(thing, batch, eye, one, one.from));
        const Vector3 way = thing.sphere.center - eye;
        const float away = Length(Vector3{std::max(std::abs(way.x) - thing.half.x, 0.0f), std::max(std::abs(way.y) - thing.half.y, 0.0f), std::max(std::abs(way.z) - thing.half.z, 0.0f)});
        const bool isRock = thing.sphere.center.y - thing.half.y < focus.y + Knee && batch.foot * SizeOf(thing, batch) > Broad && !HasTrunk(batch); // it still stops whoever walks there
        const float close = thing.sphere.center.y + thing.half.y > eye.y ? Over : Close, far = Length(focus - eye);
        if (eye.y - focus.y < Flat * far && !isAtHand) wanted = std::min(wanted, Clamp01(5 * away / far - 2.2f));        // from below, whatever stands in front is large
        const float hidden = IsOverhead(*batch.mesh) ? Faintest : Lerp(Faint, Faintest, Clamp01(tall - House));           // trees and roofs nearly vanish, furniture doesn't
        const float least = isAtHand ? Through : Lerp(Through, isRock ? Rock : hidden, Clamp01((tall - low) / (Man - low)));
        wanted = isRock ? Lerp(least, 1, wanted) : Lerp(least * Clamp01(away / close - 1), 1, std::min(wanted, 1.5f * away / close - 0.5f));   // crowns and trunks at the eye would be a veil over everything
    }
    return wanted;
}
// Now, on its way to what is wanted: it goes fast and comes back gently. Things are asked for in their order.
float Shot::LeftOf(const Scenery& scenery, uint32_t number, uint32_t whole, bool isFocus)
{
    constexpr float Goes = 0.2f, Comes = 0.5f;           // seconds
    const float wanted = WantedOf(scenery, whole, isFocus);
    while (known < before.size() && before[known].thing < number) known++;
    const float last = known < before.size() && before[known].thing == number ? before[known].left : 1;
    const float now = std::clamp(wanted, last - passed / Goes, last + passed / Comes);
    moves = moves || now != wanted;
    return now;
}
static bool GivesWayWhole(const Scenery& scenery, uint32_t number) { return scenery.batches[size_t(scenery.things[number].batch)].girth != std::array<float, 8>{}; }
// A roof goes at once where its walls are only opened.
static uint32_t WholeOf(const Scenery& scenery, uint32_t number)
{
    const int whole = scenery.things[number].partOf;
    if (whole < 0 || scenery.things[size_t(whole)].batch < 0) return number;
    const bool isRoof = IsOverhead(*scenery.batches[size_t(scenery.things[number].batch)].mesh) && GivesWayWhole(scenery, number);
    return isRoof && !GivesWayWhole(scenery, uint32_t(whole)) ? number : uint32_t(whole);
}
float Shot::LeftOf(const Scenery& scenery, const Camera& camera, uint32_t thing)
{
    Aim(camera);
    const uint32_t whole = WholeOf(scenery, thing);
    return sight > 0 && !IsOfFocus(scenery, thing) && GivesWayWhole(scenery, whole) ? WantedOf(scenery, whole, false) : 1;
}
static float SmoothStep(float from, float to, float value)
{
    const float share = Clamp01((value - from) / (to - from));
    return share * share * (3 - 2 * share);
}
// As the shader has it, for what one sees from outside.
float Shot::OpenTo(Vector3 place, float room, Vector3 point) const
{
    const Vector3 way = place + Vector3{0, 1, 0} - eye, there = point - eye;
    const float far = Length(way), ahead = Dot(there, way) / far, aside = Length(there - way * (ahead / far)) * far / std::max(ahead, 0.1f);
    const float wide = Lerp(std::min(room, 1.f), room, SmoothStep(1, 2.2f, point.y - place.y));
    return (1 - SmoothStep(wide * 0.65f, wide, aside)) * SmoothStep(0.2f, 0.6f, far - ahead - std::max(aside - 1, 0.f)) * SmoothStep(0.1f, 0.4f, point.y - place.y);
}
float Shot::LeftAt(const Scenery& scenery, const Camera& camera, uint32_t thing, Vector3 point)
{
    const float left = LeftOf(scenery, camera, thing);
    const uint32_t whole = WholeOf(scenery, thing);
    if (sight <= 0 || IsOfFocus(scenery, thing) || GivesWayWhole(scenery, whole) || !Hides(scenery, whole))
        return left;
    float open = std::max(OpenTo(focus, sight, point), 1 - SmoothStep(3, 5, Distance(point, eye)));
    for (const KeptSeen& one : alsoSeen)
        if (one.radius > 0)
            open = std::max(open, OpenTo(one.place, one.radius, point));
    return 1 - open;
}
void Shot::AddVeils(const Scenery& scenery)
{
    std::vector<Veil> order = veiled;
    std::ranges::sort(order, std::greater{}, [&](const Veil& one) { return SquaredLength((one.isFocus ? focus : scenery.things[one.thing].sphere.center) - eye); });
    for (const Veil& one : order)
    {
        if (one.left <= 0) continue;
        veils.push_back({.batch = scenery.things[one.thing].batch, .first = uint32_t(instances.size()), .count = 1, .left = one.left, .isFocus = one.isFocus});
        instances.push_back(scenery.instances[one.thing]);
    }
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

// Leaves out what the matrix doesn't show, and puts things of one batch side by side by counting them.
void Shot::Collect(const Scenery& scenery, const Matrix& matrix, uint32_t layers, bool casting, std::vector<Run>& runs)
{
    const Frustum frustum(matrix);
    chosen.clear();
    hiding.clear();
    starts.assign(scenery.batches.size() * Forms + 1, 0);
    for (uint32_t i = 0; i < scenery.things.size(); i++)
    {
        const Scenery::Thing& thing = scenery.things[i];
        if (thing.batch < 0 || !(thing.layers & layers) || (casting && !thing.castsShadow) || !frustum.Sees(thing.sphere.center, thing.sphere.radius)) continue;
        if (!frustum.Sees({thing.sphere.center, thing.half})) continue;
        if (!casting && sight > 0)
        {
            const bool isFocus = IsOfFocus(scenery, i);
            const uint32_t whole = isFocus ? i : WholeOf(scenery, i);
            if (isFocus || GivesWayWhole(scenery, whole))
            {
                if (const float left = LeftOf(scenery, i, whole, isFocus); left < 1)
                {
                    veiled.push_back({i, left, isFocus});
                    continue;
                }
            }
            else if (Hides(scenery, whole))
            {
                hiding.push_back(i);
                continue;
            }
        }
        Choose(scenery, i, casting);
    }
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

    // Along the sun, moved in whole texels so that the edges of shadows don't crawl.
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
