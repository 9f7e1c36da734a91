/*
 * Reads from content what each sound event does, and finds the event for a name. An action can be
 * written as a plain text, which is its sound, and an event as one action instead of a list; both
 * end up in the same structures.
 */
#include "engine/sound/SoundTable.h"

namespace engine {

ASSET(SoundTable, _events, _soundVolume, _musicVolume)

void ReadContent(Reader& reader, SoundAction& action)
{
    if (reader.IsText()) return reader.Read(action.sound);
    ReadRecord(reader, action);
    if (action.by.empty() != action.sounds.empty()) reader.Fail("\"by\" and \"sounds\" belong together");
}
void ReadContent(Reader& reader, SoundEvent& event)
{
    if (reader.IsList()) ReadValue(reader, event.actions);
    else ReadValue(reader, event.actions.emplace_back());
}

// Only the first star is special. The check of the size keeps head and tail from sharing letters:
// "ab*ba" doesn't fit "aba", which has 3 letters where 4 are needed.
static bool Fits(std::string_view pattern, std::string_view name)
{
    size_t star = pattern.find('*');
    if (star == pattern.npos) return pattern == name;
    std::string_view head = pattern.substr(0, star), tail = pattern.substr(star + 1);
    return name.size() >= head.size() + tail.size() && name.starts_with(head) && name.ends_with(tail);
}
// An exact name wins over patterns. For "Door_Open", "Door_*" with 6 characters beats "*" with 1;
// among equally long ones, the first in the map's order stays.
const SoundEvent* SoundTable::Find(std::string_view name) const
{
    if (auto found = _events.find(std::string(name)); found != _events.end()) return &found->second;
    const SoundEvent* best = nullptr;
    size_t length = 0;
    for (auto& [pattern, event] : _events)
        if (pattern.size() > length && Fits(pattern, name))
        {
            best = &event;
            length = pattern.size();
        }
    return best;
}
std::vector<std::string> SoundTable::Sounds() const
{
    std::vector<std::string> names;
    for (auto& [name, event] : _events)
        for (const SoundAction& action : event.actions)
        {
            if (!action.sound.empty()) names.push_back(action.sound);
            for (auto& [state, sound] : action.sounds) names.push_back(sound);
        }
    return names;
}

}
