// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

namespace core {

// A list that calls `onChange` after Add and Remove.
template<class T> class ActionList
{
public:
    explicit ActionList(Handler<> onChange = {}) : _onChange(onChange) {}
    virtual ~ActionList() = default;

    std::vector<T>& List() { return _list; }
    virtual void Add(const T& item)
    {
        _list.push_back(item);
        _onChange();
    }
    // Removes the first item that is equal. Calls `onChange` even when there is none.
    virtual void Remove(const T& item)
    {
        if (auto found = std::find(_list.begin(), _list.end(), item); found != _list.end())
            _list.erase(found);
        _onChange();
    }

private:
    std::vector<T> _list;
    Handler<> _onChange;
};

}
