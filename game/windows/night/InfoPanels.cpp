/*
 * Moves and fills the panels of a night's fight. One share from 0 to 1 drives both the slide and
 * the fade of a panel, and Show, Hide and Release all go through it. The wave panel builds its
 * marks when they are first needed and keeps them until Release. The attack panel shows itself at
 * a hit and hides when its timer ends or Calm is called.
 */
#include "game/windows/night/InfoPanels.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"

namespace windows {

COMPONENT(BaseInfoPanel, rectBase, groupBase)
COMPONENT(WaveMark, groupDone)
COMPONENT(WaveProgressPanel, sliderBunkerHeals, sliderWaveProgress, labelBunkerHeals, labelWaveCount, stagesBase, stagePrefab, stagePrefabLast)
COMPONENT(BunkerAttackPanel, labelAttacked, showInterval)
COMPONENT(NightCompletePanel)

// ---------------------------------------------------------------- BaseInfoPanel

void BaseInfoPanel::SetShown(float share)
{
    shown = share;
    // At share 0 the panel is shifted left by its full width, at 1 it is in place. With a width of
    // 300, a share of 0.25 gives -225.
    rectBase->SetShift({(share - 1) * rectBase->Box().width, 0});
    groupBase->SetOpacity(share);
}
static constexpr float SlideTime = 0.5f;
Tween BaseInfoPanel::Show() { return seq = Animate(this, &BaseInfoPanel::SetShown, 0, 1, SlideTime).SetEase(Ease::Out); }
Tween BaseInfoPanel::Hide() { return seq = Animate(this, &BaseInfoPanel::SetShown, shown, 0, SlideTime).SetEase(Ease::Out); }
void BaseInfoPanel::Release()
{
    // A slide that is still running would move the panel again after it has been hidden.
    seq.Stop();
    SetShown(0);
}

// ---------------------------------------------------------------- WaveProgressPanel

void WaveProgressPanel::SetBunkerHeals(int heals, float normalized)
{
    sliderBunkerHeals->SetFill(normalized);
    sliderBunkerHeals->SetColor(core::Game().Presets().ColorPresets->HealthGradient().At(normalized));
    labelBunkerHeals->SetText(ToText(heals));
}
void WaveProgressPanel::SetWave(int waveIndex, int waveCount)
{
    labelWaveCount->SetText(Format("{0}/{1}", waveIndex + 1, waveCount));
    // The marks are built once and reused by the following waves. `waveIndex` must be below
    // `waveCount`, as it picks the mark to blink.
    if (int(_stages.size()) < waveCount)
    {
        DestroyStages();
        for (int i = 0; i < waveCount; i++)
        {
            // Of three waves, the first two get the common mark and the third the last one.
            Ref<WaveMark> mark = Copy(i == waveCount - 1 ? stagePrefabLast : stagePrefab, stagesBase.Get());
            mark->groupDone->SetOpacity(0);
            _stages.push_back(mark);
        }
    }
    Animate(_stages[size_t(waveIndex)]->groupDone, &Rect::SetOpacity, 0, 1, 1).SetRepeats(4, true);
}
void WaveProgressPanel::DestroyStages()
{
    for (const Ref<WaveMark>& mark : _stages)
        Destroy(mark.Object());
    _stages.clear();
}
void WaveProgressPanel::Release()
{
    BaseInfoPanel::Release();
    for (const Ref<Bar>& bar : {sliderBunkerHeals, sliderWaveProgress})
        bar->SetFill(0);
    for (const Ref<Label>& label : {labelBunkerHeals, labelWaveCount})
        label->SetText("");
    DestroyStages();
}

// ---------------------------------------------------------------- BunkerAttackPanel

void BunkerAttackPanel::ShowDamage()
{
    // Each hit starts the wait anew: after hits at 0 and 2 seconds, an interval of 3 ends at
    // second 5.
    _last.Stop();
    _last = After(showInterval, this, &BunkerAttackPanel::Calm);
    Animate(this, &BunkerAttackPanel::Shake, 0, 1, 0.2f);
    // Slides in only at the first hit of a series; later ones just shake the label.
    if (!std::exchange(showed, true))
        Show();
}
void BunkerAttackPanel::Calm()
{
    // Calm may also be called early, and then the timer must not fire later.
    _last.Stop();
    if (std::exchange(showed, false))
        Hide();
}
void BunkerAttackPanel::Shake(float share)
{
    constexpr float strength = 0.1f, times = 10;
    // Five full swings that die away: at share 0.05 the scale is 1.095, and at 1 it is exactly 1
    // again.
    labelAttacked->SetScale(1 + strength * (1 - share) * std::sin(share * times * Pi));
}

}
