/*
 * Turns events of the game into messages for NotificationManager, choosing their type, text,
 * colours and offsets. Cards go through PushUI, which also posts a sound event, and news reaches
 * it later by way of Post; PushHealUI calls the manager directly. Messages over an object go
 * through Push, and rising numbers first through PushNumber, which finds them a free start. While
 * there is no manager, no message is shown.
 */
#include "game/ui/toasts/NotificationHelper.h"
#include "engine/base/Random.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "game/core/CurrentGame.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationManager.h"

namespace ui {

// Offsets from the point that a message follows, in canvas units, y up.
static constexpr Vector2 _baseStart{0, 130};
// DELTA_Y is how far a number rises. The ranges spread its start around _baseStart: x from -20 to
// 20, y from 110 to 150.
static constexpr float DELTA_Y = 70, IW_X_RANGE = 20, IW_Y_RANGE = 20;

// Takes channels from 0 to 255 and gives an opaque colour with channels from 0 to 1, so 255
// becomes 1 and 76 about 0.3.
static Color Bytes(int r, int g, int b) { return {float(r) / 255, float(g) / 255, float(b) / 255, 1}; }

void NotificationHelper::PushUI(NotifyType type, std::string_view key, const std::string& text, std::optional<Color> iconColor)
{
    // Posted before the manager is asked, so the sound event goes out even when no card appears,
    // for example because the same text is already shown.
    core::SrvLogger::PostSoundEventGlobal(key);
    // Types other than error and warning get the light grey. The icon takes the colour of the text
    // unless the caller gives its own.
    const Color color = type == NotifyType::UiError ? Bytes(255, 76, 76) : type == NotifyType::UiWarning ? Bytes(242, 206, 27) : Bytes(229, 229, 229);
    if (Ref<NotificationManager> manager = NotificationManager::Instance())
        manager->PushNotifyUI(type, text, color, iconColor.value_or(color));
}
void NotificationHelper::PushConnectionState()
{
    // The numeric value of the status is the index, so these keys must keep the order of
    // ConnectionStatus, and a new status needs a key here.
    constexpr const char* keys[] = {"notify.ui.connection.offline", "notify.ui.connection.reconnect", "notify.ui.connection.online"};
    core::ConnectionStatus status = core::ConnectionManager::Status();
    PushConnectionUI(keys[int(status)], core::Game().Presets().ColorPresets->GetConnectionColor(status));
}
void NotificationHelper::PushNews(NotifyType type, std::string_view key, const std::string& text)
{
    // Runs later, so that the queue doesn't take the card for an answer to the current touch. The
    // key is copied into a string because the characters behind the view may be gone by then.
    Post([type, key = std::string(key), text] { PushUI(type, key, text); });
}
void NotificationHelper::PushHealUI(int healCount)
{
    if (Ref<NotificationManager> manager = NotificationManager::Instance())
        manager->PushNotifyUI(NotifyType::UiHeal, Text("notify.ui.heal", healCount), Vector2{270, 175}, Vector2{270, 190});
}

static void Push(NotifyType type, const std::string& text, SceneObject* parent, Vector2 start, Vector2 target, int spriteId = -1)
{
    if (Ref<NotificationManager> manager = NotificationManager::Instance())
        manager->PushNotify(type, text, parent, start, target, spriteId);
}
void NotificationHelper::PushExpNotify(int expCount, SceneObject* parent)
{
    Push(NotifyType::InWorldPlayerExp, Text("notify.inworld.exp", expCount), parent, {-320, 55}, {-320, 75});
}
void NotificationHelper::PushItemNotify(SceneObject* parent, std::string_view key, int amount, const std::string& nameKey, int total)
{
    // Place {0} is the amount, {1} the name as spelled for that amount, and {2} the total.
    // Translations depend on this order.
    Push(NotifyType::InWorldItem, Text(key, amount, SpellName(nameKey, amount), total), parent, {0, 65}, {0, 200});
}
void NotificationHelper::PushHealBunkerNotify(int hpCount, SceneObject* parent)
{
    Push(NotifyType::InWorldPlayerHeal, Text("notify.inworld.heal", hpCount), parent, {50, 0}, {50, 70});
}

// Has its own random numbers, since the shared ones may be needed to generate a place from its seed.
Vector2 NotificationHelper::GetMovePosition(Vector2 posStart, float deltaY, float rangeX, float rangeY)
{
    // The fixed seed gives the same sequence in each run of the game.
    static Random dice(1);
    float x = dice.Range(posStart.x - rangeX, posStart.x + rangeX);
    float y = dice.Range(posStart.y + deltaY - rangeY, posStart.y + deltaY + rangeY);
    return {x, y};
}
// Each number starts at a random point, but beside the one that has just started there, so that up to three can be read at once.
void NotificationHelper::PushNumber(NotifyType type, std::string_view key, int number, SceneObject* parent, int spriteId)
{
    constexpr float Soon = 0.5f, Near = 1, Step = 92;    // seconds; metres; canvas units
    // Shared by the numbers of all types and objects, so that a heal also keeps clear of a damage
    // number.
    static struct { double time; Vector3 place; Vector2 start; } last;
    // Both conditions compare with the latest number only. A number elsewhere in between ends the
    // row, and the next one starts at a random point again.
    const bool isBeside = Time() < last.time + Soon && Distance(parent->Position(), last.place) < Near;
    // Starting from x = 10, the second number goes to 102, the third to -82 and the fourth back to
    // 10, all at the same height. The new value is complete before it is assigned, so last.start
    // on the right is still that of the previous number.
    last = {Time(), parent->Position(), isBeside ? last.start + Vector2{last.start.x > Step / 2 ? -2 * Step : Step, 0} : GetMovePosition(_baseStart, 0, IW_X_RANGE, IW_Y_RANGE)};
    Push(type, Text(key, number), parent, last.start, last.start + Vector2{0, DELTA_Y}, spriteId);
}
void NotificationHelper::PushHealNotify(int hpCount, SceneObject* parent)
{
    PushNumber(NotifyType::InWorldPlayerHeal, "notify.inworld.heal", hpCount, parent);
}
static constexpr std::string_view damage = "notify.inworld.damage";
// The types for the player have the same order as those for enemies.
void NotificationHelper::PushDamage(NotifyType toFoe, int hpCount, SceneObject* parent, bool player)
{
    using enum NotifyType;
    // Shifts the type from one group to the other: the one n places after InWorldEnemyDamageBase
    // becomes the one n places after InWorldPlayerDamageBase. A kind added to one group must be
    // added at the same place in the other.
    NotifyType toPlayer = NotifyType(int(toFoe) - int(InWorldEnemyDamageBase) + int(InWorldPlayerDamageBase));
    // The text is the same for all kinds of damage; only the type, and with it the template, tells
    // them apart.
    PushNumber(player ? toPlayer : toFoe, damage, hpCount, parent);
}
void NotificationHelper::PushDamageNotifyEquip(int hpCount, SceneObject* parent, int spriteId)
{
    PushNumber(NotifyType::InWorldPlayerDamageEquip, damage, hpCount, parent, spriteId);
}

}
