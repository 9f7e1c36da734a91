#pragma once
#include <ctime>

namespace bench {

// What this thread has computed so far, in seconds: others who use the machine don't count.
inline double ProcessorTime()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

}
