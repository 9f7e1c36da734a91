#pragma once
#include "engine/base/Random.h"
#include "game/Game.h"

namespace core {

template<class T> struct ObjectListStruct
{
    T Object{};
    int Weight = 0;
};

// A list out of content, from which one object is drawn by its weight. It uses the game's random numbers: the same seed draws the same.
template<class T> class RandomObjectList
{
public:
    RandomObjectList() = default;
    explicit RandomObjectList(std::vector<ObjectListStruct<T>> list) : _list(std::move(list)) {}

    // Throws std::logic_error when no object can be drawn.
    const T& GetRandomObject() const
    {
        int sum = 0;
        for (const ObjectListStruct<T>& entry : _list)
            sum += entry.Weight;
        int drawn = SharedRandom().Range(0, sum + 1), total = 0; // 0 is drawn, too: it goes to the first entry
        for (const ObjectListStruct<T>& entry : _list)
            if ((total += entry.Weight) >= drawn)
            {
                if constexpr (requires { bool(entry.Object); } && !std::is_arithmetic_v<T>)
                    if (!entry.Object)
                        break;
                return entry.Object;
            }
        throw std::logic_error("Random object not found.");
    }

    const std::vector<ObjectListStruct<T>>& List() const { return _list; }

private:
    friend void ReadContent(Reader& from, RandomObjectList& to) { ReadValue(from, to._list); }
    std::vector<ObjectListStruct<T>> _list;
};

}
