/*
 * Shows the warning, keeps its toggle in step with the setting, and on either button closes the
 * popup and calls the handler given to Open. That handler carries on what the popup interrupted.
 */
#include "game/windows/start/LowDevicePopupController.h"
#include "game/core/Dependency.h"
#include "game/core/IAnalyticsProvider.h"
#include "game/core/data/PrefsDataService.h"
#include "game/services/SettingsManager.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows {

using services::SettingsManager;

COMPONENT(LowDevicePopupView, screenId, btnOk, btnClose, toggleShow)
WINDOW(LowDevicePopupController)

void LowDevicePopupController::Show(bool playAnimation, Handler<> onComplete)
{
    // The toggle means the opposite of the setting: it is on when the warning is not to be shown.
    view->toggleShow->SetOn(!SettingsManager::GetShowLowDevice());
    AbstractWindowController::Show(playAnimation, onComplete);
}
void LowDevicePopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnOk->Subscribe({this, &LowDevicePopupController::OnOkClick});
    view->btnClose->Subscribe({this, &LowDevicePopupController::OnCloseClick});
    view->toggleShow->OnChange.Add(this, &LowDevicePopupController::OnShowSwitch);
    if (Ref<core::IAnalyticsProvider> analytics = core::Dependency::Get<core::IAnalyticsProvider>())
        analytics->SendEvent("disclaimer_show");
    core::IDataService& device = The<core::PrefsDataService>();
    // The flag is kept on the device, so a later opening doesn't overwrite quality and frame rate
    // that the player has since chosen.
    if (device.GetInt("low_device_quality_changed") == 1)
        return;
    SettingsManager::SetFps(0);
    SettingsManager::SetQuality(0);
    device.SetInt("low_device_quality_changed", 1);
}
void LowDevicePopupController::OnOkClick()
{
    // Back comes before the handler, since the handler may open another window, which Back would
    // then close instead.
    ui::WindowsManager::Back();
    _onClose();
}
void LowDevicePopupController::OnCloseClick()
{
    // The close button drops a tick in the toggle, so the warning comes again. Only the OK button
    // keeps it.
    SettingsManager::SetShowLowDevice(true);
    OnOkClick();
}
void LowDevicePopupController::OnShowSwitch(bool value) { SettingsManager::SetShowLowDevice(!value); }

}
