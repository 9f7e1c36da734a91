#include "engine/base/Memory.h"
#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {

static constexpr uintptr_t largePage = 2 << 20;
static constexpr int room = 512 << 20;
static constexpr size_t atHand = 8 << 20;                // bytes that stay when memory goes back, for the next things that come
static char *roomBegin = nullptr, *roomEnd = nullptr;

// The heap takes all the room that it will need at once, and marks it. What nobody touches costs nothing.
static void MakeRoom()
{
    char* begin = static_cast<char*>(sbrk(0));
    mallopt(M_TOP_PAD, room);
    void* volatile block = std::malloc(2 * atHand);      // more than there may be
    mallopt(M_TOP_PAD, 1 << 20);
    roomEnd = static_cast<char*>(sbrk(0));
    if (roomEnd > begin)
    {
        roomBegin = reinterpret_cast<char*>((uintptr_t(begin) + largePage - 1) / largePage * largePage);
        madvise(roomBegin, size_t(roomEnd - roomBegin), MADV_HUGEPAGE);
    }
    std::free(block);
}
void UseLargePages()
{
    if (roomBegin) return;
    mallopt(M_MMAP_THRESHOLD, 32 << 20);                 // what is smaller comes out of this room, too
    mallopt(M_TRIM_THRESHOLD, 2 * room);
    MakeRoom();
}
// A page comes when it is written to. Others use this memory already: nothing may change in it.
void FetchPagesAhead()
{
    constexpr ptrdiff_t wanted = 48 << 20;
    for (char* at = roomBegin; at < roomEnd && at - roomBegin < wanted; at += largePage) __atomic_fetch_or(at, 0, __ATOMIC_RELAXED);
}
// The room goes with it, and is made again.
void ReturnFreeMemory()
{
    malloc_trim(atHand);
    MakeRoom();
}

}
#else
namespace engine {

void UseLargePages() {}
void FetchPagesAhead() {}
void ReturnFreeMemory() {}

}
#endif
