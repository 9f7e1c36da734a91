#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

// Panels that slide in during a night's fight.
namespace windows {

// Slides in from the left edge of the screen, and back.
class BaseInfoPanel : public View
{
public:
    bool IsActive() const { return groupBase->Opacity() > 0.5f; }
    virtual Tween Show();
    // Starts from the current position.
    virtual Tween Hide();
    // Hides it without an animation.
    virtual void Release();

    Ref<Rect> rectBase, groupBase;                               // the part that slides; the part that fades

private:
    void SetShown(float share);

    float shown = 0;
    Tween seq;
};

// The mark of one wave.
class WaveMark : public View
{
public:
    Ref<Rect> groupDone;                                         // visible from the beginning of the wave
};

// The lift's health, and the number of the wave.
class WaveProgressPanel : public BaseInfoPanel
{
public:
    void SetBunkerHeals(int heals, float normalized);
    // `waveIndex` counts from 0. The wave's mark blinks for a while.
    void SetWave(int waveIndex, int waveCount);
    void Release() override;

    Ref<Bar> sliderBunkerHeals, sliderWaveProgress;
    Ref<Label> labelBunkerHeals, labelWaveCount;
    Ref<SceneObject> stagesBase;
    Ref<WaveMark> stagePrefab, stagePrefabLast;

private:
    void DestroyStages();
    std::vector<Ref<WaveMark>> _stages;
};

// A warning that is shown while the lift is attacked.
class BunkerAttackPanel : public BaseInfoPanel
{
public:
    void ShowDamage();
    // Hides the warning, for example when no enemy is left.
    void Calm();

    Ref<Rect> labelAttacked;
    float showInterval = 3;                                      // how many seconds it stays after the last hit

private:
    void Shake(float share);

    Tween _last;                                                 // calls Calm at its end
    bool showed = false;
};

class NightCompletePanel : public BaseInfoPanel {};

}
