#include "game/ui/windowing/UiControllerFactory.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

IWindowController* UiControllerFactory::GetController(const WindowKind& kind)
{
    auto known = _controllers.find(&kind);
    if (known != _controllers.end() && known->second.view)
        return known->second.controller.get();
    // A view goes with its UI root; its controller lives on.
    std::unique_ptr<IWindowController> controller = known == _controllers.end() ? kind.make() : std::move(known->second.controller);
    controller->kind = &kind;
    Ref<AbstractWindowView> view = WindowsManager::GetWindow(controller->GetViewType());
    if (view)
        controller->Init(*view);
    else if (known == _controllers.end())
        return nullptr;
    Made& made = _controllers[&kind] = {std::move(controller), view};
    return view ? made.controller.get() : nullptr;
}

}
