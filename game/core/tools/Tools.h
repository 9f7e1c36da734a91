#pragma once
#include "engine/base/Random.h"
#include "game/Game.h"

namespace core {

struct SrvMath
{
    // The place of one of the weights, of the heavier ones the more often; -1 when none weighs anything.
    static int GetRandomIndex(const std::vector<int>& weights);
};

struct Tools
{
    // One of a list that isn't empty. The generator is the caller's, so that what grows from a seed grows the same again.
    template<class T> static const T& GetRandomElement(const std::vector<T>& collection, Random& random)
    {
        return collection.at(size_t(random.Range(0, int(collection.size()))));
    }
};

}
