/*
 * Fills the texts of popups and animates them. SetText keeps the format and its values beside the
 * filled label, so that GetUid can work out a number from them later. The warning and the wave
 * message go through Stand, which grows them at a fixed point, waits, and leaves the end to
 * FloatAway. The rising text runs Rise instead, which looks up its owner again at each step.
 * ConfigureTransform has to come before Show, as it gives the point or the owner.
 */
#include "game/windows/hud/Popups.h"
#include "engine/base/Random.h"
#include "game/ui/UIManager.h"

namespace windows {

COMPONENT(PopupBase)
COMPONENT(PopupMessage, icon, labelMessage)
COMPONENT(PopupFlyingUpLable)
COMPONENT(WarningPopup, _lowLevelColor, _mediumLevelColor, _highLevelColor)
COMPONENT(WaveInfoPopup, titleLabel, messageLabel)

static std::string Filled(const std::string& format, const std::vector<std::string>& values) { return FormatWith(format, std::vector<TextArgument>(values.begin(), values.end())); }

int PopupBase::GetUid() const
{
    // Unsigned, so that the sum wraps round where an int would overflow. The order of the values
    // doesn't count: "a", "b" gives the same number as "b", "a". Equal numbers therefore don't
    // prove equal texts.
    auto hash = [](const std::string& text) { return uint32_t(std::hash<std::string>()(text)); };
    uint32_t sum = hash(_localeKey);
    for (const std::string& value : _paramValues)
        sum += hash(value);
    return int(sum);
}
void PopupBase::IncreaseTime(float) { throw std::logic_error("a popup's time can't be changed"); }
void PopupBase::SetText(const std::string& localizationValue, const std::vector<std::string>& param)
{
    _localeKey = localizationValue;
    _paramValues = param;
    Words().SetText(Filled(localizationValue, param));
}
void WaveInfoPopup::SetMessage(const std::string& format, const std::vector<std::string>& values) { messageLabel->SetText(Filled(format, values)); }

void PopupBase::Stand(Vector2 point, float come, float stay, float go, Handler<> onComplete)
{
    // Kept for FloatAway, which is given nothing but the share and counts its way from here.
    stands = point;
    Rect& group = *Part<Rect>(Object());
    Object().SetActive(true);
    PlaceAt(point);
    // An earlier run ends at opacity 0 and full scale, so both are set anew before the sequence
    // starts.
    group.SetOpacity(0);
    group.SetScale(0.25f);
    Sequence()
        .Append(Animate(group, &Rect::SetScale, 0.25f, 1, come))
        .Join(Animate(group, &Rect::SetOpacity, 0, 1, come))
        .Wait(stay)
        .Append(Animate(this, &PopupBase::FloatAway, 0, 1, go))
        .Call(onComplete);
}
void PopupBase::FloatAway(float share)
{
    // Fast at first, then slower: at a share of 0.5 it is 87.5 units up already, with an opacity
    // of 0.125.
    float left = 1 - share, way = 1 - left * left * left;
    PlaceAt(stands + Vector2{0, 100 * way});
    Part<Rect>(Object())->SetOpacity(1 - way);
}

// ---- the rising text
void PopupFlyingUpLable::ConfigureTransform(Ref<SceneObject> parent, Vector3 offset)
{
    _ownerTransform = parent;
    _offset = offset;
}
void PopupFlyingUpLable::SetSprite(Sprite value)
{
    icon->SetSprite(value);
    icon.Object().SetActive(bool(value));
}
void PopupFlyingUpLable::Show(Handler<> onComplete)
{
    // onComplete isn't called in this case either.
    if (!_ownerTransform)
        return;
    Object().SetActive(true);
    // Between 1.3 and 1.7 seconds, so that texts shown together don't rise in step.
    Animate(this, &PopupFlyingUpLable::Rise, 0, 1, 1.5f + SharedRandom().Range(-0.2f, 0.2f)).Then(onComplete);
}
// Rises quickly at first, and fades towards the end.
void PopupFlyingUpLable::Rise(float share)
{
    constexpr float Height = 75;
    float left = 1 - share;
    // Stays nearly opaque for long: 0.97 at a share of 0.5, 0.5 at 0.9, and 0 at the end.
    Part<Rect>(Object())->SetOpacity(share < 1 ? 1 - std::pow(2.f, -10 * left) : 0);
    if (!_ownerTransform)
        return;                                                  // the owner was destroyed
    Vector2 at = ui::UIManager::FromMiddle(ui::UIManager::WorldToCanvasPoint(_ownerTransform->Position() + _offset));
    // The y is turned round because PlaceAt counts upwards. Of the 75 units, about 70 are done at
    // half time.
    PlaceAt({at.x, -at.y + Height * (1 - left * left * left * left)});
}
void PopupFlyingUpLable::Hide()
{
    labelMessage->SetText("");
    PlaceAt({});
    // A Rise that still runs finds no owner from here on, and leaves the place alone.
    _ownerTransform = nullptr;
    PopupMessage::Hide();
}

// ---- the warning
void WarningPopup::SetWarningLevel(windows::WarningLevel value)
{
    _level = value;
    Color color = value == WarningLevel::Low ? _lowLevelColor : value == WarningLevel::Medium ? _mediumLevelColor : value == WarningLevel::High ? _highLevelColor : Color{1, 1, 1, 1};
    icon->SetColor(color);
    labelMessage->SetColor(color);
}
// The level counts from 0: Low stays 0.5 seconds, Medium 1 and High 1.5, besides 0.2 to come and
// 0.5 to go.
void WarningPopup::Show(Handler<> onComplete) { Stand(_initPosition, 0.2f, float(int(_level) + 1) * 0.5f, 0.5f, onComplete); }

}
