#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace engine { class Label; }

namespace quests {

// What is to do, over the player's head.
class QuestTip : public Component, public IStandsOverWorld
{
public:
    // None: it isn't seen.
    void SetLocalizedKey(const std::string& key);
    // It goes after some seconds, and comes again with other words, in another place, and when a window has closed.
    void SetPassing(bool value) { isPassing = value; }
    void Follow() override;

private:
    void Enabled() override { age = 0; }
    void Fade();
    // In units: from his feet to its middle, above all that rises from him; and its distance to the screen's edges.
    static constexpr float Height = 262, Edge = 16;
    // How much higher it has to stand so that neither a sign over somebody nor his face is covered; below 0: lower.
    float RoomForSigns(Vector2 at, Vector2 half, float highest) const;

    Ref<Label> _tipTextComponent;
    std::string shown;
    bool isPassing = false;
    float raised = 0, age = 0;
};

}
