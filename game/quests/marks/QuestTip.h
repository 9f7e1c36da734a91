#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"
#include <map>

namespace engine { class Label; }

namespace quests {

struct TipWords;

// What is to do, over the player's head or, where there is no room, at his feet. Words go when they have been read, and come again in another place, and when a window has closed.
// Who fights isn't taught.
class QuestTip : public Component, public IStandsOverWorld
{
public:
    // Without a key it isn't seen.
    void SetLocalizedKey(const TipWords& words);
    void Follow() override;

private:
    void Enabled() override;
    void Disabled() override { hidden = UnscaledTime(); }
    void Fade();
    // What it may not cover, on the canvas: the player, foes, signs and speech.
    std::vector<Area> KeptFree() const;

    Ref<Label> _tipTextComponent;
    Ref<Rect> _pointer;                                  // at him, while it stands over him
    std::string shown;
    std::map<std::string, float> read;                   // for how many seconds each was seen
    double hidden = 0;                                   // when it went last
    bool isPlaced = false;                               // since it is seen
    Vector2 aside;                                       // from where it would stand if nothing were in its way
};

}
