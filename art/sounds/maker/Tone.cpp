/*
 * Makes the sound of one layer, sample by sample, and adds it to a Wave. AddTone settles the
 * length, then takes each value from a sine, from filtered noise or from a voice, and multiplies
 * it by level, fades and decay. Noise and Voice are built on Filter. All three remember the sample
 * before, so they have to be stepped once per sample, in order, with a fresh one for each layer.
 */
#include "Tone.h"
#include <algorithm>
#include <stdexcept>

namespace sounds {

static constexpr double Pi = 3.14159265358979;

// A filter with two poles, which stays stable while its pitch changes.
struct Filter
{
    double low = 0, band = 0, high = 0;

    void Step(double in, double hz, double damp)
    {
        // The tangent is costly, so it is worked out only when the pitch changes. The upper limit
        // keeps it away from half the rate, where it would run to infinity.
        if (hz != last) g = std::tan(Pi * std::clamp(last = hz, 10.0, Rate * .45) / Rate);
        // Solves for the new high from the input and the two memories a and b, so low and band of
        // the same sample are already accounted for. A smaller damp gives a sharper peak at hz.
        high = (in - (damp + g) * a - b) / (1 + g * (g + damp));
        band = g * high + a;
        a = g * high + band;
        low = g * band + b;
        b = g * band + low;
    }

private:
    double a = 0, b = 0, last = 0, g = 0;
};

// Noise round a pitch, `wide` octaves wide.
class Noise
{
public:
    Noise(const Line& line) : wide(line.Get("wide", 1)) {}
    double Next(double ms, double hz, Random& random)
    {
        // A width of 1 octave gives 1.41, so noise at 1000 Hz lies between about 707 and 1414. If
        // the width doesn't move, this is done once; 0 means not yet.
        if (wide.Moves() || half == 0) half = std::exp2(wide.At(ms) / 2);
        lower.Step(random.Around(), hz / half, 1.4);
        upper.Step(lower.high, hz * half, 1.4);
        // A narrow band lets less noise through, so it is raised by the root of its width. The 50
        // limits this when the width is near 0.
        return upper.low * .8 * std::sqrt(Rate / 2 / (hz * half - hz / half + 50));
    }

private:
    Curve wide;
    Filter lower, upper;
    double half = 0;
};

// A voice: vocal cords that close once in each period, and the filters of the mouth.
class Voice
{
public:
    Voice(const Line& line, double pitch) : soft(line.Get("soft", 3000)), rough(line.Number("rough", 0)), pitch(pitch)
    {
        if (line.Has("mouth")) mouth = line.Get("mouth", 0).values;
        if (line.Has("breath")) breath = Gain(line.Number("breath", 0));
        // One filter for each number of mouth; Next walks both lists with one index.
        throat.resize(mouth.size());
    }
    double Next(double ms, double hz, Random& random)
    {
        double step = hz / Rate / period;
        phase += step;
        if (phase >= 1)
        {
            phase -= 1;
            odd = !odd;
            // Chosen once per period. With rough 1 the length changes by up to 6 %, and every
            // second period can lose up to 60 % of its strength, the others 20 %.
            period = 1 + .06 * rough * random.Around();
            strength = 1 - rough * (odd ? .6 : .2) * random.Next();
        }
        double saw = 1 - 2 * phase; // its jump is rounded, or high voices would whistle
        // Bends the last sample before the jump and the first one after it so that both sides meet
        // at 0.
        if (phase < step) saw -= (1 - phase / step) * (1 - phase / step);
        else if (phase > 1 - step) saw += std::pow((phase - 1) / step + 1, 2);
        // Follows strength slowly, so a new period doesn't begin with a jump in level. It starts
        // at 0, which also softens the start.
        ease += (strength - ease) * .05;
        double air = breath * random.Around() * (.5 + .5 * (1 - phase));
        tilt.Step(saw * ease + air * 2, soft.At(ms), 1.4);
        double value = mouth.empty() ? tilt.low : tilt.low * .03;
        for (size_t m = 0; m < mouth.size(); m++)
        {
            // The mouth moves only by the root of the pitch: four times the pitch doubles its
            // resonances.
            throat[m].Step(tilt.low, mouth[m] * std::sqrt(pitch), .14);
            value += throat[m].band * (m % 2 ? -.2 : .2) / std::sqrt(m + 1); // turned signs keep what lies below the mouth quiet
        }
        return value;
    }

private:
    Curve soft;
    double rough, pitch, breath = 0, phase = 0, period = 1, strength = 1, ease = 0;
    bool odd = false;
    std::vector<double> mouth;
    std::vector<Filter> throat;
    Filter tilt;
};

// A slow random walk, -1…1. In a loop its end meets its start.
static Curve Wander(double& step, double length, double loopMs, Random random)
{
    size_t round = size_t(1) << 30;
    if (loopMs > 0)
    {
        // A loop needs a whole number of steps, so step is changed to fit: 10000 ms with steps of
        // 3000 gives 3 steps of 3333. The caller's variable changes too.
        round = std::max<size_t>(1, std::lround(loopMs / step));
        step = loopMs / round;
    }
    Curve walk;
    std::vector<double> first;
    for (size_t i = 0; i * step < length + 2 * step; i++)
    {
        if (i < round) first.push_back(random.Around());
        // After one round the first values come again. Two steps beyond length give the curve
        // neighbours up to the end.
        walk.Add(i * step, first[i % round]);
    }
    walk.Smooth();
    return walk;
}

void AddTone(const Line& line, Random random, Place place, double ringBy, Wave& out)
{
    Curve hz = line.Get("hz", 440), db = line.Get("db", 0);
    double in = line.Number("in", .5), ring = line.Number("ring", 0) * ringBy, end = line.Number("out", 5);
    bool cloud = line.Has("every"), endless = false;
    double loopMs = out.loop * 1000.0 / Rate;
    // The first that is given counts: "long", then "ring" with a fifth more for its tail, then the
    // last time of "db". A grain of a cloud can't use the last, since there "db" belongs to the
    // whole cloud.
    double length = line.Has("long") ? line.Number("long", 0) : ring > 0 ? in + ring * 1.2 : cloud ? 0 : db.times.back();
    // Without a length, a layer in a loop sounds all the time. It gets 400 ms more than the loop,
    // for blending the end into the start, and no fades of its own.
    if (length <= 0 && out.loop) endless = true, length = loopMs + 400, in = end = 0;
    if (length <= 0) throw std::runtime_error(line.place + ": how long? Give \"ring\", \"long\" or a curve of \"db\"");

    double step = line.Number("drift", 0), driftHz = line.Number("drift", 0, 1), driftDb = line.Number("drift", 0, 2);
    bool drifts = step > 0;
    Curve drift;
    if (drifts) drift = Wander(step, length, endless ? loopMs : 0, Random{place.wander}.Child(uint64_t(step)));

    Noise noise(line);
    Voice voice(line, place.pitch);
    // The factor for one sample, such that the level is down by 60 dB after ring milliseconds.
    double phase = 0, still = Gain(db.values[0]), fade = 1, fall = ring > 0 ? std::pow(10, -3000 / (ring * Rate)) : 1;
    size_t count = length * Rate / 1000, overlap = endless ? count - out.loop : 0, start = place.ms * Rate / 1000;
    for (size_t i = 0; i < count; i++)
    {
        double ms = i * 1000 / Rate, wander = drifts ? drift.At(ms) : 0, value;
        double now = hz.At(ms) * place.pitch * (drifts ? std::exp2(wander * driftHz) : 1);
        // Adds up the phase instead of using the time, so a moving pitch makes no jump in the
        // wave.
        if (line.kind == "mode") value = std::sin(2 * Pi * (phase += now / Rate));
        else if (line.kind == "noise") value = noise.Next(ms, now, random);
        else value = voice.Next(ms, now, random);

        double level = place.gain * (drifts ? Gain(wander * driftDb) : 1);
        // For a cloud the level is already in the gain of each grain.
        if (!cloud) level *= db.Moves() ? Gain(db.At(ms)) : still;
        if (ms < in) level *= .5 - .5 * std::cos(Pi * ms / in);
        if (ring > 0 && ms > in) level *= fade *= fall;
        if (!endless && length - ms < end) level *= .5 - .5 * std::cos(Pi * (length - ms) / end);
        // The start fades in by a sine while the piece one loop later fades out by a cosine. Their
        // squares add up to 1, which keeps the loudness of unlike sounds even across the seam.
        if (endless && i < overlap) level *= std::sin(Pi / 2 * i / overlap);
        if (endless && i >= out.loop) level *= std::cos(Pi / 2 * (i - out.loop) / overlap);
        out.Add(start + i, value * level, place.pan);
    }
}

}
