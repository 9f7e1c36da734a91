#pragma once
#include "game/ui/windowing/IWindowController.h"

namespace ui {

// Makes the controller of a window when it is first opened, and keeps it for all later openings.
class UiControllerFactory
{
public:
    // Empty when its view can't be made. The next call tries that again.
    IWindowController* GetController(const WindowKind& kind);

private:
    struct Made { std::unique_ptr<IWindowController> controller; Ref<AbstractWindowView> view; };
    std::unordered_map<const WindowKind*, Made> _controllers;
};

}
