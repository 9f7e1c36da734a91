#include "game/ui/windowing/WindowsManager.h"
#include "game/ui/windowing/UiRoot.h"

namespace ui {

WindowsManager& WindowsManager::Instance()
{
    static WindowsManager& instance = *new WindowsManager; // outlives every window
    return instance;
}

IWindowController* WindowsManager::Change(bool isPopup, bool isOpen, const std::function<IWindowController*(NavigationStack&)>& change)
{
    WindowsManager& me = Instance();
    Ref<IWindowController> previous = me._stack.GetTop();
    if (me.isChanging)
    {
        IWindowController* now = change(me._stack);
        me.waiting.push_back([=] { OnOpenWindow.Raise(previous, now, isPopup, isOpen); });
        return now;
    }
    IWindowController* now;
    std::vector<std::function<void()>> next;
    {
        struct Changing
        {
            WindowsManager& me;
            std::vector<std::function<void()>>& next;
            ~Changing()
            {
                me.isChanging = false;
                next.swap(me.waiting);
            }
        } changing{me, next};
        me.isChanging = true;
        now = change(me._stack);
        OnOpenWindow.Raise(previous, now, isPopup, isOpen);
    }
    for (const std::function<void()>& step : next)
        step();
    return now;
}

IWindowController* WindowsManager::Push(const WindowKind* kind, std::string_view name, Argument argument, bool isPopup, IWindowTransition* transition)
{
    IWindowController* window = kind ? Instance()._factory.GetController(*kind) : nullptr;
    if (!window)
    {
        LogError("There is no window for " + std::string(name));
        return nullptr;
    }
    if (argument.give && !argument.give(*window, argument.value))
        throw std::logic_error("This window need to inherited from IOpen<T> class for open");
    return Change(isPopup, true, [&](NavigationStack& stack) {
        stack.Push(*window, isPopup, transition);
        return window;
    });
}
Ref<IWindowController> WindowsManager::Back(IWindowTransition* transition)
{
    if (Instance().isChanging)
    {
        Instance().waiting.push_back([transition] { Back(transition); });
        return nullptr;
    }
    return Change(false, false, [&](NavigationStack& stack) { return stack.Pop(transition); });
}
IWindowController* WindowsManager::BackTo(const WindowKind* kind, IWindowTransition* transition)
{
    WindowsManager& me = Instance();
    if (!kind || !me._stack.IsOpened(kind))
        return nullptr;
    if (me.isChanging)
    {
        me.waiting.push_back([kind, transition] { BackTo(kind, transition); });
        return me._factory.GetController(*kind);
    }
    return Change(true, false, [&](NavigationStack& stack) { return stack.BackToSelectedWindow(kind, transition); });
}
void WindowsManager::Unload()
{
    if (Instance().isChanging)
        Instance().waiting.push_back(Unload);
    else
        Instance()._stack.Unload();
}

void WindowsManager::PressBackKey()
{
    if (Ref<IWindowController> top = GetCurrentWindow())
        if (Ref<AbstractWindowView> view = top->GetView().Get<AbstractWindowView>())
            view->PressClose();
}

Ref<AbstractWindowView> WindowsManager::GetWindow(const ClassInfo& viewType)
{
    Ref<UiRoot> root = Instance()._sceneRoot;
    return root ? root->GetWindow(viewType) : nullptr;
}
void WindowsManager::Register(UiRoot& sceneRoot) { Instance()._sceneRoot = sceneRoot; }

}
