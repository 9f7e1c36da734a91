#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Tween.h"
#include "game/Game.h"

namespace quests {

// An arrow that points at a button or a cell, and moves to and fro. It is a part of that, so a list that cuts off its cells also cuts off the arrow.
class QuestArrow : public Component
{
public:
    // Puts the arrow on `parent`. `offset` is measured from the middle of that, y up. Without a rotation the arrow points up; `rotation` turns it to the left.
    void Set(Rect& parent, Vector3 offset, Vector3 rotation);
    // For tests.
    bool IsHorizontal() const { return horizontal; }

private:
    Ref<Rect> arrow;                                     // the part that moves
    Tween _tweener;
    bool horizontal = false;                             // whether it points to the left or right, and moves in that direction
};

// A frame around something that the player should choose. It fades in and out.
class QuestSelector : public Component
{
public:
    void SetTarget(Rect& rect);

private:
    Ref<Rect> imageSelector;
};

}
