#pragma once
#include "game/Game.h"
#include <string>

namespace player {

// Where an attribute comes from, and where it is written to.
template<class T> struct IAttributiveDataKeeper
{
    virtual ~IAttributiveDataKeeper() = default;
    virtual T LoadCurrentValue() = 0;
    virtual void SaveCurrentValue(T value) = 0;
};

// Only the start value; nothing is kept.
template<class T> class EmptyAttributeDataKeeper : public IAttributiveDataKeeper<T>
{
public:
    explicit EmptyAttributeDataKeeper(T value) : _value(value) {}
    T LoadCurrentValue() override { return _value; }
    void SaveCurrentValue(T) override {}

private:
    T _value;
};

// A value of the player's in the save, by its key.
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
