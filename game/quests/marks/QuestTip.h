#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"
#include <map>

namespace engine { class Label; }

namespace quests {

// What is to do, over the player's head. Words go when they have been read, and come again in another place, and when a window has closed.
// Who fights isn't taught.
class QuestTip : public Component, public IStandsOverWorld
{
public:
    // None: it isn't seen.
    void SetLocalizedKey(const std::string& key);
    void Follow() override;

private:
    void Enabled() override;
    void Disabled() override { hidden = UnscaledTime(); }
    void Fade();
    // In units: from his feet to its middle, above all that rises from him; and its distance to the screen's edges.
    static constexpr float Height = 262, Edge = 16;
    // How much higher it has to stand so that neither a sign over somebody nor his face is covered; below 0: lower.
    float RoomForSigns(Vector2 at, Vector2 half, float highest) const;

    Ref<Label> _tipTextComponent;
    std::string shown;
    std::map<std::string, float> read;                   // for how many seconds each was seen
    double hidden = 0;                                   // when it went last
    float raised = 0;
};

}
