/*
 * Turns a finger's movement around a knob into a value from 0 to 1, and draws the knob, the scale
 * and the wave of the radio. A press stores the direction from the finger to the middle. Each drag
 * compares the new direction with the stored one, adds the angle between them to the value and
 * tells the subscriber. Show sets a value from outside and doesn't call `onRotate`, so the owner
 * gets no echo of its own value.
 */
#include "game/windows/radio/StickComponent.h"
#include "game/ui/UIManager.h"

namespace windows {

COMPONENT(StickComponent, rect, maxRotateValue, minRotateValue, imageTurn)
COMPONENT(KnobFace, _rim, _line, _grip, _cap, _light, _mark)
COMPONENT(TuningScale, _share, _color, _needle)
COMPONENT(VoiceWave, _share, _color, _noise)

// ---------------------------------------------------------------- the knob

void StickComponent::Show(float value, bool active)
{
    _currentValue = value;
    _isActive = active;
    SetRotation(value);
}
void StickComponent::SetRotation(float value)
{
    // With the limits −475 and 475, a value of 0.5 gives the angle 0, 0 gives 475 degrees to the
    // right, and 1 gives 475 degrees to the left.
    rect->SetAngle(-((maxRotateValue - minRotateValue) * value + minRotateValue)); // Rect::SetAngle turns to the right
    imageTurn->SetFill(1 - value);
}

Vector2 StickComponent::WayToMiddle(const Pointer& pointer) const
{
    Rect& place = *Part<Rect>(Object());
    Vector2 middle = place.ToScreen(Vector2{place.Box().width, place.Box().height} / 2);
    Vector2 way = ui::UIManager::ScreenToViewportPoint(middle) - ui::UIManager::ScreenToViewportPoint(pointer.screen);
    const float length = Length(way);
    // A finger right on the middle has no direction. The zero vector stands for that, and OnDrag
    // skips it.
    return length < 0.00001f ? Vector2{} : way / length;
}
void StickComponent::OnPointerDown(Pointer& pointer)
{
    _onPress(true);
    _startPosition = WayToMiddle(pointer);
    pointer.isDragging = true;                                   // otherwise a small movement wouldn't count as a drag, and the knob needs those
}
void StickComponent::OnDrag(Pointer& pointer)
{
    if (!_isActive)
        return;
    // The stored direction moves on with each drag of an active knob, even when the value can't
    // change. So small angles add up over several turns, and a finger that went past the end can
    // turn the knob back at once.
    const Vector2 now = WayToMiddle(pointer), before = std::exchange(_startPosition, now);
    if (Length(now) == 0 || Length(before) == 0)
        return;
    // On the screen y points down, so a turn to the left has a negative cross product.
    const float cross = before.x * now.y - before.y * now.x, turn = std::atan2(-cross, before.x * now.x + before.y * now.y) * ToDegrees;
    // The whole range is 950 degrees, so a quarter turn to the left adds 90 / 950, about 0.095.
    const float value = Clamp01(_currentValue + turn / (maxRotateValue - minRotateValue));
    if (value == _currentValue)
        return;
    _currentValue = value;
    SetRotation(value);
    _onRotate(value);
}
void StickComponent::OnPointerUp(Pointer&)
{
    _startPosition = {};
    _onPress(false);
}

// ---------------------------------------------------------------- the pictures

static Area Round(Vector2 middle, float radius) { return {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius}; }

void KnobFace::Draw(Painter& to, Area area)
{
    constexpr int teeth = 24;
    const Vector2 middle = area.Middle();
    const float radius = std::min(area.width, area.height) / 2;
    to.Rounded(Round(middle, radius), radius, _rim);
    to.Frame(Round(middle, radius), radius, 2, _line);
    for (int i = 0; i < teeth; i++)
    {
        // Tooth 0 points up, and the others follow clockwise, 15 degrees apart.
        const float angle = float(i) * 2 * Pi / teeth;
        const Vector2 way{std::sin(angle), -std::cos(angle)};
        to.Line(std::array{middle + way * (radius - 14), middle + way * (radius - 3)}, 5, _grip);
    }
    to.Rounded(Round(middle, radius * 0.72f), radius * 0.72f, _cap);
    to.Rounded(Round(middle, radius * 0.67f), radius * 0.67f, _light);
    to.Line(std::array{middle - Vector2{0, radius * 0.58f}, middle - Vector2{0, radius * 0.33f}}, 9, _mark);
}

void TuningScale::Draw(Painter& to, Area area)
{
    constexpr int steps = 40;
    constexpr float edge = 16;
    const float length = area.width - 2 * edge, left = area.x + edge;
    for (int i = 0; i <= steps; i++)
    {
        // There are 41 marks, as both ends get one. At a width of 432 they stand 10 apart.
        const bool isLong = i % 5 == 0;
        to.Box({left + length * float(i) / steps - 1, area.y + 8, 2, isLong ? 24.f : 12.f}, _color.WithAlpha(isLong ? 0.9f : 0.5f));
    }
    to.Box({left + length * _share - 2.5f, area.y + 2, 5, area.height - 4}, _needle);
}

void VoiceWave::Draw(Painter& to, Area area)
{
    constexpr float step = 6;
    std::vector<Vector2> noise, voice;
    const float middle = area.Middle().y, most = area.height / 2;
    for (float x = 0; x <= area.width; x += step)
    {
        const float swell = 0.25f + 0.75f * std::abs(std::sin(x * 0.0085f + 0.6f) * std::sin(x * 0.0031f + 0.9f));
        // The noise depends on x alone: it looks random, but a redraw gives the same picture.
        noise.push_back({area.x + x, middle + most * 0.5f * std::sin(x * 12.9898f) * std::sin(x * 78.233f)});
        voice.push_back({area.x + x, middle + most * _share * swell * std::sin(x * 0.105f)});
    }
    to.Line(noise, 2, _noise);
    to.Line(voice, 3, _color);
}

}
