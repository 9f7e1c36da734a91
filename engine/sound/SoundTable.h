#pragma once
#include "engine/object/Component.h"

namespace engine {

// One thing that happens when a name is played. In content the name of a sound alone will do.
struct SoundAction
{
    std::string sound;                                   // of art/sounds; without one, only what plays in its slot ends
    std::string by;                                      // a switch whose state chooses…
    std::map<std::string, std::string> sounds;           // …one of these; "*" stands for every other state
    std::string slot;                                    // of an object's sounds in one slot only the newest plays; the others fade out
    std::string follows;                                 // a parameter that sets its loudness, 0…1
    float fade = 0;                                      // seconds until it has taken its slot over
    float vary = 0;                                      // how much faster or slower it may be by chance, as a share
    bool danger = false;                                 // while it sounds, everything else is lower
};
void ReadContent(Reader& reader, SoundAction& action);

// What a name does: one action, or a list of them.
struct SoundEvent { std::vector<SoundAction> actions; };
void ReadContent(Reader& reader, SoundEvent& event);

// content/sounds.json: what the game's sound names play.
class SoundTable : public Asset
{
public:
    // None when the name is not known. Of several patterns with a star the longest that fits counts.
    const SoundEvent* Find(std::string_view name) const;
    // All sounds that the table names.
    std::vector<std::string> Sounds() const;

    std::map<std::string, SoundEvent> _events;
    std::string _soundVolume, _musicVolume;              // parameters that the game sets, 0…100; music is what plays in the slot "music"
};

}
