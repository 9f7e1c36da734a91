#pragma once
#include <cstdint>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// To call when the next picture will look different. Otherwise it isn't drawn again. Can be called on any thread.
void PictureChanged();
// How often PictureChanged was called.
uint32_t PictureChanges();
// Sets a field that can be seen, and calls PictureChanged if the value is another one.
template<class T> void SetSeen(T& field, std::type_identity_t<T> value)
{
    if (field == value) return;
    field = std::move(value);
    PictureChanged();
}

// Base of data that the graphics card needs a copy of, such as meshes and textures. It gets the copy when they are first drawn, and again after each change. The
// original stays here, so that a lost graphics context can be restored.
class Resource
{
public:
    Resource();
    Resource(const Resource&) : Resource() {}
    Resource& operator=(const Resource&) { Changed(); return *this; }
    ~Resource();

    // Call it after a change of the data, so that the next picture shows that.
    void Changed();
    // A small number that no other existing resource has.
    uint32_t Slot() const { return slot; }
    // A number that changes after each change. No two resources ever have the same.
    uint32_t Version() const { return version; }
    // Its first version, which tells whether the slot now belongs to another resource.
    uint32_t Birth() const { return birth; }
    // Copies the versions of all resources, by slot; 0 for a free slot.
    static void CopyVersions(std::vector<uint32_t>& to);

private:
    uint32_t slot, version, birth;
};

}
