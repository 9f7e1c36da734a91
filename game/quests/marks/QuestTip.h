#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"
#include <map>

namespace engine { class Label; }

namespace quests {

struct TipWords;

// What is to do, over the player's head or, where there is no room, at his feet. Words go when they have been read, and don't come back by themselves: the flag in the game's
// window shows them again. Who fights isn't taught, unless he asks.
class QuestTip : public Component, public IStandsOverWorld
{
public:
    // Without a key it isn't seen.
    void SetLocalizedKey(const TipWords& words);
    void Follow() override;
    bool HasWords() const { return !shown.empty(); }
    // Shows them once more, or puts them away.
    void Switch();

private:
    void Fade();
    // Seconds, for the present words.
    float TimeToRead() const;
    Vector2 FindPlace(Vector2 wanted, Vector2 now, Vector2 half) const;
    // What it may not cover, on the canvas: the player, foes, signs, speech, and what the task leads to.
    std::vector<Area> KeptFree() const;

    Ref<Label> _tipTextComponent;
    Ref<Rect> _pointer;                                  // at him, while it stands over him
    std::string shown, asked;                            // the last that he asked for himself
    std::map<std::string, float> read;                   // for how many seconds each was seen
    bool isPlaced = false;                               // since it is seen
    Vector2 aside;                                       // from where it would stand if nothing were in its way
};

}
