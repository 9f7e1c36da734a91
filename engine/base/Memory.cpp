#include "engine/base/Memory.h"
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine {

void ReturnFreeMemory()
{
#ifdef __GLIBC__
    constexpr size_t atHand = 8 << 20;                   // bytes that the allocator keeps for what is made next
    malloc_trim(atHand);
#endif
}

}
