#pragma once
#include "game/quests/marks/QuestArrow.h"
#include "game/ui/widgets/UIArrowTargert.h"

namespace quests {

class QuestsManager;

// Where an arrow is to stand, as content says it: seen from the middle of what it points at, y up.
struct ArrowPose { Vector3 offset, rotation; };

// An arrow that a task shows for as long as it is needed: Draw and Clear may be called in each frame.
class ArrowSlot
{
public:
    // Whether there is something to point at.
    explicit operator bool() const { return bool(target); }
    const Ref<Rect>& Target() const { return target; }

    // At the part of a window that is marked so. While none is seen it costs nothing to ask again.
    void Draw(const QuestsManager& manager, std::string_view tag, const ArrowPose& pose);
    void Draw(const QuestsManager& manager, Rect& at, const ArrowPose& pose);
    // With a frame round it.
    void DrawFramed(const QuestsManager& manager, Rect& at, const ArrowPose& pose);
    void Clear();

private:
    Ref<Rect> target;
    Ref<QuestArrow> arrow;
    Ref<QuestSelector> frame;
    int searchedAt = -1;                                 // UIArrowTargert::Changes, when none was found
};

}
