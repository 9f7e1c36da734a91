/*
 * Puts the player beside things, pushes the stick in sixteen directions from each spot and watches
 * where he goes. SpotsBesideThings chooses the spots, and IsOpen tells before each push whether he
 * ought to get away. PushAway then notes two kinds of failure: he hardly moves although there is
 * room, or he walks against the push for a while. The borders of the place are switched off
 * meanwhile and come back only after he has returned to where he started.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/script/Script.h"
#include "game/actors/ActorController.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"
#include "game/places/placing/SceneBorders.h"
#include "game/player/PlayerManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/steps/Walking.h"

// Checks that the player gets away from things with the stick wherever there is room, and never walks against the thumb.
namespace debug {

// Zero degrees points along z.
static Vector3 Turned(float degrees) { return Rotation(0, degrees, 0) * Vector3{0, 0, 1}; }
// The point itself must be on the mesh, within 5 cm, and one must be able to walk 0.4 m from it to
// four sides. So a narrow strip of mesh doesn't count as room.
static bool HasRoom(Vector3 point)
{
    constexpr float Room = 0.4f;                         // metres
    const std::optional<Vector3> on = NearestOnMesh(point, 1);
    return on && Length(Vector3{on->x - point.x, 0, on->z - point.z}) < 0.05f
        && std::ranges::none_of(std::array{0.f, 90.f, 180.f, 270.f}, [&](float side) { return WalkStraight(*on, *on + Turned(side) * Room).blocked; });
}
// Whether there is room two metres ahead, or a little beside that, and no wall in between.
static bool IsOpen(Vector3 here, float side)
{
    constexpr float Far = 2, Round = 4.5f;               // metres
    return std::ranges::any_of(std::array{0.f, 22.5f, -22.5f, 45.f, -45.f}, [&](float aside) {
        const Vector3 there = here + Turned(side + aside) * Far;
        // The straight way is 2 m. A path of 4.5 m or more leads round something, so that
        // direction counts as closed.
        const NavigationPath path = HasRoom(there) ? FindPath(here, there) : NavigationPath{};
        return path.status == PathStatus::Complete && path.Length() < Round;
    });
}
// Whoever stands beyond the edge of a place leaves it.
static bool IsInPlace(Vector3 point)
{
    const world::LocationSettings& land = *core::Game().Enviropment->LocationSettings();
    // Takes the place for a square around the origin. With a plane of 100 m and a border of 5
    // quads of 2 m, the edge is at 50 - 10 = 40 m.
    const float edge = land.PlaneSize().x / 2 - float(land.BorderSizeQuads()) * land.QuadSize();
    return std::max(std::abs(point.x), std::abs(point.z)) < edge;
}
// Places where he stands after he has used something, and places beside solid things: as many of both.
static std::vector<Vector3> SpotsBesideThings(Vector3 here, size_t most)
{
    constexpr float Usual = 1.6f, From = 4;              // metres
    Random random(1);
    std::vector<Vector3> used, others;
    auto add = [&](std::vector<Vector3>& spots, Vector3 spot) {
        // Keeps the end of the path, not the spot asked for, so that he is put where he could have
        // walked to.
        if (const NavigationPath path = FindPath(here, spot); path.status == PathStatus::Complete && IsInPlace(spot))
            spots.push_back(path.corners.back());
    };
    for (const Ref<actors::PlayerTargetWork>& thing : FindAll<actors::PlayerTargetWork>())
        for (float side = 0; side < 360 && thing->IsSelectable(); side += 90)
        {
            // A thing without a distance of its own is used from 1.6 m. The tolerance is taken
            // off, so he stands at the near end of what is allowed.
            const float own = thing->GetTargetSpecificAction().Distance, distance = (own > 0 ? own : Usual) - actors::ActorController::TARGET_FOLLOW_TOLERANCE;
            add(used, thing->GetInteractionPosition(thing->Transform()->Position() + Turned(side) * From, distance));
        }
    for (const Ref<Collider>& thing : FindAll<Collider>())
        if (thing->Object().Layer() == core::Layers::Solid && !thing->IsTrigger())
        {
            // From a point 4 m off in a random direction, the closest point of the thing lies on
            // the side that faces there. The height is the player's, since the centre of a tall
            // thing may be far above the ground.
            const Vector3 edge = thing->ClosestPoint(thing->Bounds().center + Turned(random.Range(0.f, 360.f)) * From);
            add(others, {edge.x, here.y, edge.z});
        }
    for (std::vector<Vector3>* spots : {&used, &others})
    {
        // Shuffles before the list is cut, so that the spots kept aren't simply those of the first
        // things found. Each entry changes places with one from itself onward, which needs a Range
        // that leaves out its upper end.
        for (size_t i = 0; i < spots->size(); i++)
            std::swap((*spots)[i], (*spots)[i + size_t(random.Range(0, int(spots->size() - i)))]);
        // Half for each kind: of 9 spots asked for, at most 4 each. A kind with fewer isn't made
        // up for by the other.
        spots->resize(std::min(spots->size(), most / 2));
    }
    used.insert(used.end(), others.begin(), others.end());
    return used;
}
static Routine PushAway(ScriptWords words)
{
    constexpr float Ways = 16, Least = 0.5f, Against = 100; // metres, degrees
    constexpr double Push = 1.5, Moment = 0.4;           // seconds
    constexpr int Few = 400;                             // one of so many pushes may fail
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    if (!person)
        throw std::runtime_error("nobody can walk here");
    const Vector3 home = person.Object().Position();
    core::Game().Borders.Object().SetActive(false);      // a push may lead out of the place, and he has to stay
    int pushes = 0;
    std::vector<std::string> stuck, against;
    for (const Vector3 spot : SpotsBesideThings(home, size_t(ScriptNumber(words[0]))))
    {
        The<player::PlayerManager>().HungerAttribute().SetCurrentValue(1), The<player::PlayerManager>().ThirstAttribute().SetCurrentValue(1); // this takes an hour
        for (float side = 0; side < 360; side += 360 / Ways)
        {
            // The stick is read relative to the camera, so the direction in the world is turned
            // back into the camera's view first.
            const Vector3 way = Turned(side), thumb = Inverse(Camera::FromScreen()) * way;
            person->Warp(spot, way);
            co_await NextFrame();
            // Measured from where he stands after a frame, which may differ from the spot he was
            // put on.
            const Vector3 start = person.Object().Position();
            const bool isOpen = IsOpen(start, side);
            HoldAxis("Horizontal", thumb.x);
            HoldAxis("Vertical", thumb.z);
            float farthest = 0;
            double back = 0, longest = 0;
            Vector3 last = start;
            for (const double end = Time() + Push; Time() < end;)
            {
                co_await NextFrame();
                const Vector3 now = person.Object().Position(), step{now.x - last.x, 0, now.z - last.z};
                // The farthest point counts, not the last, so someone who got away and slid back
                // isn't stuck.
                farthest = std::max(farthest, Distance(now, start));
                // Only an unbroken stretch adds up. A frame with a step of 1 cm or less, or one
                // within 100 degrees of the push, sets it back to zero, so a short sidestep round
                // a corner is forgiven.
                back = Length(step) > 0.01f && Dot(Normalized(step), way) < std::cos(Against * ToRadians) ? back + DeltaTime() : 0;
                longest = std::max(longest, back);
                last = now;
            }
            LetGoOfStick();
            pushes++;
            const std::string what = Format("from {0:0.0} {1:0.0} towards {2:0.0}", start.x, start.z, side);
            if (isOpen && farthest < Least)
                stuck.push_back(what);
            if (longest > Moment)
                against.push_back(what);
        }
    }
    person->Warp(home, {0, 0, 1});
    core::Game().Borders.Object().SetActive(true);
    LogInfo(Format("{0} pushes, {1} stuck, {2} against the thumb", pushes, stuck.size(), against.size()));
    // With 100 spots there are 1600 pushes: 4 failures pass, 5 don't. A push that fails in both
    // ways counts twice.
    if (int(stuck.size() + against.size()) * Few > pushes)
        throw std::runtime_error("stuck: " + Join(stuck, "; ") + ", against the thumb: " + Join(against, "; "));
}

static const bool added = (AddScriptStep("push-away SPOTS", PushAway), true);

}
