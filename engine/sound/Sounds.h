#pragma once
#include "engine/object/Component.h"
#include "engine/sound/SoundOutput.h"

// Sounds are named events. What a name plays stands in content/sounds.json. An unknown name is logged once, nothing here
// ever fails for the caller, and a machine without speakers is as good as any.
namespace engine {

// At an object, and moving with it.
void PlaySound(std::string_view name, SceneObject& on);
// Everywhere: music, messages, the interface.
void PlaySound(std::string_view name);
// Ends what a name plays on an object, or everywhere, softly.
void StopSound(std::string_view name, SceneObject* on = nullptr);
// A number that loudness follows, for one object or for all that have none of their own.
void SetSoundParameter(std::string_view name, float value, SceneObject* on = nullptr);
// Chooses among the sounds of a name, such as "Material" between steps on wood and on grass.
void SetSoundSwitch(std::string_view name, std::string_view state, SceneObject& on);

// Where one hears: on the player, not on the camera.
class SoundListener : public Component
{
public:
    // Whose right is the right ear's side: the camera's, so that left on the screen sounds left.
    void SetFacing(Ref<SceneObject> value) { _facing = value; }
    Ref<SceneObject> Facing() const { return _facing; }
private:
    Ref<SceneObject> _facing;
    void Paused(bool paused) override;
};

// Plays a name on its object while it is on: a fire, a stream.
class SoundSource : public Component
{
private:
    std::string _sound;
    bool _everywhere = false;                            // it fills the air, and has no place
    void Enabled() override;
    void Disabled() override;
};

// From here on sounds are heard; without an output, or with an empty one, all goes on in silence.
void StartSound(std::unique_ptr<SoundOutput> output);
SoundOutput* CurrentSoundOutput();

// While it lives, every name that is played is written down here, known or not. For tests.
class SoundCapture
{
public:
    struct Played { std::string name; Ref<SceneObject> on; double time; };
    SoundCapture();
    ~SoundCapture();
    SoundCapture(const SoundCapture&) = delete;
    SoundCapture& operator=(const SoundCapture&) = delete;
    const std::vector<Played>& Sounds() const { return sounds; }
    int Count(std::string_view name) const;
private:
    friend void WriteDown(std::string_view name, SceneObject* on);
    std::vector<Played> sounds;
    SoundCapture* outer;
};

}
