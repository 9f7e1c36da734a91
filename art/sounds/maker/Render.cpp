/*
 * Turns a recipe into a finished Wave. Render picks pitch and seed for a copy, lets a Renderer add
 * all layers to one shared wave and then calls AddAir and Master. In the Renderer, Add goes
 * through the layers; a layer can be a tone, a body of many modes, a cloud of repeats or another
 * recipe, which leads back to Add. Place and Random are handed down by value, so what one layer
 * changes doesn't reach the next.
 */
#include "Render.h"
#include "Tone.h"
#include <algorithm>
#include <stdexcept>

namespace sounds {

// Adds all layers of a recipe, and what they play of others.
class Renderer
{
public:
    Renderer(const Recipes& recipes, Wave& out) : recipes(recipes), out(out) {}
    void Add(const Recipe& recipe, Random random, Place place, double vary);

private:
    const Recipes& recipes;
    Wave& out;

    void AddLayer(const Line& line, Random random, Place place, double vary);
    void AddNotes(const Line& line, const Recipe& instrument, Random random, Place place);
    void AddBody(const Line& line, Random random, Place place, double ringBy, double vary);
    void AddCloud(const Line& line, Random random, Place place, double vary);
};

// Semitones above A3, the pitch for which instruments are written.
static double Semitones(const std::string& note, const std::string& place)
{
    static const std::string letters = "C D EF G A B";
    size_t letter = letters.find(note[0]);
    if (letter == letters.npos || !std::isdigit(static_cast<unsigned char>(note.back()))) throw std::runtime_error(place + ": \"" + note + "\" is no note");
    // The position in letters is the semitone above C. A3 gives 9 + 36 - 45 = 0, C4 gives 0 + 48 -
    // 45 = 3. The octave is the last character, one digit.
    return double(letter) + (note[1] == '#') - (note[1] == 'b') + 12 * (note.back() - '0') - 45;
}

void Renderer::Add(const Recipe& recipe, Random random, Place place, double vary)
{
    uint64_t salt = 0;
    for (const Line& line : recipe.layers)
    {
        // The seed depends on the layer's position, so a new layer in the middle changes the luck
        // of those behind it.
        Random own = random.Child(++salt);
        Place here = place;
        // The same for all layers here, so layers with the same drift step drift together.
        here.wander = random.state;
        double at = line.Number("at", 0); // what begins together stays together
        // Draws from random by the value of at, not from own, so layers with equal times get the
        // same shift. With vary 0.04, 200 ms becomes 192 to 208.
        here.ms += at * (1 + vary * random.Child(uint64_t(at)).Around());
        here.gain *= Gain(25 * vary * own.Around()); // 4 % of pitch: 1 dB
        here.pitch *= 1 + .3 * vary * own.Around();
        here.pan += line.Number("pan", 0);
        here.pitch *= line.Number("pitch", 1);
        if (line.Has("every")) AddCloud(line, own, here, vary);
        else
        {
            // These two kinds hand their sound on to other lines, which don't see this db, so it
            // goes into the gain here. The tones follow their db curve themselves, and a cloud
            // reads it for each grain.
            if (line.kind == "play" || line.kind == "body") here.gain *= Gain(line.Get("db", 0).At(0));
            AddLayer(line, own, here, vary);
        }
    }
}

// The same layer again and again, at irregular times.
void Renderer::AddCloud(const Line& line, Random random, Place place, double vary)
{
    Curve db = line.Get("db", 0);
    double least = line.Number("every", 100), most = line.Number("every", least, 1), length = line.Number("for", out.loop * 1000 / Rate);
    if (length <= 0) throw std::runtime_error(line.place + ": \"every\" needs \"for\" outside a loop");
    if (least <= 0 || most < least) throw std::runtime_error(line.place + ": \"every\" wants the least gap, above 0, then the most");
    double spread = line.Number("scatter", 0), softer = line.Number("scatter", 0, 1), end = 0;
    std::vector<double> times;
    // Gaps are spread evenly by ratio: with 100 and 400 a draw of 0.5 gives 200. The first grain
    // is at 0, and end stops at the first time not below length.
    for (; end < length; end += least * std::pow(most / least, random.Next())) times.push_back(end);
    bool round = out.loop && !line.Has("for"); // in a loop the last gap is a gap like the others, and no cloud starts at the seam
    // Pulls end back onto the loop's length. With a loop of 1000 and end at 1100, grains at 0, 300
    // and 700 move to 0, 273 and 636, and 364 remain before the seam.
    double fit = round ? length / end : 1, shift = round ? random.Next() * length : 0;
    for (double ms : times)
    {
        ms = ms * fit + shift;
        Place grain = place;
        grain.ms += ms;
        // Scatter is in octaves for the pitch, up or down, and in dB for the level, only down.
        grain.pitch *= std::exp2(spread * random.Around());
        grain.gain *= Gain(db.At(ms) - softer * random.Next());
        // Goes to AddLayer and not to Add, which has already put pan, pitch and the start into
        // place.
        AddLayer(line, random.Child(ms * 100), grain, vary);
    }
}

void Renderer::AddLayer(const Line& line, Random random, Place place, double vary)
{
    // With vary 0.04 the ring gets up to 12 % longer or shorter.
    double ringBy = 1 + 3 * vary * random.Around();
    if (line.kind == "body") return AddBody(line, random, place, ringBy, vary);
    if (line.kind != "play") return AddTone(line, random, place, ringBy, out);
    auto found = recipes.find(line.name);
    if (found == recipes.end()) throw std::runtime_error(line.place + ": there is no sound \"" + line.name + "\"");
    // A played recipe may play others, so such a chain has to end in recipes that play nothing.
    if (line.Has("notes")) AddNotes(line, found->second, random, place);
    else Add(found->second, random, place, vary);
}

void Renderer::AddNotes(const Line& line, const Recipe& instrument, Random random, Place place)
{
    const std::vector<std::string>& notes = line.words.at("notes");
    double beat = line.Number("beat", 400), at = place.ms, whole = beat * notes.size(), loop = out.loop * 1000 / Rate;
    // The tune has to fill the loop to within 1 ms: 16 notes with a beat of 400 need a loop of
    // 6400.
    if (out.loop && std::abs(whole - loop) > 1)
        throw std::runtime_error(line.place + ": the notes last " + std::to_string(int(whole)) + " ms, the loop " + std::to_string(int(loop)));
    for (std::string note : notes)
    {
        bool maybe = note[0] == '(' && note.size() > 2;
        if (maybe) note = note.substr(1, note.size() - 2);
        // All three are drawn for rests too, so turning a note into a rest leaves these draws for
        // the later notes as they were.
        double chance = random.Next(), late = random.Next() * 8, softer = random.Next() * 3;
        if (note != "." && !(maybe && chance < .5))
            Add(instrument, random.Child(at),
                {at + late, place.pitch * std::exp2(Semitones(note, line.place) / 12), place.gain * Gain(-softer), place.pan, 0}, 0);
        at += beat;
    }
}

// Adds many modes, as a real thing has them. Their pitches are the same in all copies of the sound.
void Renderer::AddBody(const Line& line, Random random, Place place, double ringBy, double vary)
{
    int modes = line.Number("modes", 10);
    double low = line.Number("hz", 100), high = line.Number("hz", 1000, 1), longest = line.Number("ring", 100), shortest = line.Number("ring", longest, 1);
    // Seeded by the body's numbers alone. Each mode takes four draws from it, so one more would
    // move the pitches of all modes after the first.
    Random fixed{uint64_t(low * 13 + high * 7 + modes)};
    for (int i = 0; i < modes; i++)
    {
        // Each mode has a slot of its own and fills at most 80 % of it: of 10 modes, number 3 lies
        // between 0.30 and 0.38, so no two fall together.
        double x = (i + .8 * fixed.Next()) / modes;
        Line mode{"mode", "", line.place, {}};
        mode.words["hz"] = {std::to_string(low * std::pow(high / low, x))};
        mode.words["ring"] = {std::to_string(longest * std::pow(shortest / longest, x) * (.7 + .6 * fixed.Next()))};
        mode.words["in"] = {std::to_string(line.Number("in", .5))};
        Place own = place;
        // The first part is the same in all copies. The second differs and reaches 4 dB with vary
        // 0.04.
        double softer = 8 * fixed.Next() + 100 * vary * random.Next();
        // Mixed signs keep the modes from all pushing the same way at the start, and the root
        // holds the level when there are many: 12 modes are halved.
        own.gain *= Gain(-softer) * (fixed.Next() < .5 ? -1 : 1) / std::sqrt(modes / 3.0);
        AddTone(mode, random, own, ringBy, out);
    }
}

bool IsStereo(const Recipe& recipe)
{
    // Looks only at the recipe's own layers, not at those of the recipes it plays.
    return std::any_of(recipe.layers.begin(), recipe.layers.end(), [](const Line& line) { return line.Has("pan"); });
}
int Copies(const Recipe& recipe) { return recipe.head.Number("copies", 3); }

Wave Render(const Recipes& recipes, const Recipe& recipe, int copy)
{
    int copies = Copies(recipe);
    double vary = copies > 1 ? recipe.head.Number("vary", 4) / 100 : 0;
    // Spreads the copies evenly: three copies with 4 % get 0.96, 1 and 1.04. A single copy has no
    // variation, which also avoids dividing by 0.
    double pitch = copies > 1 ? 1 + vary * (2.0 * copy / (copies - 1) - 1) : 1;
    uint64_t seed = 7;
    // The name makes the seed, so a sound comes out the same each time, and renaming it changes
    // its random details.
    for (char c : recipe.head.name) seed = seed * 131 + uint8_t(c);

    Wave wave;
    wave.loop = std::lround(recipe.head.Number("loop", 0) * Rate / 1000);
    // A loop has its full length before any layer is added; other sounds start empty.
    wave.left.resize(wave.loop), wave.right.resize(wave.loop);
    Renderer(recipes, wave).Add(recipe, Random{seed + copy * 1000003}, {0, pitch, 1, 0, 0}, vary);
    if (recipe.head.Has("air")) AddAir(wave, recipe.head.Number("air", 0), recipe.head.Number("air", 200, 1));
    Master(wave, recipe.head.Number("press", 0), recipe.head.Number("loud", -24) + (IsStereo(recipe) ? 0 : 3.01)); // one channel of two
    return wave;
}

}
