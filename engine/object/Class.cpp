/*
 * Keeps the list of registered classes and prepares it for finding, creating and copying their
 * objects. StartClasses sorts the list, makes a sample of each class that isn't abstract, and lets
 * the classes with listed fields add theirs to the samples that belong to them. From the offsets
 * found this way it works out how each field is copied. Until it has run, FindClass finds nothing.
 */
#include "engine/object/Class.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include <algorithm>
#include <cstdlib>
#include <unordered_map>

namespace engine {

// Classes register while global variables are still being initialized, in no fixed order across
// files. A static inside the function exists from the first call on.
std::vector<ClassInfo*>& Classes() { static std::vector<ClassInfo*> list; return list; }
static std::unordered_map<std::string_view, ClassInfo*> byName;
ClassInfo* FindClass(std::string_view name)
{
    auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

std::string_view NextName(std::string_view& names)
{
    // The last name has no comma, so the end is cut to the length and the rest becomes empty. From
    // "_a, _b" the first call returns "_a" and leaves "_b".
    size_t end = std::min(names.find(','), names.size());
    std::string_view name = names.substr(0, end);
    names.remove_prefix(std::min(end + 1, names.size()));
    while (!names.empty() && names[0] == ' ') names.remove_prefix(1);
    return name;
}

void StartClasses()
{
    if (!byName.empty()) return;
    // By name, so that their order is the same in every build: the linker chooses in which order they were registered.
    std::sort(Classes().begin(), Classes().end(), [](ClassInfo* a, ClassInfo* b) { return a->name < b->name; });
    for (ClassInfo* info : Classes())
    {
        if (!byName.emplace(info->name, info).second) LogError("two classes are called " + std::string(info->name) + ": content means only one of them");
        if (!info->make) continue;
        char* memory = static_cast<char*>(std::malloc(info->size));
        info->sample = info->make(memory);
        // Zero or negative: if the Mortal part lies 8 bytes into the object, this is -8, and Free
        // adds it to get back to the allocated address.
        info->start = int32_t(memory - reinterpret_cast<char*>(info->sample));
    }
    std::vector<ClassInfo*> withFields;
    std::copy_if(Classes().begin(), Classes().end(), std::back_inserter(withFields), [](ClassInfo* info) { return !info->fieldNames.empty(); });
    World::ArrangeTurns();
    int index = 0;
    for (ClassInfo* info : Classes())
    {
        info->index = index++;
        if (!info->sample) continue;
        for (ClassInfo* base : withFields)
            if (base->size <= info->size) base->list(*info->sample, base->fieldNames, info->fields); // a larger class can't be a base, and asking takes time
        // Joining neighbours below needs this order: plain fields of 4 bytes at 8 and 12 become
        // one area of 8 bytes, while one at 20 starts a new area.
        std::sort(info->fields.begin(), info->fields.end(), [](const Field& a, const Field& b) { return a.offset < b.offset; });
        for (const Field& field : info->fields)
        {
            if (field.kind->holdsRefs()) info->withRefs.push_back(field);
            if (!field.kind->plain) info->rich.push_back(field);
            else if (!info->plain.empty() && info->plain.back().offset + int32_t(info->plain.back().size) == field.offset) info->plain.back().size += field.kind->size;
            else info->plain.push_back({field.offset, field.kind->size});
        }
    }
}

void* ClassInfo::Allocate() { return TakeMemory(free, size); }
void ClassInfo::Free(Mortal* who)
{
    void* memory = reinterpret_cast<char*>(who) + start;
    who->~Mortal();
    GiveMemory(free, memory);
}

}
