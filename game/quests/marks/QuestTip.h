#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"
#include <map>

namespace engine { class Label; }

namespace quests {

class QuestBehaviour;
struct TipWords;

// What is to do, at the edge, since nobody walks up to anything there. Words turn pale when they have been read, and stay as long as the task does: the flag in the game's window
// brightens them. Who fights isn't taught, unless he asks. Over creatures, and over what he would work on, the letters have only a thin ground: one sees both.
class QuestTip : public Component
{
public:
    // Without a key it isn't seen.
    void SetLocalizedKey(const TipWords& words);
    // What he needn't do anything for, or what is needed for the words above it; may be empty.
    void SetAside(std::string words, bool isNeeded = false);
    bool HasWords() const { return !shown.empty(); }
    bool Says(const std::string& part) const;
    // He sees that there now, also in the small words below.
    bool Shows(const std::string& part) const;
    // Those words stand there, and he had the time for them.
    bool WasRead(const std::string& key) const;
    // To what he aims at or would work on: one sees that through them.
    bool GivesWay() const;
    static bool IsFighting();
    // To be read again, also in a fight.
    void Brighten();

    Ref<QuestBehaviour> Speaker;                         // whose words they are

private:
    void Update() override;
    void Enabled() override { Update(); }                // messages make room at once
    void Disabled() override { Stand(false); }
    // So much larger for a blink.
    void Beat(float size);
    float TimeToRead() const;
    // They stand where messages do, and those follow below.
    void Stand(bool isSeen);
    // What he needn't do anything for gives way to messages where both don't fit, and to one that says the same.
    void MakeRoom(bool isNeeded, float left);

    Ref<Label> _tipTextComponent, _aside;
    Ref<Rect> _behind;                                   // their plate
    std::string shown, asked;                            // the last that he asked for himself, until he has read it
    bool isAsideNeeded = false;                          // then no message takes its place
    float timeToRead = 0;                                // seconds, for the present words
    std::map<std::string, float> read;                   // for how many seconds each was seen
};

}
