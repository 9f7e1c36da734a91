#pragma once
#include <cstdint>
#include <vector>

namespace engine {

// What the graphics card keeps a copy of. The copy is made when it is first drawn, and again after each change;
// the data here stays the truth, so a lost graphics context costs nothing but time.
class Resource
{
public:
    Resource();
    Resource(const Resource&) : Resource() {}
    Resource& operator=(const Resource&) { Changed(); return *this; }
    ~Resource();

    // Call it after writing to the data: the next picture shows it.
    void Changed();
    // A small number that no other living resource has.
    uint32_t Slot() const { return slot; }
    // Another one after each change; no two resources ever share one.
    uint32_t Version() const { return version; }
    // The version of what lives in a slot; 0 when it is free.
    static uint32_t VersionIn(uint32_t slot);
    // Rises with every change and every end of a resource.
    static uint32_t ChangeCount();

private:
    uint32_t slot, version;
};

}
