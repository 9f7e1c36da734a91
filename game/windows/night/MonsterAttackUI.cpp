/*
 * Turns the events of a night's fight into messages and panel movements. While the object is
 * active it listens to the lift's health, and each change updates the bar and, if it is a loss,
 * raises the warning. ShowStart runs the timed introduction; after it the wave calls announce each
 * wave and set its mark. HideAll ends the listening, the introduction and the panels together.
 */
#include "game/windows/night/MonsterAttackUI.h"
#include "game/core/CurrentGame.h"
#include "game/home/BunkerManager.h"
#include "game/home/NightStageManager.h"
#include "game/run/GameEngine.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationManager.h"

namespace windows {

using core::Game;
using ui::NotificationHelper;

COMPONENT(MonsterAttackUI, panelWaveProgress, panelBunkerAttack, panelNightComplete, messages)

static player::HealthAttributive& BunkerHealth() { return The<run::GameEngine>().BunkerManager()->HealthAttribute(); }

void MonsterAttackUI::Started()
{
    // Registers before it switches itself off, so that the stage has a reference with which to
    // activate it.
    if (Ref<home::NightStageManager> stage = Game().GetStage<home::NightStageManager>())
        stage->SelfRegisterMonsterAttackUI(this);
    Object().SetActive(false);
}
void MonsterAttackUI::Enabled()
{
    BunkerHealth().OnValueChangedEvent.Add(this, &MonsterAttackUI::OnBunkerHealth);
    if (Ref<ui::NotificationManager> notifications = ui::NotificationManager::Instance(); notifications && notifications->_queueUI)
        notifications->_queueUI->rectOverride = messages;
}
void MonsterAttackUI::Disabled()
{
    // When the application quits, the game engine that owns the health may already be gone.
    if (!core::CurrentGame::IsApplicationQuitting())
        BunkerHealth().OnValueChangedEvent.Remove(this, &MonsterAttackUI::OnBunkerHealth);
}

void MonsterAttackUI::ShowStart(Handler<> onComplete)
{
    // The message comes after 1 second, the panel and `onComplete` after 6. Stopping the sequence
    // before that means that `onComplete` isn't called.
    intro = Sequence();
    intro.Wait(1).Call({this, [] { NotificationHelper::PushSpecialUI("notify.ui.night.start"); }})
        .Wait(5).Call({this, &MonsterAttackUI::ShowProgress}).Call(onComplete);
}
void MonsterAttackUI::ShowProgress()
{
    panelWaveProgress->Show();
    // The event reports only changes, so the panel needs the current values once at the start.
    panelWaveProgress->SetBunkerHeals(BunkerHealth().CurrentValue(), BunkerHealth().NormalizedValue());
}
void MonsterAttackUI::OnWaveStart(int waveIndex, int waveCount)
{
    NotificationHelper::PushSpecialUI("notify.ui.night.start_wave", waveIndex + 1);
    panelWaveProgress->SetWave(waveIndex, waveCount);
}
void MonsterAttackUI::OnWaveCleared(int waveIndex)
{
    NotificationHelper::PushSpecialUI("notify.ui.night.end_wave", waveIndex + 1);
    panelBunkerAttack->Calm();
}
void MonsterAttackUI::ShowDefenceComplete()
{
    NotificationHelper::PushSpecialUI("notify.ui.night.finish");
    panelWaveProgress->Hide();
    panelBunkerAttack->Calm();
}
// Also ignores all further changes of the lift's health.
void MonsterAttackUI::HideAll()
{
    // Only Enabled adds the handler again, so the object has to be activated anew before the next
    // fight.
    BunkerHealth().OnValueChangedEvent.Remove(this, &MonsterAttackUI::OnBunkerHealth);
    intro.Stop();
    panelWaveProgress->Hide();
    panelBunkerAttack->Calm();
    panelNightComplete->Hide();
}

void MonsterAttackUI::OnDamage(int delta, float)
{
    // Healing gives a positive change and raises no warning. A fall from 80 to 65 arrives here as
    // -15.
    if (delta < 0)
        panelBunkerAttack->ShowDamage();
}
void MonsterAttackUI::OnBunkerHealth(int previous, int current, int, float normalized)
{
    panelWaveProgress->SetBunkerHeals(current, normalized);
    OnDamage(current - previous, normalized);
}

}
