#include "engine/picture/Resource.h"
#include <atomic>
#include <mutex>

namespace engine {

static std::atomic<uint32_t> pictureChanges = 0;
void PictureChanged() { pictureChanges++; }
uint32_t PictureChanges() { return pictureChanges; }

// Meshes are also made on worker threads.
static std::mutex guard;
static std::vector<uint32_t> versions, freeSlots;
static uint32_t lastVersion = 0;

Resource::Resource()
{
    std::lock_guard lock(guard);
    if (freeSlots.empty())
    {
        slot = uint32_t(versions.size());
        versions.push_back(0);
    }
    else
    {
        slot = freeSlots.back();
        freeSlots.pop_back();
    }
    versions[slot] = version = birth = ++lastVersion;
}

Resource::~Resource()
{
    std::lock_guard lock(guard);
    versions[slot] = 0;
    freeSlots.push_back(slot);
}

void Resource::Changed()
{
    std::lock_guard lock(guard);
    versions[slot] = version = ++lastVersion;
    PictureChanged();
}

void Resource::CopyVersions(std::vector<uint32_t>& to)
{
    std::lock_guard lock(guard);
    to = versions;
}

}
