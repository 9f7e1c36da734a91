#include "game/ui/windowing/UiRoot.h"
#include "engine/input/Input.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PoolsManager.h"
#include "game/ui/UIPool.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

ASSET(UISceneSettings, windows)
COMPONENT(UiRoot, settings)

void UiRoot::Created() { WindowsManager::Register(*this); }
void UiRoot::Update()
{
    if (WasPressed("Back") && AreTouchesOn())
        WindowsManager::PressBackKey();
}

Ref<AbstractWindowView> UiRoot::GetWindow(const ClassInfo& viewType)
{
    for (const Ref<AbstractWindowView>& view : _childrenWindow)
        if (view && &view->Info() == &viewType)
            return view;
    Ref<AbstractWindowView> view = MakeWindow(viewType);
    if (!view)
        return nullptr;
    view.Object().SetActive(true);
    _childrenWindow.push_back(view);
    view->Init();
    return view;
}

Ref<AbstractWindowView> UiRoot::MakeWindow(const ClassInfo& viewType)
{
    auto listed = settings->windows.find(std::string(viewType.name));
    Ref<AbstractWindowView> original = listed == settings->windows.end() ? nullptr : Template<AbstractWindowView>(listed->second);
    if (original && &original->Info() == &viewType)
    {
        Ref<UIPool> pool = The<core::PoolsManager>().GetPool<UIPool>();
        Ref<AbstractWindowView> ready = pool ? pool->Pop<AbstractWindowView>(core::StringPoolIdentifier(original.Object().Name()), {}, {}, false, &Object()) : nullptr;
        return ready ? ready : Copy(original, &Object());
    }
    LogError(Object().Path() + ": its settings name no template with a " + std::string(viewType.name));
    return nullptr;
}

}
