#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "game/Game.h"

namespace windows {

// A knob that follows a finger going round it, more than two turns from end to end. To the left its value grows.
class StickComponent : public View, public IPress, public IDrag
{
public:
    // One that isn't active stays as it stands.
    void Show(float value, bool active);
    void Hide() { Show(0, true); rect->SetAngle(0); }
    // It has another value; a finger took it, or let go.
    void Subscribe(Handler<float> onRotate, Handler<bool> onPress) { _onRotate = onRotate, _onPress = onPress; }
    void Unsubscribe() { _onRotate = {}, _onPress = {}; }
    void SetRotation(float value);

    void OnPointerDown(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnPointerUp(Pointer&) override;

    Ref<Rect> rect;                                              // what turns
    float maxRotateValue = 475, minRotateValue = -475;           // degrees to the left
    Ref<Gauge> imageTurn;                                        // how far it stands from its left end

private:
    Vector2 WayToMiddle(const Pointer& pointer) const;

    float _currentValue = 0;                                     // 0…1
    Vector2 _startPosition;                                      // from the finger to its middle, 1 long
    Handler<float> _onRotate;
    Handler<bool> _onPress;
    bool _isActive = true;
};

// ---- what the radio shows with it, each for a share of 0 to 1
// Its cap with a line, and a grip round it.
class KnobFace : public Graphic
{
public:
    void Draw(Painter& to, Area area) override;
private:
    Color _rim, _line, _grip, _cap, _light, _mark;
};
// A needle over many small lines.
class TuningScale : public Gauge
{
public:
    void Draw(Painter& to, Area area) override;
private:
    Color _needle;
};
// A voice over grey noise: the clearer, the higher.
class VoiceWave : public Gauge
{
public:
    void Draw(Painter& to, Area area) override;
private:
    Color _noise;
};

}
