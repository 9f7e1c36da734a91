/*
 * Gives each resource a slot and version numbers, and keeps the present versions in one table by
 * slot. The lock covers both the table and the counter.
 */
#include "engine/picture/Resource.h"
#include <atomic>
#include <mutex>

namespace engine {

static std::atomic<uint32_t> pictureChanges = 0;
void PictureChanged() { pictureChanges++; }
uint32_t PictureChanges() { return pictureChanges; }

// The guard is needed since workers make meshes, too. This is never destroyed, since some resources end after main.
namespace {
struct Lives
{
    std::mutex guard;
    std::vector<uint32_t> versions, freeSlots;
    uint32_t last = 0;
};
Lives& All()
{
    static Lives& lives = *new Lives;
    return lives;
}
}

Resource::Resource()
{
    Lives& all = All();
    std::lock_guard lock(all.guard);
    if (all.freeSlots.empty())
    {
        slot = uint32_t(all.versions.size());
        all.versions.push_back(0);
    }
    else
    {
        slot = all.freeSlots.back();
        all.freeSlots.pop_back();
    }
    // Births and changes draw from one counter that starts at 1, so 0 can mark a free slot. If the
    // first resource has slot 0 and version 1 and ends, the next one gets slot 0 again, but with
    // version and birth 2.
    all.versions[slot] = version = birth = ++all.last;
}

Resource::~Resource()
{
    Lives& all = All();
    std::lock_guard lock(all.guard);
    all.versions[slot] = 0;
    all.freeSlots.push_back(slot);
}

void Resource::Changed()
{
    Lives& all = All();
    std::lock_guard lock(all.guard);
    all.versions[slot] = version = ++all.last;
    PictureChanged();
}

void Resource::CopyVersions(std::vector<uint32_t>& to)
{
    Lives& all = All();
    std::lock_guard lock(all.guard);
    to = all.versions;
}

}
