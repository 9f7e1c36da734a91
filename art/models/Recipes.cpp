/*
 * Keeps the program's recipes by name and makes each shape when it is first asked for. Recipes and
 * Paintings objects register in their constructors, and the lookups read the same shelf and lists
 * later.
 */
#include "art/models/Kit.h"
#include <algorithm>
#include <map>
#include <mutex>
#include <stdexcept>

namespace art {
namespace {

// A once_flag can be neither copied nor moved, so an entry is built in place in the map and stays
// there.
struct Kept { std::function<Shape()> make; std::once_flag flag; Shape shape; };
// A static inside a function exists from its first use, so registering works in whatever order the
// static objects of other files are constructed.
std::map<std::string, Kept>& Shelf()
{
    static std::map<std::string, Kept> shelf;
    return shelf;
}
void Add(const std::string& name, std::function<Shape()> make)
{
    Kept& kept = Shelf()[name];
    // Thrown only when the model is made: before main nobody could catch it.
    if (kept.make) make = [name]() -> Shape { throw std::runtime_error("two recipes have this name"); };
    kept.make = std::move(make);
}
std::vector<std::vector<Painting> (*)()>& Lists()
{
    static std::vector<std::vector<Painting> (*)()> lists;
    return lists;
}

}

Recipes::Recipes(const std::string& name, std::function<Shape()> make) { Add(name, std::move(make)); }
Recipes::Recipes(const std::string& name, int count, const std::function<Shape(int)>& make)
{
    // [=] copies make, which is only a reference to the caller's function here.
    for (int i = 0; i < count; i++) Add(i ? name + "-" + std::to_string(i + 1) : name, [=] { return make(i); });
}
Recipes::Recipes(const std::vector<Recipe>& several)
{
    for (const Recipe& recipe : several) Add(recipe.name, recipe.make);
}

std::vector<std::string> AllModels()
{
    std::vector<std::string> names;
    for (const auto& [name, kept] : Shelf()) names.push_back(name);
    return names;
}

const Shape& Made(const std::string& name)
{
    auto found = Shelf().find(name);
    if (found == Shelf().end()) throw std::runtime_error("there is no recipe \"" + name + "\"");
    Kept& kept = found->second;
    // Threads that ask at the same time wait for one maker. If make throws, the flag stays unset
    // and the next call tries again.
    std::call_once(kept.flag, [&] { kept.shape = kept.make(); });
    return kept.shape;
}

Paintings::Paintings(std::vector<Painting> (*list)()) { Lists().push_back(list); }
std::vector<Painting> AllPaintings()
{
    std::vector<Painting> paintings;
    for (auto list : Lists())
        for (Painting& painting : list()) paintings.push_back(std::move(painting));
    return paintings;
}

}
