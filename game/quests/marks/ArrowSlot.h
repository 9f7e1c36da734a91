#pragma once
#include "game/quests/marks/QuestArrow.h"
#include "game/ui/widgets/UIArrowTargert.h"

namespace quests {

class QuestsManager;

// The offset of an arrow from the middle of the part at which it points, y up, and its rotation in degrees.
struct ArrowPose { Vector3 offset, rotation; };

// An arrow that a task shows. Draw and Clear can be called in each frame.
class ArrowSlot
{
public:
    // True while the arrow is shown.
    explicit operator bool() const { return bool(target); }
    const Ref<Rect>& Target() const { return target; }

    // Points at the part with this tag (UIArrowTargert). After a search without result, only searches again when those parts have changed.
    void Draw(const QuestsManager& manager, std::string_view tag, const ArrowPose& pose);
    void Draw(const QuestsManager& manager, Rect& at, const ArrowPose& pose);
    // Also shows a frame around the part.
    void DrawFramed(const QuestsManager& manager, Rect& at, const ArrowPose& pose);
    void Clear();

private:
    Ref<Rect> target;
    Ref<QuestArrow> arrow;
    Ref<QuestSelector> frame;
    int searchedAt = -1;                                 // the number of UIArrowTargert::Changes at the last search without result
};

}
