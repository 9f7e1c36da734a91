#pragma once
#include "game/quests/marks/ArrowSlot.h"

namespace quests {

class QuestBehaviour;

// The arrow of a task on the map. Points at a place, and then at the button for going there.
class MapArrow
{
public:
    // To be called in each frame.
    void Follow(const QuestsManager& manager, const QuestBehaviour& task);
    void Clear();
    // Lets Follow search again, since the task can have another goal by now.
    void LookAgain() { searchedAt = -1; }
    bool IsSeen() const { return bool(arrow); }

private:
    ArrowSlot arrow;
    int searchedAt = -1;                                 // the number of UIArrowTargert::Changes at the last search
};

}
