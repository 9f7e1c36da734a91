#include "engine/picture/Shot.h"
#include <bit>

// What gives way: whatever covers the focus or somebody else who is to be seen. Most things go as a whole, and as soon as they hide a part of him; houses and the
// ground, which are too large for that, open where he is.
namespace engine {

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
constexpr float SMALL = 0.5f;                            // metres from its middle: what is smaller hides nobody
constexpr float HELD = 1.15f;                            // not even a spear is longer than twice this
constexpr float AT_EYE = 2;                              // metres: a few leaves there would fill the picture
constexpr float AROUND = 4.5f;                           // metres on each side of the focus that big things near the eye leave free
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
// Whether it is opened for the focus or somebody else. Small things don't; nor do ground and grass, which throw no shadow either, unless there is a hill.
bool Shot::Hides(const Scenery& scenery, uint32_t number) const
{
    const Scenery::Thing& thing = scenery.things[number];
    const bool lives = scenery.batches[size_t(thing.batch)].skinned;
    if (thing.staysWhole) return false;
    if (!doesGroundGiveWay && (!thing.castsShadow || thing.sphere.radius < SMALL)) return false;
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
constexpr float TREE = 3.2f;                             // metres: what rises higher is one
// Bare, as all are that give wood: it hides only a strip of him.
bool Shot::IsBeingFelled(const Scenery& scenery, uint32_t number) const
{
    constexpr float Slim = 0.6f;                         // metres to each side, with its branches
    if (!keepsTrunk || !IsAtHand(scenery, number)) return false;
    const Scenery::Thing& thing = scenery.things[number];
    const Scenery::Batch& batch = scenery.batches[size_t(thing.batch)];
    return *std::ranges::max_element(batch.girth) * SizeOf(thing, batch) < Slim && TopOf(thing, batch) - focus.y > TREE;
}
// Evenly all over a square, and no two above each other, so that a post never hides many at once: from -1 to 1, and from 0 to 1.
static const std::array<Vector2, 16> ALL_OVER = [] {
    std::array<Vector2, 16> points;
    for (size_t i = 0; i < points.size(); i++)
    {
        const float x = 0.7548777f * float(i) + 0.5f;
        points[i] = {2 * (x - std::floor(x)) - 1, (float(i) + 0.5f) / float(points.size())};
    }
    return points;
}();
Shot::Body Shot::BodyOf(Vector3 foot, Vector3 head, float wide) const
{
    const Vector3 up = head - foot, way = foot + up / 2 - eye;
    return {.foot = foot, .up = up, .way = way, .wide = wide, .reach = std::max(wide, Length(up) / 2), .squaredWay = std::max(SquaredLength(way), 0.01f)};
}
void Shot::FindBodies()
{
    constexpr float Legs = 0.5f;                         // metres: seen through, what hides no more of him would seem to stand round them, unless he bends down
    constexpr float Shins = 0.3f, Neck = 1.35f, Tall = 1.7f, Wide = 0.4f, Lying = 0.8f, Long = 0.5f, Other = 0.9f, Breast = 1.4f, OtherWide = 0.35f, ThingWide = 0.7f; // metres
    constexpr float Knee = 0.5f, Around = 6, Aside = 4;
    auto above = [](Vector3 place, float height) { return place + Vector3{0, height, 0}; };
    whole = seenFrom < Camera::Knee ? BodyOf(focus, above(focus, Lying), Long) : BodyOf(above(focus, seenFrom < Camera::Waist ? Shins : Legs), above(focus, Tall), Wide);
    face = BodyOf(above(focus, Neck), above(focus, Tall), Wide);
    std::ranges::transform(alsoSeen, others.begin(), [&](const KeptSeen& one) {
        if (one.radius <= 0) return Body{};
        return BodyOf(above(one.place, one.from), above(one.place, std::max(one.from + Other, Breast)), std::min(one.radius, one.place == atHand ? ThingWide : OtherWide));
    });
    const Vector3 ground = above(focus, Knee), nearer = Normalized(Vector3{eye.x - focus.x, 0, eye.z - focus.z}) * Around;
    groundBefore = BodyOf(ground, ground + nearer, Aside);
    groundAround = BodyOf(ground - nearer, ground + nearer, Around);
    farthest = Length(groundAround.way) + groundAround.reach;
    for (const Body& one : others) farthest = std::max(farthest, Length(one.way) + one.reach);
}
// Whether so many metres around the middle of a thing reach between the eye and a body.
bool Shot::MayHide(const Scenery::Thing& thing, float reach, const Body& body) const
{
    const Vector3 there = thing.sphere.center - eye;
    const float share = Clamp01(Dot(there, body.way) / body.squaredWay), most = reach + body.reach * share;
    return SquaredLength(there - body.way * share) < most * most;
}
// Which of these points of a body it hides from the eye, a bit each.
uint32_t Shot::HiddenBy(const Scenery& scenery, uint32_t number, const Body& body) const
{
    const Scenery::Thing& thing = scenery.things[number];
    const std::shared_ptr<const Facets>& facets = scenery.batches[size_t(thing.batch)].facets;
    if (!facets || !MayHide(thing, thing.sphere.radius, body)) return 0;
    const Matrix inside = Inverse(scenery.instances[number].Placed());
    const Vector3 from = inside.Point(eye), foot = inside.Point(body.foot), high = inside.Direction(body.up);
    const Vector3 aside = inside.Direction(Normalized(Vector3{body.way.z, 0, -body.way.x}) * body.wide);
    uint32_t hidden = 0;
    for (size_t i = 0; i < ALL_OVER.size(); i++)
        if (facets->Stop(from, foot + aside * ALL_OVER[i].x + high * ALL_OVER[i].y)) hidden |= 1u << i;
    return hidden;
}
// How much of a body it hides, with its lid, its leaves and all that belongs to it.
float Shot::CoverOf(const Scenery& scenery, uint32_t whole, const Body& body) const
{
    const Scenery::Thing& thing = scenery.things[whole];
    uint32_t hidden = HiddenBy(scenery, whole, body);
    if (thing.hasParts && MayHide(thing, 2 * thing.sphere.radius, body))
        for (uint32_t i = 0; i < scenery.things.size(); i++)
            if (const Scenery::Thing& part = scenery.things[i]; part.partOf == int(whole) && part.batch >= 0 && scenery.batches[size_t(part.batch)].part == 0)
                hidden |= HiddenBy(scenery, i, body);
    return float(std::popcount(hidden)) / float(ALL_OVER.size());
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
// Whether it hides more than so much of the focus, his face, somebody else, or, as trees do, of the ground before the focus; those near the eye, of that all around him.
bool Shot::Covers(const Scenery& scenery, uint32_t number, float much) const
{
    constexpr float Face = 3;                            // times as much
    constexpr float Near = 0.65f;                        // of the way to the focus
    constexpr float Trunk = 0.4f;                        // of the mark that shows the way: it lies on the ground to both sides of one
    const Scenery::Thing& thing = scenery.things[number];
    if (Length(thing.sphere.center - eye) > farthest + 2 * thing.sphere.radius) return false;
    auto hides = [&](const Body& body, float most) { return CoverOf(scenery, number, body) > most; };
    if (hides(whole, much) || (seenFrom >= Camera::Knee && hides(face, Face * much))) return true;
    if (IsAtHand(scenery, number)) return false;
    for (size_t i = 0; i < others.size(); i++)
        if (alsoSeen[i].radius > 0 && hides(others[i], alsoSeen[i].from < Camera::Waist ? much : Trunk) && !StandsAt(scenery.instances[number], alsoSeen[i].place)) return true;
    const bool isTree = TopOf(thing, scenery.batches[size_t(thing.batch)]) - focus.y > TREE;
    return isTree && (hides(groundBefore, much) || (AwayFromEye(thing) < Near * Length(focus - eye) && hides(groundAround, much)));
}
// Somebody who stands between the eye and the breast of the focus.
bool Shot::IsSomebodyBefore(const Scenery::Thing& somebody) const
{
    constexpr float Breast = 1.3f, Tall = 1.75f, Wide = 0.4f; // metres
    const Vector3 way{focus.x - eye.x, 0, focus.z - eye.z}, there = somebody.sphere.center - eye;
    const float far = std::max(Length(way), 0.01f), ahead = (there.x * way.x + there.z * way.z) / far, aside = std::abs(there.x * way.z - there.z * way.x) / far;
    const float seenAt = eye.y + (focus.y + Breast - eye.y) * ahead / far;
    return ahead > 0 && ahead < far && aside < Wide && seenAt < focus.y + Tall;
}
// How much of it stays when it gives way: trees and roofs nearly vanish, furniture doesn't.
float Shot::RestOf(const Scenery& scenery, uint32_t whole) const
{
    constexpr float Faint = 0.35f, Faintest = 0.16f, Through = 0.5f;
    constexpr float Close = 2, Over = 6, Knee = 0.5f, Low = 1.5f, Man = 2, Broad = 0.8f; // metres
    const Scenery::Thing& thing = scenery.things[whole];
    const Scenery::Batch& batch = scenery.batches[size_t(thing.batch)];
    if (IsAtHand(scenery, whole)) return Through;
    const float tall = TopOf(thing, batch) - focus.y;
    const bool isRock = thing.sphere.center.y - thing.half.y < focus.y + Knee && batch.foot * SizeOf(thing, batch) > Broad && !HasTrunk(batch); // it still stops whoever walks there
    const float rest = Lerp(Through, isRock ? Faint : IsOverhead(*batch.mesh) ? Faintest : Lerp(Faint, Faintest, Clamp01(tall - TREE)), Clamp01((tall - Low) / (Man - Low)));
    const float close = thing.sphere.center.y + thing.half.y > eye.y ? Over : Close;
    return isRock ? rest : rest * Clamp01(AwayFromEye(thing) / close - 1); // crowns and trunks at the eye would be a veil over everything
}
// As when a night is over. Whatever stands in front is large then, and half seen it would hang in the picture.
bool Shot::IsFromBelow() const
{
    constexpr float Flat = 0.4f;                         // metres up for each metre away
    return eye.y - focus.y < Flat * Length(focus - eye);
}
// A tree's shadow stays, and so does its foot, or one would wonder whose shadow that is; so does a rock's, or one would run against it. As far as it hides no more
// than the feet of whoever stands behind it. Right before the eye it would be a veil.
float Shot::FootOf(const Scenery& scenery, uint32_t number) const
{
    constexpr float Foot = 2.2f, Tree = 2.5f, Knee = 0.5f, Breast = 1.6f, Close = 6; // metres: it grows fainter upwards
    const Scenery::Thing& thing = scenery.things[number];
    const Scenery::Batch& batch = scenery.batches[size_t(thing.batch)];
    const Vector3 place = scenery.instances[number].Placed().Point({}), way = eye - focus;
    const float lowest = thing.sphere.center.y - thing.half.y, ground = std::max(lowest, place.y); // rocks reach far down into it
    if (batch.skinned || IsFromBelow() || IsOverhead(*batch.mesh) || ground > focus.y + Knee || TopOf(thing, batch) - ground < Tree) return 0;
    const bool isRock = !HasTrunk(batch);
    const float nearer = isRock ? batch.foot * SizeOf(thing, batch) : 0; // to him
    const float seenOver = Lerp(focus.y + (isRock ? Breast : Knee), eye.y, Clamp01((Dot(place - focus, way) / Length(way) - nearer) / Length(way))) - ground;
    return ground - lowest + std::clamp(seenOver, 0.0f, Foot) * Clamp01(Distance(place, eye) - Close);
}
float Shot::AwayFromEye(const Scenery::Thing& thing) const
{
    const Vector3 way = thing.sphere.center - eye;
    return Length(Vector3{std::max(std::abs(way.x) - thing.half.x, 0.0f), std::max(std::abs(way.y) - thing.half.y, 0.0f), std::max(std::abs(way.z) - thing.half.z, 0.0f)});
}
// Of a high tree whose crown begins far up one sees little but the trunk: near the eye it would stand like a pole before everything else, wherever the focus is.
bool Shot::IsPost(const Scenery& scenery, uint32_t whole) const
{
    constexpr float Near = 0.85f, High = 9;              // of the way to the focus; metres
    const Scenery::Thing& thing = scenery.things[whole];
    const std::array<float, 8>& girth = scenery.batches[size_t(thing.batch)].girth;
    const auto crown = girth.begin() + girth.size() / 2;
    const bool isBare = *std::min_element(girth.begin() + 1, crown) < *std::max_element(crown, girth.end()) / 2;
    const auto& rows = scenery.instances[whole].rows;
    const Vector2 there{rows[0][3] - eye.x, rows[2][3] - eye.z}, way{focus.x - eye.x, focus.z - eye.z};
    return isBare && 2 * thing.half.y > High && Length(there) < Near * Length(way);
}
// What has given way comes back only when it hides hardly anything, so that nothing flickers.
float Shot::WantedOf(const Scenery& scenery, uint32_t whole, bool isFocus, bool hasGivenWay) const
{
    constexpr float Self = 0.8f, Speaker = 0.6f, Much = 0.15f, Little = 0.07f, Near = 0.55f;
    const Scenery::Thing& thing = scenery.things[whole];
    if (isFocus) return doesFocusHide && thing.castsShadow ? Self : 1;
    if (scenery.batches[size_t(thing.batch)].skinned) return IsSomebodyBefore(thing) ? Speaker : 1;
    if (thing.staysWhole || !thing.castsShadow || thing.sphere.radius < SMALL || IsOfFocus(scenery, whole)) return 1; // the latter's lid stays on it
    if (IsBeingFelled(scenery, whole)) return 1;
    if (IsFromBelow() && AwayFromEye(thing) < Near * Length(focus - eye) && StandsBefore(thing, focus, AROUND)) return 0;
    return AwayFromEye(thing) < AT_EYE || IsPost(scenery, whole) || Covers(scenery, whole, hasGivenWay ? Little : Much) ? RestOf(scenery, whole) : 1;
}
// It goes fast, waits until it has hidden nobody for a while, and comes back gently, so that nothing flickers beside whoever walks. Things are asked for in their order.
bool Shot::GiveWay(const Scenery& scenery, uint32_t number, uint32_t whole, bool isFocus)
{
    constexpr float Goes = 0.2f, Waits = 0.3f, Comes = 0.5f; // seconds
    while (known < before.size() && before[known].thing < number) known++;
    const Veil last = known < before.size() && before[known].thing == number ? before[known] : Veil{number};
    float wanted = WantedOf(scenery, whole, isFocus, last.waits > 0);
    const float waits = wanted < 1 ? Waits : std::max(last.waits - passed, 0.f);
    if (wanted == 1 && waits > 0) wanted = last.left;
    const float now = std::clamp(wanted, last.left - passed / Goes, last.left + passed / Comes);
    moves = moves || now != wanted || (waits > 0 && waits < Waits);
    if (now < 1) veiled.push_back({number, now, waits, isFocus});
    return now < 1;
}
// Foes are opened only where he is, but whoever speaks is to be seen from head to foot.
bool Shot::GivesWayWhole(const Scenery& scenery, uint32_t number)
{
    const Scenery::Thing& thing = scenery.things[number];
    const Scenery::Batch& batch = scenery.batches[size_t(thing.batch)];
    return batch.skinned ? thing.staysWhole : batch.girth != std::array<float, 8>{};
}
// A roof goes at once where its walls are only opened, and so does what somebody has beside him, such as a cart.
uint32_t Shot::WholeOf(const Scenery& scenery, uint32_t number)
{
    const int whole = scenery.things[number].partOf;
    if (whole < 0 || scenery.things[size_t(whole)].batch < 0 || scenery.batches[size_t(scenery.things[size_t(whole)].batch)].skinned) return number;
    const bool isRoof = IsOverhead(*scenery.batches[size_t(scenery.things[number].batch)].mesh) && GivesWayWhole(scenery, number);
    return isRoof && !GivesWayWhole(scenery, uint32_t(whole)) ? number : uint32_t(whole);
}
float Shot::LeftOf(const Scenery& scenery, const Camera& camera, uint32_t thing)
{
    Aim(camera);
    const uint32_t whole = WholeOf(scenery, thing);
    return sight > 0 && !IsOfFocus(scenery, thing) && GivesWayWhole(scenery, whole) ? WantedOf(scenery, whole, false, false) : 1;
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
    const float before = std::max(far - ahead, Dot(way - there, Normalized(Vector3{way.x, 0, way.z})) + 0.2f);
    const float wide = Lerp(std::min(room, 1.f), room, SmoothStep(1, 2.2f, point.y - place.y));
    return (1 - SmoothStep(wide * 0.65f, wide, aside)) * SmoothStep(0.2f, 0.6f, before - std::max(aside - 1, 0.f)) * SmoothStep(0.1f, 0.4f, point.y - place.y);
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
// Several things, one behind the other, would still be a veil over him: then each of them is clearer.
void Shot::ClearVeils(const Scenery& scenery)
{
    constexpr float Most = 0.5f, Pace = 5;               // of what lies over him; a second
    float over = 0;
    for (const Veil& one : veiled)
        if (!one.isFocus) over += one.left * float(std::popcount(HiddenBy(scenery, one.thing, whole))) / float(ALL_OVER.size());
    const float wanted = std::max(over / Most, 1.f);
    clearer = std::clamp(wanted, clearer - passed * Pace, clearer + passed * Pace);
    moves = moves || clearer != wanted;
}
void Shot::AddVeils(const Scenery& scenery)
{
    ClearVeils(scenery);
    std::vector<Veil> order = veiled;
    std::ranges::sort(order, std::greater{}, [&](const Veil& one) { return SquaredLength((one.isFocus ? focus : scenery.things[one.thing].sphere.center) - eye); });
    for (const Veil& one : order)
    {
        const Scenery::Thing& thing = scenery.things[one.thing];
        const float foot = FootOf(scenery, one.thing), left = one.isFocus ? one.left : std::pow(one.left, clearer);
        if (one.left <= 0 && foot <= 0) continue;
        veils.push_back({.batch = thing.batch, .first = uint32_t(instances.size()), .count = 1, .left = left, .isFocus = one.isFocus, .foot = thing.sphere.center.y - thing.half.y + foot});
        instances.push_back(scenery.instances[one.thing]);
    }
}

}
