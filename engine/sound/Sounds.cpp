/*
 * Turns the names of events into sounds: Play notes the name for a capture, looks it up in the
 * table and hands the event's actions to the mixer. Parameters and switches are kept here and not
 * in the mixer, which asks for them by SoundParameter and SoundSwitch, so they can be set before
 * there is an output. The mixer exists only after StartSound got an output and found the table.
 * Until then events are still written down and unknown names logged.
 */
#include "engine/sound/Sounds.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/object/Content.h"
#include "engine/object/ContentFiles.h"
#include "engine/sound/SoundMixer.h"
#include <set>

namespace engine {

COMPONENT(SoundListener, _facing)
COMPONENT(SoundSource, _sound, _everywhere)

// The parameters and switches of an object, or with LifeMark{} those for all.
struct SoundFacts
{
    LifeMark on;
    std::map<std::string, float, std::less<>> parameters;
    std::map<std::string, std::string, std::less<>> switches;
};
static std::vector<SoundFacts> facts;
// A null pointer finds the entry for all objects. The result is good only until Facts adds or
// removes an entry, since the vector may move.
static SoundFacts* FindFacts(const SceneObject* on)
{
    LifeMark life = on ? on->Life() : LifeMark{};
    for (SoundFacts& f : facts)
        if (f.on == life) return &f;
    return nullptr;
}
static SoundFacts& Facts(const SceneObject* on)
{
    if (SoundFacts* found = FindFacts(on)) return *found;
    // Clears out entries of objects that are gone whenever a new one is needed, so the list
    // doesn't grow with each object that comes and goes. The entry for all is kept.
    std::erase_if(facts, [](const SoundFacts& f) { return f.on != LifeMark{} && !f.on.Lasts(); });
    return facts.emplace_back(SoundFacts{on ? on->Life() : LifeMark{}, {}, {}});
}
// Asks the object first and then the entry for all. With 0.3 for the object and 0.8 for all it
// gives 0.3; an object without a value of its own gets 0.8.
float SoundParameter(const std::string& name, const SceneObject* on, float otherwise)
{
    for (const SceneObject* who : {on, static_cast<const SceneObject*>(nullptr)})
        if (SoundFacts* found = FindFacts(who))
            if (auto value = found->parameters.find(name); value != found->parameters.end()) return value->second;
    return otherwise;
}
// Unlike a parameter, a switch has no value for all to fall back on. After a null pointer the
// mixer tries the sound under "*".
const std::string* SoundSwitch(const std::string& name, const SceneObject* on)
{
    SoundFacts* found = FindFacts(on);
    if (!found) return nullptr;
    auto state = found->switches.find(name);
    return state == found->switches.end() ? nullptr : &state->second;
}
void SetSoundParameter(std::string_view name, float value, SceneObject* on) { Facts(on).parameters[std::string(name)] = value; }
void SetSoundSwitch(std::string_view name, std::string_view state, SceneObject& on) { Facts(&on).switches[std::string(name)] = state; }

static SoundCapture* capture = nullptr;
// Captures can be nested: the innermost one gets the names, and the one outside it goes on
// afterwards. They must therefore end in the reverse order.
SoundCapture::SoundCapture() : outer(capture) { capture = this; }
SoundCapture::~SoundCapture() { capture = outer; }
int SoundCapture::Count(std::string_view name) const
{
    return int(std::count_if(sounds.begin(), sounds.end(), [name](const Played& p) { return p.name == name; }));
}
void WriteDown(std::string_view name, SceneObject* on)
{
    if (capture) capture->sounds.push_back({std::string(name), on, Time()});
}

static std::unique_ptr<SoundMixer> mixer;
static SoundTable* Table()
{
    // Asked for only once, so the content files must be known before the first sound is played.
    static Ref<SoundTable> table = Settings<SoundTable>(TheContentFiles().sounds);
    return table.Get();
}
// Logs each warning only once, since the same sounds are played again and again.
static void Complain(const std::string& what)
{
    static std::set<std::string> said;
    if (said.insert(what).second) LogWarning(what);
}
static void Play(std::string_view name, SceneObject* on)
{
    if (name.empty()) return;
    WriteDown(name, on);
    SoundTable* table = Table();
    const SoundEvent* event = table ? table->Find(name) : nullptr;
    if (!event) return Complain("no sound is called \"" + std::string(name) + "\"");
    if (!mixer) return;
    // Each action has its own try, so one without a file doesn't hold back the others. The mixer
    // keeps pointers to these actions, so they must stay in place while their voices last.
    for (const SoundAction& action : event->actions)
        try { mixer->Play(action, std::string(name), on); }
        catch (const std::exception& error) { Complain("\"" + std::string(name) + "\" can't be played: " + error.what()); }
}
void PlaySound(std::string_view name, SceneObject& on) { Play(name, &on); }
void PlaySound(std::string_view name) { Play(name, nullptr); }
// A null pointer sets no limit here: the mixer then also fades out voices of this event that play
// at objects.
void StopSound(std::string_view name, SceneObject* on)
{
    if (mixer) mixer->Stop(name, on);
}

void SoundSource::Enabled() { Play(_sound, _everywhere ? nullptr : &Object()); }
void SoundSource::Disabled() { StopSound(_sound, _everywhere ? nullptr : &Object()); }
void SoundListener::Paused(bool paused)
{
    if (mixer) mixer->Output().SetPaused(paused);
}

void StartSound(std::unique_ptr<SoundOutput> output)
{
    mixer.reset();
    if (!output || !Table()) return;
    mixer = std::make_unique<SoundMixer>(std::move(output), Table());
    static bool inFrame = false;
    // Added only at the first start. The function looks at `mixer` anew in each frame, so it also
    // serves later mixers, and does nothing when there is none.
    if (!std::exchange(inFrame, true)) AddToPhase(Phase::Drawing, [] { if (mixer) mixer->Update(UnscaledDeltaTime()); });
}
SoundOutput* CurrentSoundOutput() { return mixer ? &mixer->Output() : nullptr; }

}
