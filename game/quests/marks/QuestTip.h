#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace engine { class Label; }

namespace quests {

// The text that tells the player what to do. It stands at the edge of the screen, above the messages, and is hidden while he fights.
class QuestTip : public Component
{
public:
    // `first` is {0} in the text: what he has to do first. `subject` is {1}: what the task is about. Without a key the tip is hidden.
    void Say(const std::string& key, const std::string& first, const std::string& subject);

private:
    void Update() override;
    void Enabled() override { Update(); }                // at once, so that messages make room for it
    void Disabled() override { Stand(false); }
    void Stand(bool isSeen);

    Ref<Label> _tipTextComponent;
    std::string shown;                                   // the last key and subject; other changes, such as a smaller number, don't animate the tip
};

}
