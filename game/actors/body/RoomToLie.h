#pragma once
#include "engine/physics/LayerMask.h"
#include "game/Game.h"

namespace actors {

// How far a body moves and turns from where it falls, so that it lies on free ground.
struct RoomToLie
{
    Vector3 Moved;
    float Turned = 0;                                    // degrees, round its middle
    float Worth = 0;                                     // the less the better: what it still lies in, how far it goes, and how little one sees of it
};

// `body` are points of it as it would lie by itself, `head` is the way to its head, `others` are points of who lies there already, `thick` is how far
// its limbs reach to the sides of those points.
// Whoever lies across the view is seen best.
RoomToLie FindRoomToLie(const std::vector<Vector3>& body, Vector3 middle, Vector3 head, const std::vector<Vector3>& others = {}, float thick = 0);

// The same way along the ground.
inline Vector3 Level(Vector3 way) { return {way.x, 0, way.z}; }
// Everything that stands there, also what the player has built, but nobody.
LayerMask WhatStands();

}
