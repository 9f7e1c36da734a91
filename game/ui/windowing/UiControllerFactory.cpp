/*
 * Keeps one controller for each kind of window and joins it to its view, and does so again when
 * that view is gone.
 */
#include "game/ui/windowing/UiControllerFactory.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

IWindowController* UiControllerFactory::GetController(const WindowKind& kind)
{
    Made& made = _controllers[&kind];
    if (!made.controller)
    {
        made.controller = kind.make();
        // IsA compares this pointer, so without it no search in the stack would find the window.
        made.controller->kind = &kind;
    }
    if (!made.view) // no view yet, or it was destroyed with a former UiRoot
    {
        Ref<AbstractWindowView> view = WindowsManager::GetWindow(made.controller->GetViewType());
        if (!view)
            return nullptr;
        made.controller->Init(*view);
        made.view = view;
    }
    return made.controller.get();
}

}
