/*
 * Runs the search for a radio message and the displays around it. Show sets everything up for a
 * status, and for Decrypt it lets StartDecode draw a hidden target. Each turn of the knob reaches
 * OnRotate, where the distance to the target becomes scrambled letters, signal, light and sound.
 * Letting go reaches OnPress, which reports a hit through _onDecode. The status changes only in
 * Show, so the owner has to call it again to move on.
 */
#include "game/windows/radio/DecryptionPanel.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/input/Device.h"
#include "game/core/tools/SrvLogger.h"
#include "game/ui/languages/Localization.h"

namespace windows {

COMPONENT(BatteryComponent, imageCharging, imagesLevel)
COMPONENT(DecryptionPanel, labelStatus, btnOverlay, transformMessage, labelSource, labelMessage, labelTimeMessage, imageLight, transformPlaceholder, battery,
          labelTimePlaceholder, rotateStick, scale, signal)

// ---------------------------------------------------------------- the battery

void BatteryComponent::Show()
{
    // With four pictures and a charge of 0.5 the limits are 0, 0.25, 0.5 and 0.75. The comparison
    // is strict, so the first two light up, and a charge of 0 lights none.
    for (size_t i = 0; i < imagesLevel.size(); i++)
        imagesLevel[i]->SetActive(ThisDevice().battery > float(i) / float(imagesLevel.size()));
    imageCharging->SetActive(ThisDevice().charging);
}
void BatteryComponent::Hide()
{
    for (const Ref<SceneObject>& level : imagesLevel)
        level->SetActive(true);
}

// ---------------------------------------------------------------- scrambled letters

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
    // Shuffles the positions by swapping each with one from itself onwards, so the first
    // `replaced` of them are a random choice without repeats. "AB CD" has the positions 0, 1, 3
    // and 4, and with noise 0.5 two of them get a sign.
    for (int i = 1; i < count; i++)
        std::swap(_replacedIndexes[size_t(i - 1)], _replacedIndexes[size_t(random.Range(i - 1, count))]);
    for (int i = 0; i < replaced; i++)
        letters[size_t(_replacedIndexes[size_t(i)])] = char32_t(_symbols[size_t(random.Range(0, int(_symbols.size())))]);

    std::string scrambled;
    for (char32_t letter : letters)
        AppendLetter(scrambled, letter);
    return scrambled;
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
static void Light(const Ref<Gauge>& lamp, float strength) { lamp->Rect().SetOpacity(strength); }

void DecryptionPanel::Show(DecryptionStatus status, const std::string& decryptMessageKey, float rotateValue)
{
    _status = status;
    labelStatus->Say(StatusKey(status));
    rotateStick->Show(rotateValue, status == DecryptionStatus::Decrypt);
    scale->SetFill(1 - rotateValue);
    battery->Show();
    // Show also runs while the panel is open. Without this stop a second tween would flip the
    // colon as well.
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
    // For Decrypt, StartDecode has just begun to fade the light through OnRotate. Stopping that
    // keeps the lamp dark until the knob is turned.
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
    rotateStick->Subscribe({this, &DecryptionPanel::OnRotate}, {this, &DecryptionPanel::OnPress});
    btnOverlay->Subscribe({this, &DecryptionPanel::OnOverlay});
}
void DecryptionPanel::UnsubscribeAll()
{
    _onDecode = {};
    rotateStick->Unsubscribe();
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
}

// ---------------------------------------------------------------- turning the knob

void DecryptionPanel::StartDecode(float start)
{
    _currentPosition = _startPosition = start;
    // From a start of 0.5 only targets below 0.15 or above 0.85 pass. A start between 0 and 1
    // leaves room on at least one side, so the loop ends. The gap also keeps the divisor in Noise
    // above zero.
    do
        _targetPosition = SharedRandom().Value();
    while (std::abs(_targetPosition - start) <= _deadZone);
    OnRotate(start);
}
void DecryptionPanel::OnRotate(float value)
{
    _currentPosition = value;
    // At the start noise is 0.75 and clarity 0.25. Farther away noise can exceed 1, which gives
    // clarity 0, and close to the target it is negative, which counts as fully clear.
    const float noise = Noise(), clarity = noise < 0 ? 1 : 1 - std::min(noise, 1.f);
    labelMessage->SetText(Scrambled(_messageText, noise));
    scale->SetFill(1 - value);                                   // the value grows to the left
    signal->SetFill(clarity);
    // The light stays at 0.75 or less during the search. Show gives it full strength once the
    // message is found.
    Animate(imageLight->Rect(), &Rect::SetOpacity, imageLight->Rect().Opacity(), std::min(clarity, 0.75f), 0.01f);
    core::SrvLogger::SetSoundParameter("Radio_Knob", clarity);
}
void DecryptionPanel::OnPress(bool isPressed)
{
    // Distance has already taken off one _pointZone, so a release up to 0.01 from the target
    // counts: for a target of 0.9, from 0.89 to 0.91. Turning past it without letting go doesn't.
    if (!isPressed && _status == DecryptionStatus::Decrypt && Distance(_currentPosition) <= _pointZone)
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
