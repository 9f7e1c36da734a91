#pragma once
#include "engine/canvas/letters/Texts.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotifyType.h"

namespace ui {

// Every short message of the game. Those that end in UI are cards on the screen, and heard by their key; the others float over something in the world.
// Texts are given by key, with what stands in their places {0}, {1} …
//     NotificationHelper::PushErrorUI("notify.ui.no_money");
//     NotificationHelper::PushItemNotify(&player, "notify.inworld.item", 3, item.GetNameKey(), 14);
class NotificationHelper
{
public:
    // ---- on the screen
    template<class... Args> static void PushInfoUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiInfo, key, Text(key, args...)); }
    template<class... Args> static void PushErrorUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiError, key, Text(key, args...)); }
    template<class... Args> static void PushWarningUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiWarning, key, Text(key, args...)); }
    template<class... Args> static void PushItemUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiItem, key, Text(key, args...)); }
    template<class... Args> static void PushSpecialUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiSpecial, key, Text(key, args...)); }
    // What the game's state tells: it answers no touch, also when one has brought it about.
    template<class... Args> static void PushNewsUI(std::string_view key, const Args&... args) { PushNews(NotifyType::UiInfo, key, Text(key, args...)); }
    template<class... Args> static void PushLevelUI(std::string_view key, const Args&... args) { PushNews(NotifyType::UILevel, key, Text(key, args...)); }
    template<class... Args> static void PushConnectionUI(std::string_view key, Color iconColor, const Args&... args)
    {
        PushUI(NotifyType::UiConnection, key, Text(key, args...), iconColor);
    }
    // How the connection is now.
    static void PushConnectionState();
    static void PushHealUI(int healCount);

    // ---- over something in the world; over nothing, they stand on the screen
    static void PushExpNotify(int expCount, SceneObject* parent);
    // So many more of a thing, and how many there are now.
    static void PushItemNotify(SceneObject* parent, std::string_view key, int amount, const std::string& nameKey, int total);
    static void PushHealNotify(int hpCount, SceneObject* parent);
    static void PushHealBunkerNotify(int hpCount, SceneObject* parent);
    // `player`: the player was hit, else a foe.
    static void PushDamageNotifySimple(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageBase, hpCount, parent, player); }
    static void PushDamageNotifyCrit(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageCrit, hpCount, parent, player); }
    static void PushDamageNotifyBlood(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageBlood, hpCount, parent, player); }
    static void PushDamageNotifyFire(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageFire, hpCount, parent, player); }
    static void PushDamageNotifyPoison(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamagePoison, hpCount, parent, player); }
    // What the player wears was hit. The icon says where: the body part's number less one.
    static void PushDamageNotifyEquip(int hpCount, SceneObject* parent, int spriteId);

    // A point up to rangeX and rangeY away from that one, deltaY higher.
    static Vector2 GetMovePosition(Vector2 posStart, float deltaY, float rangeX, float rangeY);

private:
    template<class... Args> static std::string Text(std::string_view key, const Args&... args) { return FormatShown(Localization::Get(key), args...); }
    static void PushUI(NotifyType type, std::string_view key, const std::string& text, std::optional<Color> iconColor = {});
    static void PushNews(NotifyType type, std::string_view key, const std::string& text);
    static void PushDamage(NotifyType toFoe, int hpCount, SceneObject* parent, bool player);
    static void PushNumber(NotifyType type, std::string_view key, int number, SceneObject* parent, int spriteId = -1);
};

}
