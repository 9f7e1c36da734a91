#include "engine/base/Memory.h"
#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#endif

namespace engine {

#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
static constexpr uintptr_t largePage = 2 << 20;
static char *roomBegin = nullptr, *roomEnd = nullptr;

// The heap takes all the room that it will need at once, and marks it. What nobody touches costs nothing.
void UseLargePages()
{
    constexpr int room = 512 << 20;
    static void* first = nullptr;
    if (first) return;
    mallopt(M_MMAP_THRESHOLD, 32 << 20);                 // what is smaller comes out of this room, too
    mallopt(M_TRIM_THRESHOLD, 2 * room);
    mallopt(M_TOP_PAD, room);
    roomBegin = static_cast<char*>(sbrk(0));
    first = std::malloc(1 << 20);
    mallopt(M_TOP_PAD, 1 << 20);
    roomEnd = static_cast<char*>(sbrk(0));
    roomBegin = reinterpret_cast<char*>((uintptr_t(roomBegin) + largePage - 1) / largePage * largePage);
    if (roomEnd > roomBegin) madvise(roomBegin, size_t(roomEnd - roomBegin), MADV_HUGEPAGE);
    std::free(first);
}
// A page comes when it is written to. Others use this memory already: nothing may change in it.
void FetchPagesAhead()
{
    constexpr ptrdiff_t wanted = 48 << 20;
    for (char* at = roomBegin; at < roomEnd && at - roomBegin < wanted; at += largePage) __atomic_fetch_or(at, 0, __ATOMIC_RELAXED);
}
#else
void UseLargePages() {}
void FetchPagesAhead() {}
#endif

}
