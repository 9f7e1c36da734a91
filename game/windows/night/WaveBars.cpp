/*
 * Shows waves as a row of bars that are hidden, blinking or fully visible, and a difficulty as a
 * row of coloured images. The progress bar owns the count and the wave number, and passes a state
 * to each bar, which runs its own animation. The count has to be set before a wave is marked,
 * because the bars are created there.
 */
#include "game/windows/night/WaveBars.h"

namespace windows {

COMPONENT(WaveBar)
COMPONENT(WaveProgressBar, _barsParent, _barPrefab)
COMPONENT(DifficultyBar, _emptySprite, _filledSprite, _emptySpriteColor, _filledSpriteColor, _lastSproteColor, _difficulty)

// ---------------------------------------------------------------- WaveBar

static constexpr float BlinkTime = 0.75f;

void WaveBar::SetState(WaveBarState value)
{
    // Setting the same state again changes nothing, so a running blink isn't restarted.
    if (std::exchange(_state, value) == value)
        return;
    _blinkSequance.Stop();
    if (value == WaveBarState::Current)
    {
        _blinkSequance = Animate(this, &WaveBar::Show, 0, 1, BlinkTime);
        // The fade in ends at 1, which is where Blink starts.
        _blinkSequance.Then(this, &WaveBar::Blink);
    }
    else
        Show(value == WaveBarState::Complete ? 1 : 0);
}
void WaveBar::Blink() { _blinkSequance = Animate(this, &WaveBar::Show, 1, 0, BlinkTime).SetRepeats(-1, true); }

// ---------------------------------------------------------------- WaveProgressBar

WaveBar& WaveProgressBar::Bar(int index) const { return *Part<WaveBar>(*_barsParent->Children()[size_t(index)]); }

void WaveProgressBar::SetBarsCount(int value)
{
    if (std::exchange(_barsCount, value) == value)
        return;
    // Bars are only added. After a change from 5 to 3, the last two stay as inactive children and
    // are used again later.
    while (int(_barsParent->Children().size()) < value)
        Copy(_barPrefab, _barsParent.Get());
    for (int i = 0; i < int(_barsParent->Children().size()); i++)
    {
        if (i < value)
            Bar(i).SetState(WaveBarState::Waiting);
        Bar(i).Object().SetActive(i < value);
    }
}
void WaveProgressBar::SetWaveNumber(int value)
{
    if (std::exchange(_waveNumber, value) != value)
        SetCurrentWave(value);
}
void WaveProgressBar::SetCurrentWave(int number)
{
    // Wave 3 completes the bar at index 1 and starts the one at index 2. Wave 1 has no bar before
    // it.
    if (number > 1)
        Bar(number - 2).SetState(WaveBarState::Complete);
    Bar(number - 1).SetState(WaveBarState::Current);
}
void WaveProgressBar::SetCompleteAll()
{
    for (int i = 0; i < _barsCount; i++)
        if (Bar(i).Object().ActiveSelf())
            Bar(i).SetState(WaveBarState::Complete);
}

// ---------------------------------------------------------------- DifficultyBar

void DifficultyBar::SetDifficulty(int value)
{
    _difficulty = value;
    UpdateBar();
}
void DifficultyBar::UpdateBar()
{
    int last = int(Object().Children().size()) - 1;
    // With five images, difficulty 2 fills indexes 0 to 2. The last image gets its own colour only
    // from difficulty 4.
    for (int i = 0; i <= last; i++)
        if (Image* image = Part<Image>(*Object().Children()[size_t(i)]))
            image->SetColor(i > _difficulty ? _emptySpriteColor : i == last ? _lastSproteColor : _filledSpriteColor);
}

}
