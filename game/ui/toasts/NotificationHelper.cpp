#include "game/ui/toasts/NotificationHelper.h"
#include "engine/base/Random.h"
#include "engine/frame/Clock.h"
#include "game/core/tools/SrvLogger.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationManager.h"

namespace ui {

// Offsets are units of the canvas from the point that a message follows, y up.
static constexpr Vector2 _baseStart{0, 130};
static constexpr float DELTA_Y = 70, IW_X_RANGE = 20, IW_Y_RANGE = 20;

static Color Bytes(int r, int g, int b) { return {float(r) / 255, float(g) / 255, float(b) / 255, 1}; }

// It answers a touch: one that does nothing, or that takes something. Who taps on gets the newest answer, not all of them one after another, and none in the
// next window.
static bool IsAnswer(std::string_view key)
{
    static constexpr std::string_view parts[] = {".no_", ".nospace", ".box.", ".cell.", ".not_needed", ".need_", ".perq.", ".trade.", ".upgrade.", ".wrong_place", ".disable_action", ".ads_limit", ".water_source", "building.", ".refillable_loot.", ".where.", ".touched.",
        "window.", ".craft.no", ".cant.", ".choose_thing", ".take_first", ".smaller_pack", ".order.", ".calendar.", ".lootbox.", ".map_transfer_error", ".auto_harvest", ".given_up", ".strike_back", ".dazed", ".ui.way", ".task.awaits", ".task.nowhere"};
    return key == "notify.ui.item" || std::ranges::any_of(parts, [key](std::string_view part) { return key.find(part) != std::string_view::npos; });
}
static int answeredAt = -1;                              // in which frame: one touch can have two answers
void ForgetAnswer()
{
    if (Ref<NotificationManager> manager = NotificationManager::Instance(); manager && answeredAt != FrameCount())
        manager->WithdrawAnswers();
}
void NotificationHelper::PushUI(NotifyType type, std::string_view key, const std::string& text, std::optional<Color> iconColor, std::function<bool()> isTrue)
{
    Ref<NotificationManager> manager = NotificationManager::Instance();
    core::SrvLogger::PostSoundEventGlobal(key);
    Color color = type == NotifyType::UiError ? Bytes(255, 76, 76) : type == NotifyType::UiWarning ? Bytes(242, 206, 27) : Bytes(229, 229, 229);
    if (!manager)
        return;
    const bool isAnswer = IsAnswer(key);
    if (isAnswer && std::exchange(answeredAt, FrameCount()) != FrameCount())
        manager->WithdrawAnswers(text);
    manager->PushNotifyUI(type, text, color, iconColor.value_or(color), isAnswer, std::move(isTrue));
}
static Ref<NotificationBase> Push(NotifyType type, const std::string& text, SceneObject* parent, Vector2 start, Vector2 target, int spriteId = -1)
{
    Ref<NotificationManager> manager = NotificationManager::Instance();
    if (!manager)
        return nullptr;
    return IsInWorld(type) ? manager->PushNotify(type, text, parent, start, target, spriteId) : manager->PushNotifyUI(type, text, start, target);
}
static std::string WithoutNumbers(std::string text)
{
    std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}
// Whoever gathers more of the same reads one line that counts on, not several that push each other aside.
void NotificationHelper::PushItemNotify(SceneObject* parent, std::string_view key, int amount, const std::string& nameKey, int total)
{
    constexpr float Pause = 1.5f;                        // seconds until the next one, mostly
    auto say = [&](int count) { return Text(key, count, SpellName(nameKey, count), total); };
    const std::string text = say(amount), one = WithoutNumbers(say(1)), several = WithoutNumbers(say(2));
    auto isAboutIt = [&](const std::string& words) { return words == one || words == several; };
    for (const Ref<NotificationIW>& shown : FindAll<NotificationIW>())
        if (shown->IsOver(parent) && !shown->IsGone() && isAboutIt(WithoutNumbers(shown->GUID())))
        {
            shown->Set(text);
            return shown->Stay(Pause);
        }
    Push(NotifyType::InWorldItem, text, parent, {0, 145}, {0, 240});
}
void NotificationHelper::PushHealBunkerNotify(int hpCount, SceneObject* parent)
{
    Push(NotifyType::InWorldPlayerHeal, Text("notify.inworld.heal", hpCount), parent, {50, 0}, {50, 70});
}

// Chances of its own: a place may be growing out of the shared ones.
Vector2 NotificationHelper::GetMovePosition(Vector2 posStart, float deltaY, float rangeX, float rangeY)
{
    static Random dice(1);
    float x = dice.Range(posStart.x - rangeX, posStart.x + rangeX);
    float y = dice.Range(posStart.y + deltaY - rangeY, posStart.y + deltaY + rangeY);
    return {x, y};
}
// What burns, bleeds or poisons strikes again and again: one number counts it as long as that goes on.
static bool Lasts(NotifyType type)
{
    using enum NotifyType;
    static constexpr NotifyType all[] = {InWorldEnemyDamageBlood, InWorldEnemyDamageFire, InWorldEnemyDamagePoison, InWorldPlayerDamageBlood, InWorldPlayerDamageFire, InWorldPlayerDamagePoison};
    return std::ranges::find(all, type) != std::end(all);
}
struct Sum { NotifyType type; int number; Ref<NotificationBase> shown; };
static Sum& SumOver(NotifyType type, SceneObject* parent)
{
    static std::vector<Sum> sums;
    std::erase_if(sums, [](const Sum& sum) { return !sum.shown || sum.shown->GUID().empty() || sum.shown->IsFading(); });
    auto same = std::ranges::find_if(sums, [&](const Sum& sum) { return sum.type == type && sum.shown->IsOver(parent); });
    return same != sums.end() ? *same : sums.emplace_back(Sum{type, 0, nullptr});
}
// They all stand at one place: what comes before the last has gone adds to it.
void NotificationHelper::CountOn(NotifyType type, std::string_view key, int number, SceneObject* parent, Vector2 start, Vector2 target)
{
    constexpr float Pause = 0.4f;                        // seconds to read it
    Sum& sum = SumOver(type, parent);
    sum.number += number;
    const std::string text = Text(key, sum.number);
    if (!sum.shown)
        sum.shown = Push(type, text, parent, start, target);
    else
        sum.shown->Set(text), sum.shown->Stay(Pause);
}
void NotificationHelper::PushExpNotify(int expCount, SceneObject* parent) { CountOn(NotifyType::InWorldPlayerExp, "notify.inworld.exp", expCount, parent, {-320, 55}, {-320, 75}); }
void NotificationHelper::PushHealUI(int healCount) { CountOn(NotifyType::UiHeal, "notify.ui.heal", healCount, nullptr, {270, 175}, {270, 190}); }
// Numbers begin at points of their own, so that several can be read.
void NotificationHelper::PushNumber(NotifyType type, std::string_view key, int number, SceneObject* parent, int spriteId)
{
    constexpr float Pause = 0.7f;                        // seconds between two that belong together
    Sum once{type, 0, nullptr};
    Sum& sum = Lasts(type) ? SumOver(type, parent) : once;
    sum.number += number;
    const std::string text = Text(key, sum.number);
    if (sum.shown)
        sum.shown->Set(text);
    else
    {
        Vector2 start = GetMovePosition(_baseStart, 0, IW_X_RANGE, IW_Y_RANGE);
        sum.shown = Push(type, text, parent, start, start + Vector2{0, DELTA_Y}, spriteId);
    }
    if (sum.shown && Lasts(type))
        sum.shown->Stay(Pause);
}
void NotificationHelper::PushHealNotify(int hpCount, SceneObject* parent)
{
    PushNumber(NotifyType::InWorldPlayerHeal, "notify.inworld.heal", hpCount, parent);
}
static constexpr std::string_view damage = "notify.inworld.damage";
// Each kind that a foe suffers has its like for the player.
void NotificationHelper::PushDamage(NotifyType toFoe, int hpCount, SceneObject* parent, bool player)
{
    using enum NotifyType;
    NotifyType toPlayer = NotifyType(int(toFoe) - int(InWorldEnemyDamageBase) + int(InWorldPlayerDamageBase));
    PushNumber(player ? toPlayer : toFoe, damage, hpCount, parent);
}
void NotificationHelper::PushDamageNotifyEquip(int hpCount, SceneObject* parent, int spriteId)
{
    PushNumber(NotifyType::InWorldPlayerDamageEquip, damage, hpCount, parent, spriteId);
}

}
