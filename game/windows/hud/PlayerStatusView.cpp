/*
 * Writes given values into labels and bars, for the player or his target, and for the player's
 * level. The values come from the caller, except for the energy text and whether the highest level
 * is reached, which are looked up here.
 */
#include "game/windows/hud/PlayerStatusView.h"
#include "engine/base/ColorNames.h"
#include "engine/canvas/letters/Texts.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/PlayerManager.h"
#include "game/ui/languages/Localization.h"
#include "game/windows/panels/EnergyPanelController.h"

namespace windows {

COMPONENT(PlayerStatusView, labelPlayerName, labelPlayerHealsCount, sliderPlayerHeals, labelEatCount, labelWaterCount, labelEnergyCount, btnPlayerName, imageConnectionStatus)
COMPONENT(PlayerLevelView, labelCurrentLevel, labelExpTargetCount, sliderCurrentExpProgress)

void PlayerStatusView::SetCurrentHeals(float currentHeals, Color fillColor)
{
    sliderPlayerHeals->SetColor(fillColor);
    sliderPlayerHeals->SetFill(currentHeals);
}
// Colours the number when the player will soon have to eat or drink.
static void Warn(Label& count, int hundredths)
{
    constexpr int soon = 30;
    // At 30 or less the number takes the colour of the health gradient at that share, so 30 gives
    // the colour at 0.3; 31 has the normal text colour.
    count.SetColor(hundredths > soon ? ColorOf("text") : core::Game().Presets().ColorPresets->HealthGradient().At(float(hundredths) / 100));
}
void PlayerStatusView::SetStatus(int eat, int water, int)
{
    Warn(*labelEatCount, eat);
    Warn(*labelWaterCount, water);
    labelEatCount->SetText(ToText(eat));
    labelWaterCount->SetText(ToText(water));
    labelEnergyCount->SetText(UIOutputValues::GetEnergy());
}
void PlayerStatusView::SetConnectionStatus(core::ConnectionStatus status)
{
    imageConnectionStatus->SetColor(core::Game().Presets().ColorPresets->GetConnectionColor(status));
}
void PlayerStatusView::UnsubscribeAll()
{
    // The button exists only in the player's view, so the enemy's has nothing to unsubscribe.
    if (btnPlayerName)
        btnPlayerName->UnsubscribeAll();
}

// At the highest level there is no progress to show.
void PlayerLevelView::ShowBar()
{
    // Both setters call this, so the bar disappears whichever of level and experience is updated
    // first when the highest level is reached.
    const bool fills = !The<player::PlayerManager>().IsLevelCapReached();
    sliderCurrentExpProgress.Object().SetActive(fills);
    labelExpTargetCount.Object().SetActive(fills);
}
void PlayerLevelView::SetCurrentLevel(const std::string& text)
{
    // The first text goes into an empty label and isn't a new level. The same text again, which
    // comes with every status update, doesn't count either; only a real change makes the label
    // shrink back from 1.3 times its size.
    const bool isNew = !labelCurrentLevel->Text().empty() && labelCurrentLevel->Text() != text;
    labelCurrentLevel->SetText(text);
    if (isNew)
        Animate(Part<Rect>(labelCurrentLevel.Object()), &Rect::SetScale, 1.3f, 1, 1.2f).SetEase(Ease::In);
    ShowBar();
}
void PlayerLevelView::SetTargetLevelExpText(float ratio)
{
    // Formatted in two steps: 0.4567 becomes 45.67, which then goes into the percent pattern of
    // the chosen language. The bar takes the share itself.
    labelExpTargetCount->SetText(Format(ui::Localization::Get("number.percent"), FormatShown("{0:f2}", ratio * 100)));
    sliderCurrentExpProgress->SetFill(ratio);
    ShowBar();
}

}
