#include "engine/base/Memory.h"
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine {

void ReturnLargeBlocks()
{
#ifdef __GLIBC__
    constexpr int Large = 256 << 10;                     // bytes; the library itself would take it ever higher
    mallopt(M_MMAP_THRESHOLD, Large);
#endif
}
void ReturnFreeMemory()
{
#ifdef __GLIBC__
    constexpr size_t AtHand = 8 << 20;                   // bytes that stay, for the next things that come
    malloc_trim(AtHand);
#endif
}

}
