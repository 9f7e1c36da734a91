#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Tween.h"
#include "game/Game.h"

namespace quests {

// Swings at a button or a cell, and points at it. A list that cuts off its cells cuts it off, too.
class QuestArrow : public Component
{
public:
    // Hangs it on that part. `offset` counts from the part's middle, y up; an arrow that isn't turned points up, and `rotation` turns it to the left.
    void Set(Rect& parent, Vector3 offset, Vector3 rotation);
    bool IsHorizontal() const { return horizontal; }

private:
    Ref<Rect> arrow;                                     // the part that swings
    Tween _tweener;
    bool horizontal = false;                             // it lies sideways, and so it swings
};

// A frame round what is to be chosen. It fades and comes back.
class QuestSelector : public Component
{
public:
    void SetTarget(Rect& rect);

private:
    Ref<Rect> imageSelector;
};

}
