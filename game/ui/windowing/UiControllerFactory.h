#pragma once
#include "game/ui/windowing/IWindowController.h"

namespace ui {

// Makes each controller at the first opening of its window, and keeps it with all its fields for the later ones.
class UiControllerFactory
{
public:
    // None when its view can't be made; the next opening tries again.
    IWindowController* GetController(const WindowKind& kind);

private:
    struct Made { std::unique_ptr<IWindowController> controller; Ref<AbstractWindowView> view; };
    std::unordered_map<const WindowKind*, Made> _controllers;
};

}
