#pragma once
#include <map>
#include <string>
#include <vector>

// The recipes of art/sounds/*.txt. sounds.md says what their words mean.
namespace sounds {

// "600 200:900 500:400": 600 at the start, 900 after 200 ms, 400 after 500 ms, smooth in between.
class Curve
{
public:
    std::vector<double> times, values;

    void Add(double time, double value);
    // To be called after the last Add. The curve doesn't go beyond the values that were added.
    void Smooth();
    double At(double ms) const;
    bool Moves() const { return values.size() > 1; }

private:
    std::vector<double> slopes;
};

// One line of a recipe: its first word is the kind, the others are keys with their values.
struct Line
{
    std::string kind, name, place;
    std::map<std::string, std::vector<std::string>> words;

    bool Has(const char* key) const { return words.count(key) > 0; }
    Curve Get(const char* key, double otherwise) const;
    double Number(const char* key, double otherwise, size_t index = 0) const;
};

struct Recipe
{
    Line head;
    std::vector<Line> layers;
};
using Recipes = std::map<std::string, Recipe>;

// Adds a file's recipes. Throws with file and line when a word is wrong.
void Read(const std::string& path, Recipes& recipes);

}
