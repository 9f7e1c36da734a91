#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace engine { class Label; }

namespace quests {

// What is to do. It stands above the messages at the edge, and hides nothing that the player walks up to. Who fights isn't taught.
class QuestTip : public Component
{
public:
    // {0}: what has to come first; {1}: what it is about. Without a key it isn't seen.
    void Say(const std::string& key, const std::string& first, const std::string& subject);

private:
    void Update() override;
    void Enabled() override { Update(); }                // messages make room at once
    void Disabled() override { Stand(false); }
    void Stand(bool isSeen);

    Ref<Label> _tipTextComponent;
    std::string shown;                                   // who gathers needn't look again when only less is left
};

}
