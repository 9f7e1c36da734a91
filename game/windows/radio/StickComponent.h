#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "game/Game.h"

namespace windows {

// A knob that follows a finger around it, for more than two turns from one end to the other. Its value grows to the left.
class StickComponent : public View, public IPress, public IDrag
{
public:
    // While it isn't active, the knob can't be turned.
    void Show(float value, bool active);
    void Hide() { Show(0, true); rect->SetAngle(0); }
    // `onRotate` gets the new value, `onPress` whether a finger has touched or released the knob.
    void Subscribe(Handler<float> onRotate, Handler<bool> onPress) { _onRotate = onRotate, _onPress = onPress; }
    void Unsubscribe() { _onRotate = {}, _onPress = {}; }
    void SetRotation(float value);

    void OnPointerDown(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnPointerUp(Pointer&) override;

    Ref<Rect> rect;                                              // the part that turns
    float maxRotateValue = 475, minRotateValue = -475;           // degrees to the left
    Ref<Gauge> imageTurn;                                        // shows how far the knob is from its left end

private:
    Vector2 WayToMiddle(const Pointer& pointer) const;

    float _currentValue = 0;                                     // 0…1
    Vector2 _startPosition;                                      // the direction from the finger to the middle of the knob
    Handler<float> _onRotate;
    Handler<bool> _onPress;
    bool _isActive = true;
};

// ---- the pictures of the radio
// The knob: a cap with a line, and a grip around it.
class KnobFace : public Graphic
{
public:
    void Draw(Painter& to, Area area) override;
private:
    Color _rim, _line, _grip, _cap, _light, _mark;
};
// A scale with a needle at a share of its length.
class TuningScale : public Gauge
{
public:
    void Draw(Painter& to, Area area) override;
private:
    Color _needle;
};
// A wave over grey noise. The clearer the message, the higher the wave.
class VoiceWave : public Gauge
{
public:
    void Draw(Painter& to, Area area) override;
private:
    Color _noise;
};

}
