/*
 * Mixes samples into two channels and finishes the sound. Add puts in single samples, also for
 * AddAir. Master scales to a peak of 1, cuts the end of sounds without a loop, and then sets the
 * level by asking Loudness again after each change. The cut has to follow the scaling, as its
 * threshold is a fixed number.
 */
#include "Wave.h"
#include "Random.h"
#include <algorithm>

namespace sounds {

void Wave::Add(size_t at, double value, double pan)
{
    if (loop) at %= loop;
    if (at >= left.size()) left.resize(at + 1), right.resize(at + 1);
    // A pan of 0.5 gives the left half of the value and the right all of it; in the middle both
    // get all.
    left[at] += value * std::min(1.0, 1 - pan);
    right[at] += value * std::min(1.0, 1 + pan);
}

void AddAir(Wave& wave, double db, double ms)
{
    Random random{5};
    // A copy, because Add changes the samples, and may move them, while the echoes are read.
    std::vector<double> dull = wave.left;
    double low = 0;
    for (double& v : dull) v = low += (v - low) * .4;
    for (int i = 0; i < 100; i++)
    {
        // At late = 0.5 an echo is 30 dB softer than at 0, and with ms = 200 it comes after 106
        // ms.
        double late = random.Next(), gain = Gain(db - 60 * late) * (random.Next() < .5 ? -.37 : .37);
        for (size_t j = 0; j < dull.size(); j++) wave.Add(j + size_t((6 + late * ms) * Rate / 1000), dull[j] * gain, 0);
    }
}

double Loudness(const Wave& wave)
{
    size_t window = wave.loop ? wave.left.size() : size_t(.4 * Rate);
    std::vector<double> power(wave.left.size() + window);
    for (const std::vector<double>* channel : {&wave.left, &wave.right})
    {
        double a1 = 0, a2 = 0, b1 = 0, b2 = 0; // the broadcasters' two filters, one after the other
        for (size_t i = 0; i < channel->size(); i++)
        {
            double x = (*channel)[i], t = x + 1.69065929318241 * a1 - .73248077421585 * a2;
            double y = 1.53512485958697 * t - 2.69169618940638 * a1 + 1.19839281085285 * a2;
            a2 = a1, a1 = t;
            t = y + 1.99004745483398 * b1 - .99007225036621 * b2;
            y = t - 2 * b1 + b2;
            b2 = b1, b1 = t;
            power[i] += y * y;
        }
    }
    double sum = 0, most = 0;
    for (size_t i = 0; i < power.size(); i++)
    {
        sum += power[i] - (i >= window ? power[i - window] : 0);
        // A sound shorter than the window is still divided by all of it: 100 ms of even power
        // count as a quarter.
        most = std::max(most, sum / window);
    }
    return -.691 + 10 * std::log10(most + 1e-12);
}

static void EndWhereNothingIsHeard(std::vector<double>& left, std::vector<double>& right)
{
    const size_t fade = 240, silence = 480; // the codec's own noise dies in these 10 ms
    size_t end = left.size();
    while (end > 1 && std::abs(left[end - 1]) < .001 && std::abs(right[end - 1]) < .001) end--;
    for (std::vector<double>* channel : {&left, &right})
    {
        channel->resize(end);
        for (size_t i = 0; i < fade && i < end; i++) (*channel)[end - 1 - i] *= double(i) / fade;
        channel->resize(end + silence);
    }
}

void Master(Wave& wave, double press, double loudness)
{
    // Not zero, so that silence can be divided by it.
    double peak = 1e-9;
    for (const std::vector<double>* channel : {&wave.left, &wave.right})
        for (double v : *channel) peak = std::max(peak, std::abs(v));
    for (std::vector<double>* channel : {&wave.left, &wave.right})
        for (double& v : *channel) v = press > 0 ? std::tanh(v / peak * Gain(press)) : v / peak;
    if (!wave.loop) EndWhereNothingIsHeard(wave.left, wave.right);
    for (int round = 0; round < 8; round++) // a rounded limit at -2 dB takes some loudness away, so again
    {
        double gain = Gain(loudness - Loudness(wave));
        for (std::vector<double>* channel : {&wave.left, &wave.right})
            for (double& v : *channel)
            {
                double x = std::abs(v * gain);
                // Up to 0.5 nothing changes; above, the curve nears 0.8 without passing it: 1.1
                // becomes about 0.79.
                v = std::copysign(x < .5 ? x : .5 + .3 * std::tanh((x - .5) / .3), v);
            }
    }
}

}
