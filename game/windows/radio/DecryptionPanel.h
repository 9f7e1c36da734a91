#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/frame/Tween.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/radio/StickComponent.h"

namespace windows {

enum class DecryptionStatus
{
    None,                                                        // the radio rests
    Decrypt,                                                     // a message is on air
    Post,                                                        // it was just understood, and is still shown
    End                                                          // all were heard
};

// The device's battery, in bars.
class BatteryComponent : public View
{
public:
    void Show();
    void Hide();

    Ref<SceneObject> imageCharging;
    std::vector<Ref<SceneObject>> imagesLevel;                   // the lowest first
};

// The knob looks for a place on the scale. The nearer it comes, the fewer letters are scrambled.
class DecryptionPanel : public View, public ui::IUnsubscribe
{
public:
    void Show(DecryptionStatus status, const std::string& decryptMessageKey, float rotateValue);
    void Hide();
    // The knob was let go at the right place; the message was touched away.
    void Subscribe(Handler<float> onDecode, Handler<> onOverlayClick);
    void UnsubscribeAll() override;

    Ref<Label> labelStatus;
    Ref<ui::SimpleButton> btnOverlay;
    Ref<SceneObject> transformMessage;
    Ref<Label> labelSource, labelMessage, labelTimeMessage;
    Ref<Gauge> imageLight;
    Ref<SceneObject> transformPlaceholder;
    Ref<BatteryComponent> battery;
    Ref<Label> labelTimePlaceholder;
    Ref<StickComponent> rotateStick;
    Ref<Gauge> scale, signal;                                    // where the knob stands, and how clear the voice is there

private:
    void StartDecode(float start);
    void OnRotate(float value);
    void OnPress(bool isPressed);
    void OnOverlay();
    void ShowTime();
    float Distance(float from) const { return std::abs(from - _targetPosition) - _pointZone; }
    // 0 where it is understood, 3/4 where the knob stood at first.
    float Noise() const { return Distance(_currentPosition) / (Distance(_startPosition) / 3 * 4); }

    float _currentPosition = 0, _startPosition = 0.3f, _targetPosition = 0.55f;
    float _deadZone = 0.35f, _pointZone = 0.005f;                // the target is further from the start; so near, every letter is right
    std::string _messageText;
    Handler<float> _onDecode;
    Handler<> _onOverlayClick;
    Tween _timeTween;
    bool _showed = true;                                         // the colon between hours and minutes
    DecryptionStatus _status = DecryptionStatus::None;
};

// So many of its letters, as a share, are replaced by signs; blanks stay.
std::string Scrambled(std::string_view text, float noise);

}
