/*
 * Carries openings and closings to the stack through Change, which alters the stack, raises
 * OnOpenWindow, and then runs the calls that came meanwhile. Windows and listeners may call in
 * here during a change: a closing is then put off as a whole, while an opening alters the stack at
 * once and only its event is put off. Unload goes to the stack directly and raises no event. All
 * of this state lies in one instance, which the static methods share.
 */
#include "game/ui/windowing/WindowsManager.h"
#include "engine/canvas/widgets/Dropdown.h"
#include "engine/window/Answers.h"
#include "engine/window/Fingers.h"
#include "game/ui/windowing/UiRoot.h"

namespace ui {

WindowsManager& WindowsManager::Instance()
{
    static WindowsManager& instance = *new WindowsManager; // never destroyed, so it exists longer than all windows
    return instance;
}

// When a window came or went without a touch, new touches are ignored for a moment: they were meant for what was there before.
static void PauseTouchesAfterChange(const Ref<IWindowController>& former, const Ref<IWindowController>& now)
{
    constexpr double Moment = 0.3;                       // seconds
    if (former && now && former != now && !IsAnsweringFinger())
        PauseTouches(Moment);
}

IWindowController* WindowsManager::Change(bool isPopup, bool isOpen, const std::function<IWindowController*(NavigationStack&)>& change)
{
    WindowsManager& me = Instance();
    Ref<IWindowController> previous = me._stack.GetTop();
    // Only Push gets here during a change, for example when a window opens another in its Show.
    // Its caller wants the controller now, so the stack is altered at once; the event waits, so
    // that listeners hear of the outer change first.
    if (me.isChanging)
    {
        IWindowController* now = change(me._stack);
        me.waiting.push_back([=] { OnOpenWindow.Raise(previous, now, isPopup, isOpen); });
        return now;
    }
    // After an exception in one window's code, all waiting steps still run. The exception is thrown at the end.
    std::exception_ptr failure;
    auto run = [&failure](const std::function<void()>& step) {
        try { step(); }
        catch (...) { failure = failure ? failure : std::current_exception(); }
    };
    IWindowController* now = nullptr;
    me.isChanging = true;
    run([&] { now = change(me._stack); });
    // The change threw before it gave a result, so listeners are told the top that the stack has
    // reached.
    if (failure)
        now = me._stack.GetTop();
    run([&] { OnOpenWindow.Raise(previous, now, isPopup, isOpen); });
    // Must come before the waiting steps: a waiting Back would otherwise see a change still
    // running and only queue itself again.
    me.isChanging = false;
    PauseTouchesAfterChange(previous, me._stack.GetTop());
    // The list is taken out first, because a step can run a whole change of its own, which uses
    // waiting again.
    for (const std::function<void()>& step : std::exchange(me.waiting, {}))
        run(step);
    if (failure)
        std::rethrow_exception(failure);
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
    // The value is given before the window enters the stack, so a refused one leaves the stack as
    // it was.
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
        // The closing is still to come, but the factory keeps one controller for each kind, so the
        // caller can already have it.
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

// Closes an open dropdown list first, if there is one.
void WindowsManager::PressBackKey()
{
    if (const Ref<DropdownList> list = Find<DropdownList>())
        return list->Close();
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
