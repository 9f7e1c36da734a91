#include "game/player/numbers/AttributeKeepers.h"
#include "game/save/PlayerDataDb.h"

namespace player {

template<class T> T PlayerDataDBAttributeKeeper<T>::LoadCurrentValue()
{
    if constexpr (std::is_same_v<T, int>)
        return save::PlayerDataDb::Instance().GetInt(_playerDataKey, _defaultValue);
    else
        return save::PlayerDataDb::Instance().GetFloat(_playerDataKey, _defaultValue);
}
template<class T> void PlayerDataDBAttributeKeeper<T>::SaveCurrentValue(T value)
{
    if constexpr (std::is_same_v<T, int>)
        save::PlayerDataDb::Instance().SetInt(_playerDataKey, value);
    else
        save::PlayerDataDb::Instance().SetFloat(_playerDataKey, value);
}
template class PlayerDataDBAttributeKeeper<int>;
template class PlayerDataDBAttributeKeeper<float>;

}
