#pragma once
#include "engine/object/Component.h"

namespace engine {

// One thing that happens when an event is played. Content can write only the name of a sound.
struct SoundAction
{
    std::string sound;                                   // a sound of art/sounds; empty: only ends what is playing in its slot
    std::string by;                                      // a switch (SetSoundSwitch) whose state chooses one of `sounds`
    std::map<std::string, std::string> sounds;           // by state; "*" is for all other states
    std::string slot;                                    // only one sound of an object plays in each slot: the newest; the one before it fades out
    std::string follows;                                 // a parameter (SetSoundParameter) that is its loudness, 0…1
    float fade = 0;                                      // seconds in which it fades in, and the sound before it in its slot fades out; StopSound takes as long
    float vary = 0;                                      // how much its speed differs at random, as a share
    bool danger = false;                                 // while it plays, everything else is less loud
};
void ReadContent(Reader& reader, SoundAction& action);

// All that one event does. Content writes one action, or a list.
struct SoundEvent { std::vector<SoundAction> actions; };
void ReadContent(Reader& reader, SoundEvent& event);

// The content file that says what each sound event of the game plays.
class SoundTable : public Asset
{
public:
    // What the event of that name does; a null pointer for an unknown one. In the names of the table, a star stands for any text; the longest one that fits counts.
    const SoundEvent* Find(std::string_view name) const;
    // The names of all sounds in the table.
    std::vector<std::string> Sounds() const;

    std::map<std::string, SoundEvent> _events;
    std::string _soundVolume, _musicVolume;              // names of the parameters for the volumes, 0…100. The music is what plays in the slot "music"
};

}
