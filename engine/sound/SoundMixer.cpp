#include "engine/sound/SoundMixer.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/Sounds.h"

namespace engine {

static constexpr float Duck = 0.5f, DuckIn = 0.05f, DuckOut = 0.4f; // loudness of other sounds during a danger, and seconds to get there and back
static constexpr float ShortFade = 0.25f, CopyFade = 2;
static constexpr size_t MostVoices = 48;

SoundMixer::SoundMixer(std::unique_ptr<SoundOutput> output, Ref<SoundTable> table) : output(std::move(output)), table(table) {}

// Chooses a file of the sound, but not the same one twice in a row.
const std::string* SoundMixer::ChooseCopy(const std::string& name)
{
    const std::vector<std::string>& copies = SoundCopies(name);
    if (copies.empty()) return nullptr;
    auto [last, first] = lastCopy.try_emplace(name, copies.size());
    size_t choice = random() % (copies.size() - (!first && copies.size() > 1));
    if (!first && copies.size() > 1 && choice >= last->second) choice++;
    last->second = choice;
    return &copies[choice];
}

bool SoundMixer::SameSlot(const Voice& a, const Voice& b)
{
    return !a.action->slot.empty() && a.action->slot == b.action->slot && a.everywhere == b.everywhere && a.on == b.on;
}
void SoundMixer::FadeOut(Voice& voice, float seconds)
{
    voice.fade = -1 / std::max(seconds, ShortFade);
}
void SoundMixer::Play(const SoundAction& action, const std::string& by, SceneObject* on)
{
    const std::string* name = &action.sound;
    if (!action.by.empty())
    {
        const std::string* state = SoundSwitch(action.by, on);
        auto chosen = state ? action.sounds.find(*state) : action.sounds.end();
        if (chosen == action.sounds.end()) chosen = action.sounds.find("*");
        if (chosen == action.sounds.end()) return;
        name = &chosen->second;
    }

    Voice voice{&action, by, *name, "", on, !on};
    if (on) voice.place = on->Position();
    bool goesOn = false;                                 // the same sound plays already
    for (Voice& other : voices)
        if (SameSlot(other, voice) && other.fade >= 0)
        {
            if (other.name == *name) goesOn = true;
            else if (name->empty() || !other.playing) FadeOut(other, action.fade); // whatever hasn't begun yet never does
        }
    if (goesOn || name->empty()) return;

    const std::string* file = ChooseCopy(*name);
    if (!file) throw std::runtime_error("there is no sound \"" + *name + "\"");
    voice.file = *file;
    if (action.vary > 0) voice.speed = 1 + action.vary * std::uniform_real_distribution<float>(-1, 1)(random);
    if (action.fade > 0)
    {
        voice.share = 0;
        voice.fade = 1 / action.fade;
    }
    Load(*file);
    MakeRoom();
    voices.push_back(std::move(voice));
}
void SoundMixer::Stop(std::string_view by, SceneObject* on)
{
    for (Voice& voice : voices)
        if (voice.by == by && (!on || voice.on.Get() == on)) FadeOut(voice, voice.action->fade);
}
// When too many sounds play, ends the oldest one that is neither a danger nor a loop.
void SoundMixer::MakeRoom()
{
    if (voices.size() < MostVoices) return;
    auto oldest = std::find_if(voices.begin(), voices.end(), [&](const Voice& v) { return !v.action->danger && !recordings[v.file].loops; });
    if (oldest == voices.end()) return;
    if (oldest->playing) output->Stop(oldest->playing);
    voices.erase(oldest);
}

SoundMixer::Recording& SoundMixer::Load(const std::string& file)
{
    Recording& recording = recordings[file];
    if (!recording.sound && !recording.reading && !recording.broken) recording.reading.emplace([file] { return ReadSound(file); });
    return recording;
}
// Starts to play when the file is read. False when that has failed.
bool SoundMixer::Start(Voice& voice)
{
    Recording& recording = Load(voice.file);
    if (recording.broken) return false;
    if (recording.reading)
    {
        if (!recording.reading->IsDone()) return true;
        try
        {
            SoundData data = recording.reading->Result();
            recording.sound = output->Load(data);
            recording.seconds = data.Seconds();
            recording.loops = data.loops;
        }
        catch (const std::exception& error) { LogError(error.what()); }
        recording.reading.reset();
        recording.broken = !recording.sound;
        if (recording.broken) return false;
    }
    // Loops start at a random place, so that two fires don't sound in step. Music goes on at the same place as the piece before it.
    bool music = voice.action->slot == "music";
    float at = recording.loops && !music ? recording.seconds * std::uniform_real_distribution<float>(0, 0.99f)(random) : 0;
    for (Voice& other : voices) // only now, so that the old sound doesn't end before the new one can begin
        if (&other != &voice && other.playing && !other.over && SameSlot(other, voice))
        {
            if (music) at = std::fmod(output->Time(other.playing), recording.seconds);
            if (other.fade >= 0) FadeOut(other, voice.fade > 0 ? 1 / voice.fade : 0);
        }
    voice.playing = output->Play(recording.sound, recording.loops, voice.speed, at);
    return voice.playing != 0;
}

// Changes music to another variation after every second round, so that it doesn't get boring.
void SoundMixer::ChangeCopies()
{
    for (size_t i = 0; i < voices.size(); i++)
    {
        const Recording& recording = recordings[voices[i].file];
        if (voices[i].action->slot != "music" || !recording.loops || voices[i].fade < 0 || voices[i].heard < 2 * recording.seconds) continue;
        Voice next = voices[i];
        next.file = *ChooseCopy(next.name);
        next.playing = 0;
        next.heard = next.share = voices[i].heard = 0;
        next.fade = 1 / CopyFade;
        Load(next.file);
        voices.push_back(std::move(next));
    }
}

std::vector<std::string> SoundMixer::Playing() const
{
    std::vector<std::string> names;
    for (const Voice& voice : voices)
        if (voice.playing) names.push_back(voice.name);
    return names;
}
float SoundMixer::Level(const Voice& voice) const
{
    const SoundAction& action = *voice.action;
    float level = std::sin(voice.share * Pi / 2); // with this curve, the total loudness stays the same while one sound fades to another
    if (!action.danger) level *= calm;
    if (!action.follows.empty()) level *= Clamp01(SoundParameter(action.follows, voice.on.Get(), 0));
    return level * Clamp01(SoundParameter(action.slot == "music" ? table->_musicVolume : table->_soundVolume, nullptr, 100) / 100);
}

void SoundMixer::Update(float seconds)
{
    bool danger = std::any_of(voices.begin(), voices.end(), [](const Voice& v) { return v.action->danger && v.playing; });
    calm = MoveTowards(calm, danger ? Duck : 1, (1 - Duck) * seconds / (danger ? DuckIn : DuckOut));
    ChangeCopies();
    PlaceListener();
    for (Voice& voice : voices)
    {
        bool gone = !voice.everywhere && !(voice.on && voice.on->IsActive());
        if (gone && voice.fade >= 0 && recordings[voice.file].loops) FadeOut(voice, ShortFade);
        bool ended = voice.playing ? !output->IsPlaying(voice.playing) : voice.fade < 0 || !Start(voice);
        if (voice.playing)
        {
            voice.share = Clamp01(voice.share + voice.fade * seconds);
            voice.heard += seconds;
            if (voice.on) voice.place = voice.on->Position();
            if (!voice.everywhere) output->SetPosition(voice.playing, voice.place);
            output->SetGain(voice.playing, Level(voice));
        }
        if (voice.fade < 0 && voice.share <= 0) ended = true;
        if (!ended) continue;
        if (voice.playing) output->Stop(voice.playing);
        voice.over = true;
    }
    std::erase_if(voices, [](const Voice& v) { return v.over; });

    ForgetLong();
}
// Forgets long sounds that aren't playing, such as music, since they take much memory, and those that were called off while they were read.
void SoundMixer::ForgetLong()
{
    for (auto item = recordings.begin(); item != recordings.end();)
    {
        Recording& recording = item->second;
        bool used = std::any_of(voices.begin(), voices.end(), [&](const Voice& v) { return v.file == item->first; });
        if (used || recording.broken || (recording.sound && recording.seconds < 20)) { ++item; continue; }
        if (recording.sound) output->Unload(recording.sound);
        item = recordings.erase(item);
    }
}
void SoundMixer::PlaceListener()
{
    Ref<SoundListener> listener = Find<SoundListener>();
    if (!listener) return;
    SceneObject& at = listener.Object();
    SceneObject& facing = listener->Facing() ? *listener->Facing() : at;
    output->SetListener(at.Position(), facing.Forward(), facing.Up());
}

}
