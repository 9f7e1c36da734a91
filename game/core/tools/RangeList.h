#pragma once
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/Game.h"

namespace core {

// Values with weights, from which one is picked by a share of the total weight: 0 picks the first, 1 the last.
template<class T> class RangeList
{
public:
    // Ignores values whose weight is 0.
    void Add(int weigth, T value)
    {
        if (weigth == 0)
            return;
        _rangeList.push_back({weigth, std::move(value)});
        _weigthSum += weigth;
    }
    int Count() const { return int(_rangeList.size()); }
    bool IsEmpty() const { return _rangeList.empty(); }

    // `time` is the share of the total weight, 0…1. The list must not be empty. With `removeSelected` the picked value is removed.
    T Evalute(float time, bool removeSelected = false)
    {
        int place = std::min(TruncToInt(float(_weigthSum) * time), _weigthSum - 1), total = 0;
        size_t pick = 0;
        while ((total += _rangeList.at(pick).Weigth) <= place)
            pick++;
        if (!removeSelected)
            return _rangeList[pick].StoredValue;
        T value = std::move(_rangeList[pick].StoredValue);
        _weigthSum -= _rangeList[pick].Weigth;
        _rangeList.erase(_rangeList.begin() + pick);
        return value;
    }
    // Picks one by the device's clock. It leaves the game's random numbers alone, so that a world that is built from them meanwhile stays the same.
    T Evalute(bool removeSelected) { return Evalute(Random(int32_t(DeviceTime().ToLocal().Ticks())).Value(), removeSelected); }

private:
    struct Range { int Weigth; T StoredValue; };
    std::vector<Range> _rangeList;
    int _weigthSum = 0;
};

}
