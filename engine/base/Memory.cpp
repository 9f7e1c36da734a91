#include "engine/base/Memory.h"
#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {

static constexpr uintptr_t largePage = 2 << 20;
static char *roomBegin = nullptr, *roomEnd = nullptr;

// The heap takes all the room that a start will need at once, and marks it. What nobody touches costs nothing.
void UseLargePages()
{
    if (roomBegin) return;
    constexpr int room = 512 << 20;
    mallopt(M_MMAP_THRESHOLD, 32 << 20);                 // what is smaller comes out of this room, too
    mallopt(M_TRIM_THRESHOLD, 2 * room);
    mallopt(M_TOP_PAD, room);
    char* begin = static_cast<char*>(sbrk(0));
    void* volatile block = std::malloc(1 << 20);         // the heap has to grow for it
    mallopt(M_TOP_PAD, 1 << 20);
    roomEnd = static_cast<char*>(sbrk(0));
    if (roomEnd > begin)
    {
        roomBegin = reinterpret_cast<char*>((uintptr_t(begin) + largePage - 1) / largePage * largePage);
        madvise(roomBegin, size_t(roomEnd - roomBegin), MADV_HUGEPAGE);
    }
    std::free(block);
}
// A page comes when it is written to. Others use this memory already: nothing may change in it.
void FetchPagesAhead()
{
    constexpr ptrdiff_t wanted = 48 << 20;
    for (char* at = roomBegin; at < roomEnd && at - roomBegin < wanted; at += largePage) __atomic_fetch_or(at, 0, __ATOMIC_RELAXED);
}
void ReturnFreeMemory()
{
    constexpr size_t atHand = 8 << 20;                   // bytes that stay, for the next things that come
    mallopt(M_MMAP_THRESHOLD, 256 << 10);
    madvise(roomBegin, size_t(roomEnd - roomBegin), MADV_NOHUGEPAGE); // one comes back whole, however little of it is in use
    malloc_trim(atHand);
}

}
#else
namespace engine {

void UseLargePages() {}
void FetchPagesAhead() {}
void ReturnFreeMemory() {}

}
#endif
