#pragma once
#include "game/windows/night/InfoPanels.h"

namespace windows {

// What a night says on the screen: that they come, which wave it is, how whole the lift is, and that it is being hit.
// It stands in the place of the night, tells the stage of itself when that starts, and stays switched off until the stage needs it.
class MonsterAttackUI : public View
{
public:
    // Announces the night. After some seconds the panel comes, and `onComplete` is called: the fight begins.
    void ShowStart(Handler<> onComplete);
    // Waves count from 0.
    void OnWaveStart(int waveIndex, int waveCount);
    // Not for the last one.
    void OnWaveCleared(int waveIndex);
    void ShowDefenceComplete();
    void HideAll();
    // How much health the lift has got, or lost.
    void OnDamage(int delta, float normalize);

    Ref<WaveProgressPanel> panelWaveProgress;
    Ref<BunkerAttackPanel> panelBunkerAttack;
    Ref<NightCompletePanel> panelNightComplete;
    Ref<Rect> messages;                                          // where short messages stand meanwhile

private:
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void ShowProgress();
    void OnBunkerHealth(int previous, int current, int max, float normalized);

    Sequence intro;
};

}
