/*
 * Takes the player round the work targets, up to eight sides of each, and compares what he would
 * work on with the thing in front of him. For each side it finds a reachable starting point, warps
 * him there, walks him up with the stick and then reads his work selection. Looks where the thing
 * isn't clearly before him, or where another one is too, don't count. Misses are gathered and
 * thrown together at the end, once he is back home.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/actors/traps/TrapInteractionController.h"
#include "tests/steps/Walking.h"

// Checks that the work button is for the thing before which the player stands and at which he looks, from every side.
namespace debug {

// The nearest edge is sought at the height of the thing's own position, and y is then zero, so the
// length is the distance on the ground.
static Vector3 WayTo(const Collider& thing, Vector3 here)
{
    const Vector3 edge = thing.ClosestPoint({here.x, thing.Object().Position().y, here.z});
    return {edge.x - here.x, 0, edge.z - here.z};
}
static constexpr float AtHand = 0.9f;                    // metres to its edge
// Whether the thing is so close before him that he can't mean anything else.
static bool IsBefore(const Collider& thing, Vector3 here, Vector3 ahead)
{
    constexpr float Straight = 0.9f;                     // the cosine of how far he may be turned away
    const Vector3 way = WayTo(thing, here);
    // Scaling the cosine by the length avoids a division, so a length of zero, right at the edge,
    // counts as before him. At 0.5 m the product must reach 0.45.
    return Length(way) < AtHand && Dot(ahead, way) >= Straight * Length(way);
}
// Walks up to the thing with the stick, as far as he gets.
static Routine StepUpTo(const actors::PlayerController& person, const Collider& thing)
{
    constexpr float Close = 0.4f;                        // metres
    constexpr double Patience = 1.5, Rest = 0.2;         // seconds
    for (const double end = Time() + Patience; Time() < end && Length(WayTo(thing, person.Object().Position())) > Close; co_await NextFrame())
    {
        // He heads for the centre, though the loop measures to the edge. The stick works in screen
        // directions, hence the inverse of the camera's turn.
        const Vector3 to = thing.Bounds().center - person.Object().Position(), way = Inverse(Camera::FromScreen()) * Normalized(Vector3{to.x, 0, to.z});
        HoldAxis("Horizontal", way.x);
        HoldAxis("Vertical", way.z);
    }
    LetGoOfStick();
    for (const double end = Time() + Rest; Time() < end;)
        co_await NextFrame();
}
static Routine LookAtAll(ScriptWords)
{
    constexpr int Sides = 8;
    constexpr float Run = 1.5f;                          // metres
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    if (!person)
        throw std::runtime_error("nobody is here");
    const Vector3 home = person.Object().Position();
    std::vector<Ref<actors::PlayerTargetWork>> things;
    for (const Ref<actors::PlayerTargetWork>& thing : FindAll<actors::PlayerTargetWork>())
        if (thing->IsSelectable() && !thing->IsAutoHarvest() && !dynamic_cast<actors::TrapInteractionController*>(thing->InteractionController().Get()))
            things.push_back(thing);
    int looks = 0;
    std::vector<std::string> missed;
    for (const Ref<actors::PlayerTargetWork>& thing : things)
        for (int side = 0; side < Sides && thing && thing->Collider(); side++)
        {
            const Collider& body = *thing->Collider();
            // Seen from 20 m outside, the nearest edge is the one on this side. With the centre at
            // 0 and a half depth of 1, side 0 puts far at 20, edge at 1 and start at 2.5 along z.
            const Vector3 out = Rotation(0, 360.f / Sides * float(side), 0) * Vector3{0, 0, 1}, far = body.Bounds().center + out * 20;
            const Vector3 edge = far + WayTo(body, far), start = edge + out * Run;
            const std::optional<Vector3> ground = NearestOnMesh({start.x, home.y, start.z}, 1);
            if (!ground || FindPath(home, *ground).status != PathStatus::Complete)
                continue;
            person->Warp(*ground, -out);
            co_await StepUpTo(*person, body);
            const Vector3 here = person.Object().Position(), ahead = person.Object().Forward();
            const bool isAlone = std::ranges::none_of(things, [&](const auto& other) { return other != thing && other && other->Collider() && IsBefore(*other->Collider(), here, ahead); });
            // Judged from where he came to rest, since the walk may have ended early or slid
            // aside.
            if (!IsBefore(body, here, ahead) || !isAlone || !thing->IsInInteractionDistance(here, Run))
                continue;
            looks++;
            const Ref<actors::IWorkTarget> meant = person->WorkSelection();
            if (meant != thing)
                missed.push_back(Format("{0} from {1:0.0} {2:0.0}: {3}", thing->Transform()->Path(), here.x, here.z, meant ? meant->Transform()->Path() : "nothing"));
        }
    person->Warp(home, {0, 0, 1});
    LogInfo(Format("{0} things, {1} looks at them, {2} missed", things.size(), looks, missed.size()));
    if (!missed.empty())
        throw std::runtime_error("something else is meant: " + Join(missed, "; "));
}

static const bool added = (AddScriptStep("look-at-all", LookAtAll), true);

}
