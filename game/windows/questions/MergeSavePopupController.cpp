/*
 * Puts two saves next to each other and passes on which one the player picks. Show fills the
 * labels from the settings given to Open, the toggles set localSelected, and the select button
 * closes the popup and hands the choice to OnSelect. Showing and selecting each send an event with
 * a summary of both saves.
 */
#include "game/windows/questions/MergeSavePopupController.h"
#include "game/core/Dependency.h"
#include "game/core/IAnalyticsProvider.h"
#include "game/run/GameSaveInfo.h"

namespace windows {

using run::GameSaveInfo;

COMPONENT(MergeSavePopupView, screenId, btnSelect, toggleLocal, toggleCloud, labelPlayerNameCloud, labelPlayerLevelCloud, labelPlayerCurrencyCloud, labelPlayerTimeCloud,
          labelPlayerNameLocal, labelPlayerLevelLocal, labelPlayerCurrencyLocal, labelPlayerTimeLocal)
WINDOW(MergeSavePopupController)

static void Fill(const GameSaveInfo& info, Label& name, Label& level, Label& coins, Label& time)
{
    name.SetText(info.Name);
    level.SetText(ToText(info.Level));
    coins.SetText(ToText(info.Money));
    // The save keeps its time as a DateTime in binary form; it is turned into local time for
    // display.
    time.SetText(DateTime::FromBinary(info.Time).ToLocal().ToText("dd.MM.yyyy HH:mm"));
}
void MergeSavePopupView::Show(const run::MergeSaveSettings& settings)
{
    // Original fills the local labels and Unmerged the cloud ones. Both must be set, as they are
    // dereferenced here and again in Tell.
    Fill(*settings.Original, *labelPlayerNameLocal, *labelPlayerLevelLocal, *labelPlayerCurrencyLocal, *labelPlayerTimeLocal);
    Fill(*settings.Unmerged, *labelPlayerNameCloud, *labelPlayerLevelCloud, *labelPlayerCurrencyCloud, *labelPlayerTimeCloud);
    toggleLocal->GetToggle().SetOnQuietly(false);
    toggleCloud->GetToggle().SetOnQuietly(false);
}

void MergeSavePopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Show(_config);
    AbstractWindowController::Show(playAnimation, onComplete);
    Tell("merge_save_open", {});
}
void MergeSavePopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->toggleLocal->Subscribe({this, &MergeSavePopupController::OnLocal});
    view->toggleCloud->Subscribe({this, &MergeSavePopupController::OnCloud});
    view->btnSelect->Subscribe({this, &MergeSavePopupController::OnSelectClick});
    view->btnSelect->SetInteractable(false);                     // nothing is chosen yet
}
void MergeSavePopupController::OnToggle(bool isOn, bool local)
{
    // Only a toggle going on sets the choice. When the player moves from local to cloud,
    // OnCloud(true) stores false, and an OnLocal(false) before or after it changes nothing.
    if (isOn)
        localSelected = local;
    view->btnSelect->SetInteractable(true);
}
void MergeSavePopupController::OnSelectClick()
{
    // A copy, so that the handler carries the choice made at this click.
    bool local = localSelected;
    CloseFor({this, [this, local] { _config.OnSelect(local); }});
    Tell("merge_save_select", {{"selected", local ? "local" : "remote"}});
}

static core::ParameterMap Summary(const GameSaveInfo& save)
{
    return {{"level", save.Level}, {"level_exp", save.LevelExp}, {"total_exp", save.TotalExp}, {"location", save.Location}};
}
void MergeSavePopupController::Tell(const char* event, core::ParameterMap parameters) const
{
    parameters.Set({"local", Summary(*_config.Original)});
    parameters.Set({"remote", Summary(*_config.Unmerged)});
    if (Ref<core::IAnalyticsProvider> analytics = core::Dependency::Get<core::IAnalyticsProvider>())
        analytics->SendEvent(event, parameters);
}

}
