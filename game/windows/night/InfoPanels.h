#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

// The panels that slide in while a night is fought.
namespace windows {

// Comes in from the left edge of the screen, and goes back there.
class BaseInfoPanel : public View
{
public:
    bool IsActive() const { return groupBase->Opacity() > 0.5f; }
    virtual Tween Show();
    // From where it stands now.
    virtual Tween Hide();
    // At once out of sight.
    virtual void Release();

    Ref<Rect> rectBase, groupBase;                               // what slides; what fades

private:
    void SetShown(float share);

    float shown = 0;
    Tween seq;
};

// One wave in the row of them.
class WaveMark : public View
{
public:
    Ref<Rect> groupDone;                                         // seen from when it begins
};

// How whole the lift is, and which wave has come.
class WaveProgressPanel : public BaseInfoPanel
{
public:
    void SetBunkerHeals(int heals, float normalized);
    // Counts from 0. Its mark blinks for a while, and then stays.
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

// Warns while the lift is being hit.
class BunkerAttackPanel : public BaseInfoPanel
{
public:
    void ShowDamage();
    // Nobody is left who could strike it.
    void Calm();

    Ref<Rect> labelAttacked;
    float showInterval = 3;                                      // seconds after the last hit

private:
    void Shake(float share);

    Tween _last;                                                 // runs until it has been quiet for long enough
    bool showed = false;
};

class NightCompletePanel : public BaseInfoPanel {};

}
