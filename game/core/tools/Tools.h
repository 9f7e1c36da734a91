#pragma once
#include "engine/base/Random.h"
#include "game/Game.h"

namespace core {

struct SrvMath
{
    // Draws an index, by the weights; −1 when all are 0. Stands ready: nothing in the game uses it yet.
    static int GetRandomIndex(const std::vector<int>& weights);
};

struct Tools
{
    // Draws an element of a list that isn't empty. The caller passes the generator, so that a world grows the same way again from the same seed.
    template<class T> static const T& GetRandomElement(const std::vector<T>& collection, Random& random)
    {
        return collection.at(size_t(random.Range(0, int(collection.size()))));
    }
};

}
