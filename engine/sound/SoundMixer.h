#pragma once
#include "engine/frame/Task.h"
#include "engine/sound/SoundOutput.h"
#include "engine/sound/SoundTable.h"
#include <random>

namespace engine {

// Decides which sounds play, and how loud each one is.
class SoundMixer
{
public:
    SoundMixer(std::unique_ptr<SoundOutput> output, Ref<SoundTable> table);

    // `by` is the name of the event, for Stop. `on` is the object at which it is heard; a null pointer: everywhere.
    void Play(const SoundAction& action, const std::string& by, SceneObject* on);
    void Stop(std::string_view by, SceneObject* on);
    // Call it in each frame, with the seconds of real time: sounds go on while the game's time stands still.
    void Update(float seconds);
    SoundOutput& Output() { return *output; }
    // The names of the sounds that play, the oldest first.
    std::vector<std::string> Playing() const;

private:
    struct Recording                                     // a file that is being read, or is loaded into the output
    {
        std::optional<Task<SoundData>> reading;
        uint32_t sound = 0;
        float seconds = 0;
        bool loops = false, broken = false;
    };
    struct Voice
    {
        const SoundAction* action;
        std::string by, name, file;
        Ref<SceneObject> on;
        bool everywhere;
        Vector3 place;                                   // where `on` is, or was last
        uint32_t playing = 0;                            // its number in the output; 0 until its file is read
        float share = 1, fade = 0;                       // how much of its loudness it has while it fades, 0…1, and how much that changes per second
        float speed = 1, heard = 0;
        bool over = false;
    };

    std::unique_ptr<SoundOutput> output;
    Ref<SoundTable> table;
    std::unordered_map<std::string, Recording> recordings;
    std::unordered_map<std::string, size_t> lastCopy;
    std::vector<Voice> voices;
    std::minstd_rand random{std::random_device{}()};     // not SharedRandom(), so that sounds don't change the game
    float calm = 1;                                      // loudness of everything that isn't a danger, 0…1

    const std::string* ChooseCopy(const std::string& name);
    Recording& Load(const std::string& file);
    bool Start(Voice& voice);
    void MakeRoom();
    void ChangeCopies();
    void ForgetLong();
    static bool SameSlot(const Voice& a, const Voice& b);
    static void FadeOut(Voice& voice, float seconds);
    float Level(const Voice& voice) const;
    void PlaceListener();
};

// The value that the game has set for an object, or for all (SetSoundParameter, SetSoundSwitch).
float SoundParameter(const std::string& name, const SceneObject* on, float otherwise);
const std::string* SoundSwitch(const std::string& name, const SceneObject* on);

}
