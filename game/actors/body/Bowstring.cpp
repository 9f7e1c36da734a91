/*
 * While enabled, listens to the Animator above it and redraws the string after each pose, either
 * to the right hand or back to rest. The line has to have three points, of which just the middle
 * one moves.
 */
#include "game/actors/body/Bowstring.h"
#include "engine/animation/Animator.h"
#include "engine/picture/LineRenderer.h"

namespace actors {

COMPONENT(Bowstring, _arrow)

void Bowstring::Enabled()
{
    if (!line)
    {
        line = Object().Get<LineRenderer>();
        if (!line || line->Points().size() != 3)
            return LogError(Object().Name() + ": a bowstring needs a line of three points");
        rest = line->Points()[1];
    }
    Draw({});
    // Looked up on each enabling, since the bow may hang on somebody else by then.
    holder = Object().GetInParents<Animator>();
    if (holder)
        holder->OnPosed.Add(this, &Bowstring::Follow);
}

void Bowstring::Disabled()
{
    if (holder)
        holder->OnPosed.Remove(this, &Bowstring::Follow);
}

void Bowstring::Follow(const BodyPose& pose)
{
    constexpr int pin = person::FirstSide + person::SideRows + person::HandPin;              // the value that says whether the right hand holds on to something
    // The hand is known in the world, but the line's points are in the bow's own space.
    if (pose.value[pin] > 0.5f)
        Draw(Object().FromWorld().Point(holder->BoneInWorld("grip.r").Position()));
    else
        Draw({});
}

void Bowstring::Draw(std::optional<Vector3> hand)
{
    Vector3 middle = hand.value_or(rest);
    line->SetPoints({line->Points()[0], middle, line->Points()[2]});
    if (!_arrow)
        return;
    _arrow->SetActive(hand.has_value());
    // With rest at {0.2, 0, 0} and the hand at {0.7, 0, 0}, the arrow points along {-0.5, 0, 0}.
    _arrow->SetLocalPose(middle, LookRotation(Vector3{rest.x, 0, rest.z} - middle, {0, 0, 1}));    // over the hand that holds the bow
}

}
