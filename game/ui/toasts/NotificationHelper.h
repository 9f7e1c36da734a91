#pragma once
#include "engine/canvas/letters/Texts.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotifyType.h"

namespace ui {

// Shows the short messages of the game. Those whose names end in UI are cards on the screen, and the key is also the name of their sound; the others float over an
// object in the world. Texts are given by key, followed by the values for their places {0}, {1} …
//     NotificationHelper::PushErrorUI("notify.ui.no_money");
//     NotificationHelper::PushItemNotify(&player, "notify.inworld.item", 3, item.GetNameKey(), 14);
class NotificationHelper
{
public:
    // ---- cards on the screen
    template<class... Args> static void PushInfoUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiInfo, key, Text(key, args...)); }
    template<class... Args> static void PushErrorUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiError, key, Text(key, args...)); }
    template<class... Args> static void PushWarningUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiWarning, key, Text(key, args...)); }
    template<class... Args> static void PushItemUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiItem, key, Text(key, args...)); }
    template<class... Args> static void PushSpecialUI(std::string_view key, const Args&... args) { PushUI(NotifyType::UiSpecial, key, Text(key, args...)); }
    // For news about the game's state. They are shown in turn, and never as the immediate answer to a touch, even if a touch has caused them.
    template<class... Args> static void PushNewsUI(std::string_view key, const Args&... args) { PushNews(NotifyType::UiInfo, key, Text(key, args...)); }
    template<class... Args> static void PushLevelUI(std::string_view key, const Args&... args) { PushNews(NotifyType::UILevel, key, Text(key, args...)); }
    template<class... Args> static void PushConnectionUI(std::string_view key, Color iconColor, const Args&... args)
    {
        PushUI(NotifyType::UiConnection, key, Text(key, args...), iconColor);
    }
    // Tells whether the game is connected to the network.
    static void PushConnectionState();
    static void PushHealUI(int healCount);

    // ---- over `parent`, an object in the world; PushExpNotify can do without one, and then shows its text on the screen
    static void PushExpNotify(int expCount, SceneObject* parent);
    // Tells how many pieces of an item were added, and how many there are now.
    static void PushItemNotify(SceneObject* parent, std::string_view key, int amount, const std::string& nameKey, int total);
    static void PushHealNotify(int hpCount, SceneObject* parent);
    static void PushHealBunkerNotify(int hpCount, SceneObject* parent);
    // `player`: true when the player was hit, false for an enemy.
    static void PushDamageNotifySimple(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageBase, hpCount, parent, player); }
    static void PushDamageNotifyCrit(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageCrit, hpCount, parent, player); }
    static void PushDamageNotifyBlood(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageBlood, hpCount, parent, player); }
    static void PushDamageNotifyFire(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamageFire, hpCount, parent, player); }
    static void PushDamageNotifyPoison(int hpCount, SceneObject* parent, bool player) { PushDamage(NotifyType::InWorldEnemyDamagePoison, hpCount, parent, player); }
    // The player's armour was hit. `spriteId` chooses the icon: the number of the body part, less one.
    static void PushDamageNotifyEquip(int hpCount, SceneObject* parent, int spriteId);

    // A random point around posStart + {0, deltaY}, at most rangeX and rangeY away.
    static Vector2 GetMovePosition(Vector2 posStart, float deltaY, float rangeX, float rangeY);

private:
    template<class... Args> static std::string Text(std::string_view key, const Args&... args) { return FormatShown(Localization::Get(key), args...); }
    static void PushUI(NotifyType type, std::string_view key, const std::string& text, std::optional<Color> iconColor = {});
    static void PushNews(NotifyType type, std::string_view key, const std::string& text);
    static void PushDamage(NotifyType toFoe, int hpCount, SceneObject* parent, bool player);
    static void PushNumber(NotifyType type, std::string_view key, int number, SceneObject* parent, int spriteId = -1);
};

}
