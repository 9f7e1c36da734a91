// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "game/Game.h"

// Rows of small pictures for the waves of a night and for a difficulty.
namespace windows {

enum class WaveBarState { Waiting, Current, Complete };

// One wave: hidden, blinking, or visible.
class WaveBar : public Component
{
public:
    WaveBarState State() const { return _state; }
    void SetState(WaveBarState value);

private:
    void Created() override { Show(0); }
    void Blink();
    void Show(float share) { Part<Rect>(Object())->SetOpacity(share); }

    Tween _blinkSequance;
    WaveBarState _state = WaveBarState::Waiting;
};

class WaveProgressBar : public Component
{
public:
    int BarsCount() const { return _barsCount; }
    void SetBarsCount(int value);
    // Counts from 1.
    int WaveNumber() const { return _waveNumber; }
    void SetWaveNumber(int value);
    void SetCurrentWave(int number);
    void SetCompleteAll();

private:
    WaveBar& Bar(int index) const;

    Ref<SceneObject> _barsParent;
    Ref<WaveBar> _barPrefab;
    int _barsCount = 0, _waveNumber = 0;
};

// Colours its pictures up to the difficulty, which counts from 0.
class DifficultyBar : public Component
{
public:
    int Difficulty() const { return _difficulty; }
    void SetDifficulty(int value);

private:
    void UpdateBar();

    Sprite _emptySprite, _filledSprite;
    Color _emptySpriteColor, _filledSpriteColor, _lastSproteColor;
    int _difficulty = 0;
};

}
