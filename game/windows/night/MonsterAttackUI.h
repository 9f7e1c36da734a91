#pragma once
#include "game/windows/night/InfoPanels.h"

namespace windows {

// The interface of a night's fight: messages about the waves, the lift's health, and a warning when it is attacked.
// It is in the scene of the night, registers itself at the NightStageManager, and stays inactive until that needs it.
class MonsterAttackUI : public View
{
public:
    // Announces the night. Some seconds later it shows the panel and calls `onComplete`, and the fight begins.
    void ShowStart(Handler<> onComplete);
    // `waveIndex` counts from 0.
    void OnWaveStart(int waveIndex, int waveCount);
    // Not called for the last wave.
    void OnWaveCleared(int waveIndex);
    void ShowDefenceComplete();
    void HideAll();
    // `delta` is the change of the lift's health.
    void OnDamage(int delta, float normalize);

    Ref<WaveProgressPanel> panelWaveProgress;
    Ref<BunkerAttackPanel> panelBunkerAttack;
    Ref<NightCompletePanel> panelNightComplete;
    Ref<Rect> messages;                                          // where short messages are shown during the fight

private:
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void ShowProgress();
    void OnBunkerHealth(int previous, int current, int max, float normalized);

    Sequence intro;
};

}
