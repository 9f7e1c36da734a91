/*
 * Builds the rows for game-wide switches and runs a free camera in place of the settings window.
 * Open hands the view's handlers to the configurator, whose buttons start the free camera or a
 * fetch by the remote manager. OpenFreeCamera puts the rows away, stops the follow controller and
 * saves the focus; drags then move aim, and the camera keeps its offset eye from it.
 * LeaveFreeCamera undoes this, whether the close button or Release leads to it.
 */
#include "game/debug/panels/CommonPanel.h"
#include "engine/outside/Outside.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/debug/FpsCounter.h"
#include "game/world/land/EnviropmentManager.h"

namespace debug {

using core::DebugSettings;

COMPONENT(FreeCamera, cameraSpeed)
COMPONENT(CommonPanelView, settingsWindow, freeCameraWindow, freeCamera, btnCloseFreeCamera)

using actors::CameraFollowController;
using core::Game;

// ---------------------------------------------------------------- rows

static void SwitchFps(bool value)
{
    DebugSettings::Current().IsFpsCounterEnabled = value;
    FpsCounter::Switch(value);
}
static void ShowAdsDebugger() { Outside().advertising->ShowDebugger(); }

BasePanelConfigurator::Configs CommonPanelConfigurator::GenerateConfig()
{
    // OpenFreeCamera is passed on as it is at this moment, so the view must set it before the base
    // Open asks for the rows. OnLoad is looked up through `this` only when its button is pressed.
    return Rows(CheckboxDebugConfig("Счётчик FPS", DebugSettings::Current().IsFpsCounterEnabled, SwitchFps),
                Switch("Включить логи", &DebugSettings::LogsEnabled),
                Switch("Режим бога", &DebugSettings::IsGodModeEnabled),
                Switch("Выдавать патроны", &DebugSettings::IsGetAmmoByClickEnabled),
                Switch("Не тратить ресурсы на крафт", &DebugSettings::IsCraftingNotSpendsResources),
                Switch("Использовать локальное время", &DebugSettings::IsLocalTimeEnabled),
                ButtonDebugConfig("Свободная камера", OpenFreeCamera),
                Switch("Выгружать Remote Config", &DebugSettings::IsRemoteEnabled),
                ButtonDebugConfig("Выгрузить Remote Config", {this, [this] { OnLoad(); }}),
                ButtonDebugConfig("Отладка рекламы", ShowAdsDebugger));
}

void CommonPanelView::Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates)
{
    if (auto* common = dynamic_cast<CommonPanelConfigurator*>(configurator.Get()))
    {
        common->OpenFreeCamera = {this, &CommonPanelView::OpenFreeCamera};
        common->OnLoad = {this, &CommonPanelView::OnLoad};
    }
    BaseDebugPanel::Open(configurator, cellTemplates);
}
void CommonPanelView::OnLoad() { The<config::IRemoteManager>().Fetch(); }
// While the camera is free there are no rows. This is also called when a popup over the window has closed.
void CommonPanelView::Subscribe()
{
    if (!isFree)
        BaseDebugPanel::Subscribe();
}
void CommonPanelView::Release()
{
    // Closing the panel while the camera is free must give back the window and the follow
    // controller. When Refresh gets here after CloseFreeCamera, the call does nothing.
    LeaveFreeCamera();
    BaseDebugPanel::Release();
}

// ---------------------------------------------------------------- the free camera

void CommonPanelView::OpenFreeCamera()
{
    Ref<CameraFollowController> camera = Game().CameraController;
    // Without a camera or a place the rows stay as they are, since nothing has been changed yet.
    if (!camera || !Game().Enviropment)
        return;
    Unsubscribe();
    Hide();
    settingsWindow->SetActive(false);
    freeCameraWindow->SetActive(true);
    isFree = true;
    camera->SetEnabled(false);
    camera->Camera()->SetEnabled(true);                          // the window has hidden the world
    if (Ref<Surroundings> air = Surroundings::Main())
        focus = air->Focus(), air->SetFocus(nullptr);
    aim = CameraFollowController::WorldPosition;
    // With aim (10, 0, 5) and the camera at (10, 12, -3), eye is (0, 12, -8). Moving aim to (6, 0,
    // 5) then puts the camera at (6, 12, -3), so its height and distance stay the same.
    eye = camera.Object().Position() - aim;
    btnCloseFreeCamera->Subscribe({this, &CommonPanelView::CloseFreeCamera});
    freeCamera->Subscribe({this, &CommonPanelView::OnCameraDrag});
}
void CommonPanelView::OnCameraDrag(Vector3 drag)
{
    constexpr float quadsFromBorder = 4, slowness = 50;
    Ref<world::EnviropmentManager> place = Game().Enviropment;
    const float margin = -quadsFromBorder * place->LocationSettings()->QuadSize();
    // Aim moves against the finger, as if the ground were pulled along. At the default cameraSpeed
    // of 2, a delta.x of 100 arrives as 200 and moves aim by -4 in x before the clamp.
    aim = place->ClampPoint(aim - drag / slowness, {margin, margin});
    Game().CameraController.Object().SetPosition(aim + eye);
}
void CommonPanelView::CloseFreeCamera()
{
    LeaveFreeCamera();
    Refresh();
}
void CommonPanelView::LeaveFreeCamera()
{
    // Clears the flag while testing it, so the saved focus is put back once for each opening.
    if (!std::exchange(isFree, false))
        return;
    btnCloseFreeCamera->UnsubscribeAll();
    freeCamera->Unsubscribe();
    settingsWindow->SetActive(true);
    freeCameraWindow->SetActive(false);
    if (Ref<Surroundings> air = Surroundings::Main())
        air->SetFocus(focus);
    if (Ref<CameraFollowController> camera = Game().CameraController)
    {
        camera->SetEnabled(true);
        camera->Camera()->SetEnabled(false);
    }
}

}
