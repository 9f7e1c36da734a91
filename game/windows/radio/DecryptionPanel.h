#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/frame/Tween.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/radio/StickComponent.h"

namespace windows {

enum class DecryptionStatus
{
    None,                                                        // no message is on air
    Decrypt,                                                     // a message can be searched for
    Post,                                                        // the message was found, and is still shown
    End                                                          // all messages were found
};

// The charge of the device's battery.
class BatteryComponent : public View
{
public:
    void Show();
    void Hide();

    Ref<SceneObject> imageCharging;
    std::vector<Ref<SceneObject>> imagesLevel;                   // the lowest first
};

// The player searches for a message with the knob. The nearer he comes to its place on the scale, the fewer of its letters are scrambled.
class DecryptionPanel : public View, public ui::IUnsubscribe
{
public:
    void Show(DecryptionStatus status, const std::string& decryptMessageKey, float rotateValue);
    void Hide();
    // `onDecode` is called when the knob was released at the right place, `onOverlayClick` when the message was touched after that.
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
    Ref<Gauge> scale, signal;                                    // the position of the knob, and how clear the message is there

private:
    void StartDecode(float start);
    void OnRotate(float value);
    void OnPress(bool isPressed);
    void OnOverlay();
    void ShowTime();
    float Distance(float from) const { return std::abs(from - _targetPosition) - _pointZone; }
    // The share of scrambled letters: 0 or less at the right place, 3/4 where the knob was at first.
    float Noise() const { return Distance(_currentPosition) / (Distance(_startPosition) / 3 * 4); }

    float _currentPosition = 0, _startPosition = 0.3f, _targetPosition = 0.55f;
    // The target is more than _deadZone away from the start. The message is clear up to _pointZone from the target, and counts as found up to twice that.
    float _deadZone = 0.35f, _pointZone = 0.005f;
    std::string _messageText;
    Handler<float> _onDecode;
    Handler<> _onOverlayClick;
    Tween _timeTween;
    bool _showed = true;                                         // whether the colon between hours and minutes is visible
    DecryptionStatus _status = DecryptionStatus::None;
};

// Replaces a share of the letters by signs. Blanks stay.
std::string Scrambled(std::string_view text, float noise);

}
