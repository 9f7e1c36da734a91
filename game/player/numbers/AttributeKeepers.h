#pragma once
#include "game/Game.h"
#include <string>

namespace player {

// Loads and stores an attribute's value.
template<class T> struct IAttributiveDataKeeper
{
    virtual ~IAttributiveDataKeeper() = default;
    virtual T LoadCurrentValue() = 0;
    virtual void SaveCurrentValue(T value) = 0;
};

// Has only a start value, and stores nothing.
template<class T> class EmptyAttributeDataKeeper : public IAttributiveDataKeeper<T>
{
public:
    explicit EmptyAttributeDataKeeper(T value) : _value(value) {}
    T LoadCurrentValue() override { return _value; }
    void SaveCurrentValue(T) override {}

private:
    T _value;
};

// Stores the value among the player's values in the save.
template<class T> class PlayerDataDBAttributeKeeper : public IAttributiveDataKeeper<T>
{
public:
    PlayerDataDBAttributeKeeper(std::string playerDataKey, T defaultValue) : _playerDataKey(std::move(playerDataKey)), _defaultValue(defaultValue) {}
    T LoadCurrentValue() override;
    void SaveCurrentValue(T value) override;

private:
    std::string _playerDataKey;
    T _defaultValue;
};
extern template class PlayerDataDBAttributeKeeper<int>;
extern template class PlayerDataDBAttributeKeeper<float>;
using PlayerDataDBIntAttributeKeeper = PlayerDataDBAttributeKeeper<int>;
using PlayerDataDBFloatAttributeKeeper = PlayerDataDBAttributeKeeper<float>;

}
