/*
 * Reads recipe files into a map and hands out the values of a line as curves or single numbers.
 * Read checks only the words and keeps the values as text; Get turns them into numbers when a
 * layer asks, so a bad number is found only then. A Curve is filled with Add, closed with Smooth
 * and read with At, in that order.
 */
#include "Recipe.h"
#include <algorithm>
#include <cstdio>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace sounds {

// Doesn't check the order, but At searches the times and needs them to rise.
void Curve::Add(double time, double value)
{
    times.push_back(time);
    values.push_back(value);
}
void Curve::Smooth()
{
    // Slopes must be as many as values, or At would read past their end.
    size_t n = values.size();
    slopes.assign(n, 0);
    for (size_t i = 1; i + 1 < n; i++)
    {
        double a = (values[i] - values[i - 1]) / (times[i] - times[i - 1]);
        double b = (values[i + 1] - values[i]) / (times[i + 1] - times[i]);
        // The harmonic mean of both slopes: 1 and 3 give 1.5. At a peak, a valley or a flat piece
        // the slope is 0, so the curve can't swing past its points.
        slopes[i] = a * b > 0 ? 2 * a * b / (a + b) : 0;
    }
}
double Curve::At(double ms) const
{
    // Needs at least one point. Outside the times the end values hold, so below both i and i + 1
    // exist.
    if (ms <= times.front()) return values.front();
    if (ms >= times.back()) return values.back();
    size_t i = std::upper_bound(times.begin(), times.end(), ms) - times.begin() - 1;
    double w = times[i + 1] - times[i], x = (ms - times[i]) / w, y = 1 - x;
    // A cubic through both points with their slopes. From 600 at 0 to 900 at 200 with slopes of 0,
    // it gives 750 at 100 ms and about 647 at 50 ms.
    return y * y * ((1 + 2 * x) * values[i] + x * w * slopes[i]) + x * x * ((3 - 2 * x) * values[i + 1] - y * w * slopes[i + 1]);
}

static bool ParseValue(const std::string& word, double& time, double& value)
{
    char rest = 0;
    time = 0;
    // The extra character catches what is left over: "12x" fills two fields and is refused.
    if (word.find(':') != word.npos) return std::sscanf(word.c_str(), "%lf:%lf%c", &time, &value, &rest) == 2;
    return std::sscanf(word.c_str(), "%lf%c", &value, &rest) == 1;
}
Curve Line::Get(const char* key, double otherwise) const
{
    Curve curve;
    if (!Has(key)) curve.Add(0, otherwise);
    else
        for (const std::string& word : words.at(key))
        {
            double time = 0, value = 0;
            if (!ParseValue(word, time, value)) throw std::runtime_error(place + ": \"" + key + "\" wants numbers, not \"" + word + "\"");
            // Words without a colon are not tested: a plain list such as "1 6" has all its times
            // at 0 and serves Number, which picks by index.
            if (!curve.times.empty() && word.find(':') != word.npos && time <= curve.times.back())
                throw std::runtime_error(place + ": the times of \"" + key + "\" must rise");
            curve.Add(time, value);
        }
    if (curve.values.empty()) throw std::runtime_error(place + ": \"" + key + "\" has no number");
    curve.Smooth();
    return curve;
}
double Line::Number(const char* key, double otherwise, size_t index) const
{
    Curve all = Get(key, otherwise);
    // A missing number falls back to otherwise, but a wrong word anywhere in the list still
    // throws.
    return index < all.values.size() ? all.values[index] : otherwise;
}

static const std::map<std::string, std::string> KnownWords = {
    {"sound", "loud copies vary loop press air part"},
    {"mode", "at hz ring in long out db drift every for scatter pan"},
    {"body", "at hz ring modes in db every for scatter pan"},
    {"noise", "at hz wide ring in long out db drift every for scatter pan"},
    {"voice", "at hz mouth soft breath rough ring in long out db drift every for scatter pan"},
    {"play", "at pitch db every for scatter beat notes pan"}};

void Read(const std::string& path, Recipes& recipes)
{
    std::ifstream file(path);
    if (!file) throw std::runtime_error(path + " can't be read");
    std::string text, key;
    Recipe* recipe = nullptr;
    Line* line = nullptr;
    for (int number = 1; std::getline(file, text); number++)
    {
        std::istringstream words(text.substr(0, text.find('#')));
        std::string word, place = path + ":" + std::to_string(number);
        if (!(words >> word)) continue;
        if (word != "|") // a line that starts so goes on with the notes of the line before
        {
            if (!KnownWords.count(word)) throw std::runtime_error(place + ": no kind of layer is called \"" + word + "\"");
            Line next{word, "", place, {}};
            if (word == "sound" || word == "play") words >> next.name;
            if (word == "sound")
            {
                // The map may hold sounds from earlier calls, so a name has to be unique across
                // all files read into it.
                if (recipes.count(next.name)) throw std::runtime_error(place + ": a second sound \"" + next.name + "\"");
                recipe = &(recipes[next.name] = {next, {}});
                line = &recipe->head;
            }
            else
            {
                if (!recipe) throw std::runtime_error(place + ": a layer before the first sound");
                recipe->layers.push_back(next);
                // Set anew after each push_back, which may move the layers in memory. Entries of
                // the map stay where they are, so recipe keeps its value.
                line = &recipe->layers.back();
            }
            key.clear();
        }
        if (!line) throw std::runtime_error(place + ": notes before the first sound");
        while (words >> word)
        {
            if (word == "|") continue;
            // After "notes" everything is a note, even words with letters, so no other key can
            // follow it. A line with "|" keeps the key and goes on with the list.
            if (key == "notes" || !std::isalpha(static_cast<unsigned char>(word[0]))) line->words[key].push_back(word);
            else if ((" " + KnownWords.at(line->kind) + " ").find(" " + word + " ") != std::string::npos) line->words[key = word];
            else throw std::runtime_error(place + ": \"" + line->kind + "\" doesn't know \"" + word + "\"");
        }
    }
}

}
