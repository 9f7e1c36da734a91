/*
 * Turns a message type into the key under which its template is asked for, by a lookup in one
 * constant table that all calls share. Each enumerator of NotifyType has a row here, and a new one
 * needs its own row, or it gets the empty key.
 */
#include "game/ui/toasts/NotifyType.h"

namespace ui {

// The names are looked up only once, since a fight needs one for every hit.
core::IPoolIdentifier GetPrefabName(NotifyType type)
{
    using enum NotifyType;
    // Built during the first call and only read afterwards; the language makes this initialisation
    // happen once even if several threads call together. Rows are found by the enumerator, so
    // their order doesn't matter: InWorldEnemyDamageCrit, which is 103, gives
    // "wNotifyEnemyDamageCrit".
    static const std::unordered_map<NotifyType, core::IPoolIdentifier> names = {
        {UiInfo, core::StringPoolIdentifier("cNotifyInfo")},
        {UiError, core::StringPoolIdentifier("cNotifyError")},
        {UiWarning, core::StringPoolIdentifier("cNotifyWarning")},
        {UiItem, core::StringPoolIdentifier("cNotifyItem")},
        {UiExp, core::StringPoolIdentifier("cNotifyExp")},
        {UiSpecial, core::StringPoolIdentifier("nNotifyBAse")},
        {UiConnection, core::StringPoolIdentifier("cNotifyConnection")},
        {UiHeal, core::StringPoolIdentifier("cNotifyHeal")},
        {UILevel, core::StringPoolIdentifier("cNotifyLevel")},
        {InWorldEnemyDamageBase, core::StringPoolIdentifier("wNotifyEnemyDamageBase")},
        {InWorldEnemyDamageBlood, core::StringPoolIdentifier("wNotifyEnemyDamageBlood")},
        {InWorldEnemyDamageCrit, core::StringPoolIdentifier("wNotifyEnemyDamageCrit")},
        {InWorldEnemyDamageFire, core::StringPoolIdentifier("wNotifyEnemyDamageFire")},
        {InWorldEnemyDamagePoison, core::StringPoolIdentifier("wNotifyEnemyDamagePoison")},
        {InWorldPlayerDamageBase, core::StringPoolIdentifier("wNotifyPlayerDamageBase")},
        {InWorldPlayerDamageBlood, core::StringPoolIdentifier("wNotifyPlayerDamageBlood")},
        {InWorldPlayerDamageCrit, core::StringPoolIdentifier("wNotifyPlayerDamageCrit")},
        {InWorldPlayerDamageFire, core::StringPoolIdentifier("wNotifyPlayerDamageFire")},
        {InWorldPlayerDamagePoison, core::StringPoolIdentifier("wNotifyPlayerDamagePoison")},
        {InWorldPlayerDamageEquip, core::StringPoolIdentifier("wNotifyPlayerDamageEquip")},
        {InWorldPlayerHeal, core::StringPoolIdentifier("wNotifyPlayerHeal")},
        {InWorldItem, core::StringPoolIdentifier("wNotifyItem")},
        {InWorldPlayerExp, core::StringPoolIdentifier("wNotifyPlayerExp")}};
    // Uses find because a const map has no operator[], and at() would throw for a type without a
    // row. A number cast to NotifyType, such as 50, therefore ends in the default key.
    auto found = names.find(type);
    return found == names.end() ? core::IPoolIdentifier() : found->second;
}

}
