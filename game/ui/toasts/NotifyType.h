#pragma once
#include "game/core/pools/IPoolIdentifier.h"

namespace ui {

// Types of messages; each has its own template. Those up to 100 are cards on the screen, the others float over the world.
enum class NotifyType
{
    UiInfo = 1, UiError, UiWarning, UiItem, UiExp, UiSpecial, UiConnection, UiHeal, UILevel,
    InWorldEnemyDamageBase = 101, InWorldEnemyDamageBlood, InWorldEnemyDamageCrit, InWorldEnemyDamageFire, InWorldEnemyDamagePoison,
    InWorldPlayerDamageBase = 151, InWorldPlayerDamageBlood, InWorldPlayerDamageCrit, InWorldPlayerDamageFire, InWorldPlayerDamagePoison,
    InWorldPlayerDamageEquip,
    InWorldPlayerHeal = 201, InWorldItem, InWorldPlayerExp
};
inline bool IsInWorld(NotifyType type) { return int(type) > 100; }

// The name of the type's template; an empty key when it has none.
core::IPoolIdentifier GetPrefabName(NotifyType type);

}
