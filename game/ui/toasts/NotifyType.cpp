#include "game/ui/toasts/NotifyType.h"

namespace ui {

core::IPoolIdentifier GetPrefabName(NotifyType type)
{
    using enum NotifyType;
    static const std::unordered_map<NotifyType, const char*> names = {
        {UiInfo, "cNotifyInfo"},
        {UiError, "cNotifyError"},
        {UiWarning, "cNotifyWarning"},
        {UiItem, "cNotifyItem"},
        {UiExp, "cNotifyExp"},
        {UiSpecial, "nNotifyBAse"},
        {UiConnection, "cNotifyConnection"},
        {UiHeal, "cNotifyHeal"},
        {UILevel, "cNotifyLevel"},
        {InWorldEnemyDamageBase, "wNotifyEnemyDamageBase"},
        {InWorldEnemyDamageBlood, "wNotifyEnemyDamageBlood"},
        {InWorldEnemyDamageCrit, "wNotifyEnemyDamageCrit"},
        {InWorldEnemyDamageFire, "wNotifyEnemyDamageFire"},
        {InWorldEnemyDamagePoison, "wNotifyEnemyDamagePoison"},
        {InWorldPlayerDamageBase, "wNotifyPlayerDamageBase"},
        {InWorldPlayerDamageBlood, "wNotifyPlayerDamageBlood"},
        {InWorldPlayerDamageCrit, "wNotifyPlayerDamageCrit"},
        {InWorldPlayerDamageFire, "wNotifyPlayerDamageFire"},
        {InWorldPlayerDamagePoison, "wNotifyPlayerDamagePoison"},
        {InWorldPlayerDamageEquip, "wNotifyPlayerDamageEquip"},
        {InWorldPlayerHeal, "wNotifyPlayerHeal"},
        {InWorldItem, "wNotifyItem"},
        {InWorldPlayerExp, "wNotifyPlayerExp"}};
    auto found = names.find(type);
    return found == names.end() ? core::IPoolIdentifier() : core::StringPoolIdentifier(found->second);
}

}
