#pragma once
#include "benches/Compare.h"
#include "engine/frame/Frame.h"
#include <algorithm>
#include <vector>

namespace bench {

// How often most frames ask for memory while nobody touches anything. Once a second a countdown writes its time anew; that isn't one of them.
inline double IdleAllocations()
{
    std::vector<size_t> counts;
    for (int i = 0; i < 200; i++)
    {
        size_t before = Allocations();
        engine::RunFrame(1 / 60.f);
        counts.push_back(Allocations() - before);
    }
    std::sort(counts.begin(), counts.end());
    return double(counts[counts.size() * 9 / 10]);
}

}
