/*
 * Draws an index with a chance in proportion to its weight, using the shared random numbers.
 */
#include "game/core/tools/Tools.h"
#include <numeric>

namespace core {

int SrvMath::GetRandomIndex(const std::vector<int>& weights)
{
    int sum = std::accumulate(weights.begin(), weights.end(), 0);
    if (sum <= 0)
        return -1;
    int drawn = SharedRandom().Range(1, sum + 1), place = 0;
    // With weights 2, 0, 3 the draw is 1 to 5: 1 and 2 give index 0, the rest give 2. An index of
    // weight 0 is passed over, since drawing starts at 1.
    for (int total = weights[0]; total < drawn; total += weights[size_t(place)])
        place++;
    return place;
}

}
