#include "engine/picture/Resource.h"
#include <mutex>

namespace engine {

// Meshes are also made on worker threads.
static std::mutex guard;
static std::vector<uint32_t> versions, freeSlots;
static uint32_t changes = 0;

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
    versions[slot] = version = ++changes;
}

Resource::~Resource()
{
    std::lock_guard lock(guard);
    versions[slot] = 0;
    freeSlots.push_back(slot);
    changes++;
}

void Resource::Changed()
{
    std::lock_guard lock(guard);
    versions[slot] = version = ++changes;
}

uint32_t Resource::VersionIn(uint32_t slot)
{
    std::lock_guard lock(guard);
    return slot < versions.size() ? versions[slot] : 0;
}

uint32_t Resource::ChangeCount()
{
    std::lock_guard lock(guard);
    return changes;
}

}
