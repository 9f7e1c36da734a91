#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// Switches for the whole game, and a free camera.
class CommonPanelConfigurator : public BasePanelConfigurator
{
public:
    using WindowOpener = Handler<>;

    debug::PanelTypes PanelType() const override { return PanelTypes::Common; }
    Configs GenerateConfig() override;

    WindowOpener OpenFreeCamera;
    Handler<> OnLoad;
};

// An area that turns the movement of a finger into a movement on the ground.
class FreeCamera : public Component, public IDrag
{
public:
    void Subscribe(Handler<Vector3> onDrag) { _onDrag = onDrag; }
    void Unsubscribe() { _onDrag = {}; }
    void OnDrag(Pointer& pointer) override { _onDrag(Vector3{pointer.delta.x, 0, -pointer.delta.y} * cameraSpeed); }

    float cameraSpeed = 2;

private:
    Handler<Vector3> _onDrag;
};

// While the camera is free, the panel shows the place instead of its rows, and a finger moves the view.
class CommonPanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Common; }
    void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates) override;
    void Subscribe() override;
    void Release() override;

    Ref<SceneObject> settingsWindow, freeCameraWindow;           // only one of them is active
    Ref<FreeCamera> freeCamera;
    Ref<ui::SimpleButton> btnCloseFreeCamera;

private:
    void OnLoad();
    void OpenFreeCamera();
    void CloseFreeCamera();
    void OnCameraDrag(Vector3 drag);
    // Lets the camera follow the player again.
    void LeaveFreeCamera();

    bool isFree = false;
    Vector3 aim, eye;                                            // the point that the free camera looks at, and the way from there to the camera
    Ref<SceneObject> focus;                                      // the focus of the Surroundings before that
};

}
