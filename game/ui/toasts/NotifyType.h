#pragma once
#include "game/core/pools/IPoolIdentifier.h"

namespace ui {

// Kinds of messages; each has a template of its own. Up to 100 they are cards on the screen, above that they float in the world.
enum class NotifyType
{
    UiInfo = 1, UiError, UiWarning, UiItem, UiExp, UiSpecial, UiConnection, UiHeal, UILevel,
    InWorldEnemyDamageBase = 101, InWorldEnemyDamageBlood, InWorldEnemyDamageCrit, InWorldEnemyDamageFire, InWorldEnemyDamagePoison,
    InWorldPlayerDamageBase = 151, InWorldPlayerDamageBlood, InWorldPlayerDamageCrit, InWorldPlayerDamageFire, InWorldPlayerDamagePoison,
    InWorldPlayerDamageEquip,
    InWorldPlayerHeal = 201, InWorldItem, InWorldPlayerExp
};
inline bool IsInWorld(NotifyType type) { return int(type) > 100; }

// The name of its template; no key for a type that has none.
core::IPoolIdentifier GetPrefabName(NotifyType type);

}
