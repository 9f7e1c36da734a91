#pragma once
#include <cstdint>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// The next picture will differ from the last: only then is it drawn. From any thread.
void PictureChanged();
// How often that was called.
uint32_t PictureChanges();
// Sets something that can be seen; only a new value costs a picture.
template<class T> void SetSeen(T& field, std::type_identity_t<T> value)
{
    if (field == value) return;
    field = std::move(value);
    PictureChanged();
}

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
    // The version that it began with: who stands in the slot now.
    uint32_t Birth() const { return birth; }
    // The version of what lives in each slot; 0 where it is free.
    static void CopyVersions(std::vector<uint32_t>& to);

private:
    uint32_t slot, version, birth;
};

}
