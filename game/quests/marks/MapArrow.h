#pragma once
#include "game/quests/marks/ArrowSlot.h"

namespace quests {

class QuestBehaviour;

// An arrow on the map: at a place, and then at the button that leads there.
class MapArrow
{
public:
    // In each frame.
    void Follow(const QuestsManager& manager, const QuestBehaviour& task);
    void Clear();
    // The task may lead elsewhere by now.
    void LookAgain() { searchedAt = -1; }
    bool IsSeen() const { return bool(arrow); }

private:
    ArrowSlot arrow;
    int searchedAt = -1;                                 // UIArrowTargert::Changes
};

}
