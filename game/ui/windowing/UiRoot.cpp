/*
 * Supplies the view of each window class. GetWindow looks first among the views it has already
 * given out, then among the prepared ones, then among the templates in the pool, and at last loads
 * the content file. Whatever it finds beyond the first step is put under this object, activated,
 * recorded and initialized, so later requests end at the first step. The root makes itself known
 * to WindowsManager when it is created, and passes the back key on to it.
 */
#include "game/ui/windowing/UiRoot.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PoolsManager.h"
#include "game/ui/UIPool.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

ASSET(UISceneSettings, windows)
COMPONENT(UiRoot, settings, _prepared)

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
    Ref<AbstractWindowView> view = TakeReady(viewType);
    if (!view)
        view = MakeWindow(viewType.name, Object());
    if (!view)
        return nullptr;
    // A prepared view still hangs under the inactive _prepared, and would stay invisible there
    // even when it is active itself.
    view.Object().SetParent(&Object());
    view.Object().SetActive(true);
    _childrenWindow.push_back(view);
    view->Init();
    return view;
}
Ref<AbstractWindowView> UiRoot::TakeReady(const ClassInfo& viewType)
{
    if (Ref<AbstractWindowView> view = FindPrepared(viewType.name))
        return view;
    Ref<UIPool> pool = The<core::PoolsManager>().GetPool<UIPool>();
    for (const std::string& name : pool ? pool->Keys() : std::vector<std::string>())
        if (core::StringPoolIdentifier id(name); Ref<AbstractWindowView> original = pool->FindPrefab(id).Object().Get<AbstractWindowView>())
            if (&original->Info() == &viewType)
                return pool->Pop<AbstractWindowView>(id, {}, {}, false, &Object());
    return nullptr;
}

// Makes the view itself, not a copy of a template, as there will be only one.
Ref<AbstractWindowView> UiRoot::MakeWindow(std::string_view viewName, SceneObject& parent)
{
    auto listed = settings->windows.find(std::string(viewName));
    SceneObject* window = listed == settings->windows.end() ? nullptr : LoadObjects(listed->second, &parent);
    Ref<AbstractWindowView> view = window ? window->Get<AbstractWindowView>() : nullptr;
    if (view && view->ClassName() == viewName)
        return view;
    // The file was loaded, but its top object has no view of that class name. It is destroyed so
    // that it doesn't stay behind under the parent.
    if (window)
        Destroy(*window);
    LogError(Format("{0}: its settings name no window with a {1}", Object().Path(), viewName));
    return nullptr;
}

// ---------------------------------------------------------------- views that are made before they are opened

void UiRoot::ReadAhead()
{
    // Only the part before a colon names the file: "/windows/a:b" reads "/windows/a". Without a
    // colon, find gives npos and substr keeps the whole text.
    for (const auto& [view, file] : settings->windows)
        Prefetch(file.substr(0, file.find(':')));
}
Ref<AbstractWindowView> UiRoot::FindPrepared(std::string_view viewName) const
{
    if (_prepared)
        for (SceneObject* window : _prepared->Children())
            if (Ref<AbstractWindowView> view = window->Get<AbstractWindowView>(); view && view->ClassName() == viewName)
                return view;
    return nullptr;
}
void UiRoot::Prepare(const std::string& viewName)
{
    auto wasOpened = [&](const Ref<AbstractWindowView>& view) { return view && view->ClassName() == viewName; };
    // A view that was already given out counts too: GetWindow would return that one, and a second
    // would lie here unused.
    if (_prepared && !FindPrepared(viewName) && std::none_of(_childrenWindow.begin(), _childrenWindow.end(), wasOpened))
        MakeWindow(viewName, *_prepared);
}

}
