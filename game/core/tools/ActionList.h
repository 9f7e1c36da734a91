#pragma once
#include "game/Game.h"

namespace core {

// A list that tells when it has been changed through it.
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
    // The first one that is equal; tells even when there is none.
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
