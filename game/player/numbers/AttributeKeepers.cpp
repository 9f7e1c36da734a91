/*
 * Reads and writes an attribute's value under its key in PlayerDataDb, where the type T picks the
 * integer or the float calls at compile time.
 */
#include "game/player/numbers/AttributeKeepers.h"
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"

namespace player {

template<class T> T PlayerDataDBAttributeKeeper<T>::LoadCurrentValue()
{
    if constexpr (std::is_same_v<T, int>)
        return The<save::PlayerDataDb>().GetInt(_playerDataKey, _defaultValue);
    else
        return The<save::PlayerDataDb>().GetFloat(_playerDataKey, _defaultValue);
}
template<class T> void PlayerDataDBAttributeKeeper<T>::SaveCurrentValue(T value)
{
    if constexpr (std::is_same_v<T, int>)
        The<save::PlayerDataDb>().SetInt(_playerDataKey, value);
    else
        The<save::PlayerDataDb>().SetFloat(_playerDataKey, value);
}
// The bodies above are visible here only, so another value type needs a line here, and a branch of
// its own, since anything but int goes to the float calls.
template class PlayerDataDBAttributeKeeper<int>;
template class PlayerDataDBAttributeKeeper<float>;

}
