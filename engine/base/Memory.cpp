#include "engine/base/Memory.h"
#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {

// The heap takes all the room that it will need at once, and marks it. What nobody touches costs nothing.
void UseLargePages()
{
    constexpr int room = 512 << 20;
    static void* first = nullptr;
    if (first) return;
    mallopt(M_MMAP_THRESHOLD, 32 << 20);                 // what is smaller comes out of this room, too
    mallopt(M_TRIM_THRESHOLD, 2 * room);
    mallopt(M_TOP_PAD, room);
    char* begin = static_cast<char*>(sbrk(0));
    first = std::malloc(1 << 20);
    mallopt(M_TOP_PAD, 1 << 20);
    const auto page = uintptr_t(getpagesize());
    begin = reinterpret_cast<char*>((uintptr_t(begin) + page - 1) / page * page);
    if (char* end = static_cast<char*>(sbrk(0)); end > begin) madvise(begin, size_t(end - begin), MADV_HUGEPAGE);
    std::free(first);
}
void ReturnFreeMemory()
{
    constexpr size_t atHand = 8 << 20;                   // bytes that stay, for the next things that come
    malloc_trim(atHand);
}

}
#else
namespace engine {

void UseLargePages() {}
void ReturnFreeMemory() {}

}
#endif
