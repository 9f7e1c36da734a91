#pragma once
#include "engine/canvas/drawing/Area.h"
#include "game/Game.h"

namespace engine { class Rect; }

// Where an arrow has room, so that one can read everything around what it points at.
namespace quests {

// On the plane of what it points at, from the middle of that; y points down. An arrow that isn't turned points up, and `angle` turns it to the right.
struct ArrowStand
{
    Vector2 middle;
    float angle = 0, scale = 1;

    // What it covers while it swings.
    Area Swept() const;
    bool operator==(const ArrowStand&) const = default;
};

// The letters that are seen around it, what would hide it, and what is seen of the canvas there: a list cuts off its cells.
struct ArrowView { std::vector<Area> letters, covers; Area seen; };
// Holds until the next look.
const ArrowView& LookAround(Rect& target);

// As near as it can to where it is wanted, at one of the sides of its target or on it, and smaller where there is too little room; where there is none, as it is wanted.
ArrowStand FindStand(const ArrowStand& wanted, Vector2 target, const ArrowView& view);
// It lies over no letters, and is hidden at its rim at most.
bool IsReadable(const ArrowStand& stand, const ArrowView& view);

}
