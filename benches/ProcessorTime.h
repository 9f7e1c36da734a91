#pragma once
#include <ctime>

namespace bench {

// The seconds that this thread has used a processor so far. Other programs on the machine don't change that.
inline double ProcessorTime()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

}
