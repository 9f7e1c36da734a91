#pragma once
#include "engine/frame/Task.h"
#include "engine/sound/SoundOutput.h"
#include "engine/sound/SoundTable.h"
#include <random>

namespace engine {

// What sounds now, how loud, and what gives way to what.
class SoundMixer
{
public:
    SoundMixer(std::unique_ptr<SoundOutput> output, Ref<SoundTable> table);

    // `by` names the event, so that it can be stopped; `on` may be none for what sounds everywhere.
    void Play(const SoundAction& action, const std::string& by, SceneObject* on);
    void Stop(std::string_view by, SceneObject* on);
    // Once a frame, in real time: sounds go on while the game's time stands still.
    void Update(float seconds);
    SoundOutput& Output() { return *output; }
    int Count() const { return int(voices.size()); }

private:
    struct Recording                                     // a file on its way to the output, or there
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
        uint32_t playing = 0;                            // 0 until its file has been read
        float share = 1, fade = 0;                       // 0…1 of its level, and how much of that a second
        float speed = 1, heard = 0;
        bool over = false;
    };

    std::unique_ptr<SoundOutput> output;
    Ref<SoundTable> table;
    std::unordered_map<std::string, Recording> recordings;
    std::unordered_map<std::string, size_t> lastCopy;
    std::vector<Voice> voices;
    std::minstd_rand random{std::random_device{}()};     // the game's own chance is never touched
    float calm = 1;                                      // level of what is no danger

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

// What the game has said about an object, or about everything.
float SoundParameter(const std::string& name, const SceneObject* on, float otherwise);
const std::string* SoundSwitch(const std::string& name, const SceneObject* on);

}
