#pragma once
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

class LowDevicePopupView : public ui::AbstractWindowView
{
public:
    Ref<ui::SimpleButton> btnOk, btnClose;
    Ref<Toggle> toggleShow;                                      // on: don't show this again
};

// Warns that the device is slow. The first time, also sets the lowest quality and frame rate. Opened with a handler for what comes next.
class LowDevicePopupController : public ui::AbstractWindowController<LowDevicePopupView>, public ui::IOpen<Handler<>>
{
public:
    void Open(const Handler<>& value) override { _onClose = value; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    void OnOkClick();
    void OnCloseClick();
    void OnShowSwitch(bool value);
    Handler<> _onClose;
};

}
