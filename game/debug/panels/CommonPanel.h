#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// The switches that count everywhere, and a look round the place.
class CommonPanelConfigurator : public BasePanelConfigurator
{
public:
    using WindowOpener = Handler<>;

    debug::PanelTypes PanelType() const override { return PanelTypes::Common; }
    Configs GenerateConfig() override;

    WindowOpener OpenFreeCamera;
    Handler<> OnLoad;
};

// A surface that tells how far a finger moves over it, as a way on the ground.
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

// While the camera is free, the place takes the window's room: its rows are gone, and fingers move the view over the ground.
class CommonPanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Common; }
    void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates) override;
    void Subscribe() override;
    void Release() override;

    Ref<SceneObject> settingsWindow, freeCameraWindow;           // one of them is seen
    Ref<FreeCamera> freeCamera;
    Ref<ui::SimpleButton> btnCloseFreeCamera;

private:
    void OnLoad();
    void OpenFreeCamera();
    void CloseFreeCamera();
    void OnCameraDrag(Vector3 drag);
    // The camera follows the player again.
    void LeaveFreeCamera();

    bool isFree = false;
    Vector3 aim, eye;                                            // what the free camera looks at, and where it is from there
    Ref<SceneObject> focus;                                      // of the fog, before
};

}
