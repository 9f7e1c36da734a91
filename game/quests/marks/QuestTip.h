#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace engine { class Label; }

namespace quests {

// What is to do. It stands at the edge, among the messages, and doesn't follow the player: there it hides nothing that he walks up to. Words turn pale when they have been read,
// and stay as long as the task does: the flag in the game's window brightens them. Who fights isn't taught, unless he asks.
class QuestTip : public Component
{
public:
    // {0}: what is missing; {1}: what it is about; {2}: where the first of that comes from; {3}: from which level on. Without a key it isn't seen.
    void Say(const std::string& key, const std::array<std::string, 4>& values = {});
    bool HasWords() const { return !shown.empty(); }
    static bool IsFighting();
    // To be read again, also in a fight.
    void Brighten();

private:
    void Update() override;
    void Enabled() override { Update(); }                // messages make room at once
    void Disabled() override { Stand(false); }
    // So much larger for a blink.
    void Beat(float size);
    // They stand where messages do, and those follow below.
    void Stand(bool isSeen);

    Ref<Label> _tipTextComponent;
    Ref<Rect> _behind;                                   // their plate
    std::string shown;                                   // who gathers needn't read again how much is left
    float left = 0;                                      // seconds to read them
    bool isAsked = false;                                // until he has read them
};

}
