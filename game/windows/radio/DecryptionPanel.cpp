#include "game/windows/radio/DecryptionPanel.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/input/Device.h"
#include "game/core/Dependency.h"
#include "game/core/timers/ITimerManager.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/things/RadioInteractionController.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

COMPONENT(BatteryComponent, imageCharging, imagesLevel)
COMPONENT(DecryptionPanel, labelStatus, btnOverlay, transformMessage, labelSource, labelMessage, labelTimeMessage, imageLight, transformPlaceholder, battery,
          labelTimePlaceholder, rotateStick, scale, signal)

// ---------------------------------------------------------------- the battery

void BatteryComponent::Show()
{
    for (size_t i = 0; i < imagesLevel.size(); i++)
        imagesLevel[i]->SetActive(ThisDevice().battery > float(i) / float(imagesLevel.size()));
    imageCharging->SetActive(ThisDevice().charging);
}
void BatteryComponent::Hide()
{
    for (const Ref<SceneObject>& level : imagesLevel)
        level->SetActive(true);
}

// ---------------------------------------------------------------- noise

std::string Scrambled(std::string_view text, float noise)
{
    static constexpr std::string_view _symbols = "*-:;=~";
    std::vector<char32_t> letters;
    while (!text.empty())
        letters.push_back(TakeLetter(text));
    std::vector<int> _replacedIndexes;
    for (size_t i = 0; i < letters.size(); i++)
        if (letters[i] != U' ')
            _replacedIndexes.push_back(int(i));

    Random& random = SharedRandom();
    const int count = int(_replacedIndexes.size()), replaced = RoundToInt(Clamp01(noise) * float(count));
    for (int i = 1; i < count; i++)
        std::swap(_replacedIndexes[size_t(i - 1)], _replacedIndexes[size_t(random.Range(i - 1, count))]);
    for (int i = 0; i < replaced; i++)
        letters[size_t(_replacedIndexes[size_t(i)])] = char32_t(_symbols[size_t(random.Range(0, int(_symbols.size())))]);

    std::string scrambled;
    for (char32_t letter : letters)
        AppendLetter(scrambled, letter);
    return scrambled;
}

// Noise that looks like a comma is seen, too.
static std::string Marked(std::string_view scrambled, std::string_view text)
{
    std::string marked;
    bool isNoise = false;
    while (!scrambled.empty() && !text.empty())
    {
        const char32_t letter = TakeLetter(scrambled);
        const bool wasNoise = std::exchange(isNoise, letter != TakeLetter(text));
        if (isNoise != wasNoise)
            marked += isNoise ? "<careful>" : "</>";
        AppendLetter(marked, letter);
    }
    return marked + (isNoise ? "</>" : "");
}

// ---------------------------------------------------------------- shown and hidden

static const char* StatusKey(DecryptionStatus status)
{
    switch (status)
    {
    case DecryptionStatus::Decrypt: return "window.radio.status.message";
    case DecryptionStatus::Post: return "window.radio.status.decrypted";
    case DecryptionStatus::End: return "window.radio.status.end";
    default: return "window.radio.status.noise";
    }
}
// Until somebody speaks again.
static std::string SpellRest()
{
    const Ref<core::ITimerManager> timers = core::Dependency::Get<core::ITimerManager>();
    const Ref<core::ITimer> rest = !timers ? nullptr : timers->GetTimer(interaction::RadioInteractionModelElement::RADIO_TIMER_NAME);
    const TimeSpan left = rest ? rest->LoopRest() : TimeSpan();
    return ui::SpellDuration(left < TimeSpan::FromMinutes(1) ? left : TimeSpan::FromMinutes(std::ceil(left.TotalMinutes())));
}
static void Light(const Ref<Gauge>& lamp, float strength) { lamp->Rect().SetOpacity(strength); }

void DecryptionPanel::Show(DecryptionStatus status, const std::string& decryptMessageKey, float rotateValue)
{
    _status = status;
    labelStatus->Say(StatusKey(status), SpellRest());
    rotateStick->Show(rotateValue, status == DecryptionStatus::Decrypt);
    scale->SetFill(1 - rotateValue);
    battery->Show();
    _timeTween.Stop();
    _showed = true;
    _timeTween = Every(0.5f, this, &DecryptionPanel::ShowTime).SetUnscaled();
    ShowTime();

    _messageText = ui::Localization::Get(decryptMessageKey + ".description");
    labelSource->SetText(ui::Localization::Get(decryptMessageKey + ".name"));
    labelMessage->SetText(_messageText);
    if (status == DecryptionStatus::Decrypt)
        StartDecode(rotateValue);
    const bool hasMessage = status == DecryptionStatus::Decrypt || status == DecryptionStatus::Post;
    transformMessage->SetActive(hasMessage);
    transformPlaceholder->SetActive(!hasMessage);
    btnOverlay->SetActive(status == DecryptionStatus::Post);
    StopTweens(imageLight->Rect());
    Light(imageLight, status == DecryptionStatus::Post ? 1 : 0);
}
void DecryptionPanel::Hide()
{
    battery->Hide();
    rotateStick->Hide();
    _timeTween.Stop();
}
void DecryptionPanel::Subscribe(Handler<float> onDecode, Handler<> onOverlayClick)
{
    _onDecode = onDecode;
    _onOverlayClick = onOverlayClick;
    rotateStick->Subscribe({this, &DecryptionPanel::OnRotate}, {this, &DecryptionPanel::OnPress}, {this, &DecryptionPanel::Explain});
    scale->Subscribe({this, &DecryptionPanel::OnScale}, {this, &DecryptionPanel::OnPress});
    btnOverlay->Subscribe({this, &DecryptionPanel::OnOverlay});
}
void DecryptionPanel::UnsubscribeAll()
{
    _onDecode = {};
    rotateStick->Unsubscribe();
    scale->Subscribe({}, {});
    btnOverlay->UnsubscribeAll();
}
void DecryptionPanel::ShowTime()
{
    constexpr const char* blank = "<color=#00000001>:</color>";  // as wide as the colon, so that nothing moves
    _showed = !_showed;
    const DateTime now = DeviceTime().ToLocal();
    const std::string time = Format("{0:d2}{1}{2:d2}", now.Hour(), _showed ? ":" : blank, now.Minute());
    labelTimeMessage->SetText(time);
    labelTimePlaceholder->SetText(time);
    if (_status == DecryptionStatus::None)
        labelStatus->Say(StatusKey(_status), SpellRest());
}

// ---------------------------------------------------------------- turning the knob

void DecryptionPanel::StartDecode(float start)
{
    _currentPosition = _startPosition = comparedAt = start;
    isFainter = false;
    do
        _targetPosition = SharedRandom().Value();
    while (std::abs(_targetPosition - start) <= _deadZone);
    OnRotate(start);
}
void DecryptionPanel::OnRotate(float value)
{
    _currentPosition = value;
    const float noise = Noise(), clarity = noise < 0 ? 1 : 1 - std::min(noise, 1.f);
    labelMessage->SetText(Marked(Scrambled(_messageText, noise), _messageText));
    scale->SetFill(1 - value);                                   // it grows to the left, as a knob that turns to the left
    signal->SetFill(clarity);
    Animate(imageLight->Rect(), &Rect::SetOpacity, imageLight->Rect().Opacity(), std::min(clarity, 0.75f), 0.01f);
    core::SrvLogger::SetSoundParameter("Radio_Knob", clarity);
    SayWhetherItGetsClearer();
}
static const char* HintKey(bool isFainter) { return isFainter ? "window.radio.status.fainter" : "window.radio.status.unclear"; }
void DecryptionPanel::SayWhetherItGetsClearer()
{
    constexpr float Little = 0.01f;
    if (std::abs(_currentPosition - comparedAt) < Little)
        return;
    isFainter = Distance(_currentPosition) > Distance(std::exchange(comparedAt, _currentPosition));
    labelStatus->Say(HintKey(isFainter));
}
void DecryptionPanel::OnScale(float share)
{
    if (_status != DecryptionStatus::Decrypt)
        return;
    rotateStick->Show(1 - share, true);
    OnRotate(1 - share);
}
void DecryptionPanel::Explain()
{
    const bool isOver = _status == DecryptionStatus::Post && interaction::RadioInteractionModelElement::IsRadioActive(false);
    ui::NotificationHelper::PushInfoUI(StatusKey(isOver ? DecryptionStatus::None : _status), SpellRest());
}
// Whoever can read all of it has heard it.
void DecryptionPanel::OnPress(bool isPressed)
{
    if (isPressed && _status != DecryptionStatus::Decrypt)
        return Explain();
    const bool isClear = Distance(_currentPosition) <= _pointZone || labelMessage->Text() == _messageText;
    if (_status != DecryptionStatus::Decrypt)
        return;
    if (isPressed || !isClear)
        labelStatus->Say(isPressed ? StatusKey(_status) : HintKey(isFainter));
    else
        _onDecode(_currentPosition);
}
void DecryptionPanel::OnOverlay()
{
    btnOverlay->SetActive(false);
    transformPlaceholder->SetActive(true);
    transformMessage->SetActive(false);
    _onOverlayClick();
}

}
