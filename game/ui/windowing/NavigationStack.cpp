#include "game/ui/windowing/NavigationStack.h"

namespace ui {

namespace {
// Ends the transition when a window throws an exception. Otherwise no window could be closed any more.
struct EndsWithError
{
    bool& isRunning;
    int errors = std::uncaught_exceptions();
    ~EndsWithError() { if (std::uncaught_exceptions() > errors) isRunning = false; }
};
}

size_t NavigationStack::Find(const WindowKind* kind) const
{
    return std::find_if(_list.begin(), _list.end(), [&](const NavigationObject& entry) { return entry.controller->IsA(kind); }) - _list.begin();
}
IWindowController* NavigationStack::GetGround() const
{
    auto ground = std::find_if(_list.rbegin(), _list.rend(), [](const NavigationObject& entry) { return !entry.isPopup; });
    return ground == _list.rend() ? nullptr : ground->controller;
}
bool NavigationStack::IsActive(const WindowKind* kind) const
{
    size_t place = Find(kind);
    return place < _list.size() && _list[place].controller->IsActive();
}

// ---- steps that follow when an animation has ended
Handler<> NavigationStack::Later(void (NavigationStack::*step)(IWindowController&), IWindowController& window)
{
    return {this, [this, step, &window] { (this->*step)(window); }};
}
void NavigationStack::Open(IWindowController& window)
{
    window.Open();
    Uncover(window);
}
// Shows a window again, or for the first time. If other windows were opened above it meanwhile, it is only shown when all of them are popups, and stays below them.
void NavigationStack::Uncover(IWindowController& window)
{
    size_t above = _list.size();
    while (above > 0 && _list[above - 1].controller != &window && _list[above - 1].isPopup)
        above--;
    if (above == 0 || _list[above - 1].controller != &window)
        return;
    window.Show(true, Later(&NavigationStack::Finish, window));
    window.AfterShow();
    for (; above < _list.size(); above++)
        _list[above].controller->GetView().Get<AbstractWindowView>()->Raise();
}
// Called when the popup above the window has closed. The window was visible meanwhile, unless that popup was the same window.
void NavigationStack::Return(IWindowController& window)
{
    window.GetView().ActiveSelf() ? Finish(window) : Uncover(window);
}
void NavigationStack::Finish(IWindowController& window)
{
    _isTransition = false;
    // If another window was opened above it and closed again meanwhile, it is already active.
    if (GetTop() == &window && !window.IsActive())
        window.Subscribe();
}

// A window that closes may have opened itself again meanwhile. It is the new top then, but was hidden with the old one.
void NavigationStack::Settle()
{
    if (IWindowController* top = GetTop(); top && !_isTransition && !top->IsActive())
        Return(*top);
}

void NavigationStack::Push(IWindowController& window, bool isPopup, IWindowTransition* transition)
{
    IWindowController* old = GetTop();
    _list.push_back({&window, isPopup});
    _isTransition = true;
    EndsWithError guard{_isTransition};
    if (transition && old)
    {
        window.Open();
        window.Show(false, {});
        old->Unsubscribe();
        transition->Transition(old->GetView(), window.GetView(), {this, [this, old, &window, isPopup] {
            _isTransition = false;
            if (!isPopup)
                old->Hide(false, {});
            old->AfterHide();
            window.Subscribe();
            window.AfterShow();
        }});
    }
    else if (!old)
    {
        window.Open();
        window.Show(!transition, Later(&NavigationStack::Finish, window));
        window.AfterShow();
    }
    else if (isPopup)
    {
        old->AfterHide();
        old->Unsubscribe();
        Open(window);
    }
    else
    {
        old->Unsubscribe();
        old->Hide(true, Later(&NavigationStack::Open, window));
        old->AfterHide();
    }
}

IWindowController* NavigationStack::Pop(IWindowTransition* transition)
{
    if (_isTransition || _list.empty())
        return nullptr;
    auto [old, wasPopup] = _list.back();
    _list.pop_back();
    IWindowController* top = GetTop();
    _isTransition = true;
    EndsWithError guard{_isTransition};
    if (!top)
    {
        old->Unsubscribe();
        old->Hide(true, {this, [this] { _isTransition = false; }});
    }
    else if (transition)
    {
        old->Unsubscribe();
        if (!wasPopup)
            top->Show(false, {});
        top->AfterShow();
        transition->Transition(old->GetView(), top->GetView(), {this, [this, old, top] {
            _isTransition = false;
            old->Hide(false, {});
            old->AfterHide();
            top->Subscribe();
            old->Close();
        }});
        return top;
    }
    else if (wasPopup)
    {
        top->AfterShow();
        old->Unsubscribe();
        old->Hide(true, Later(&NavigationStack::Return, *top));
    }
    else
    {
        old->Unsubscribe();
        old->Hide(true, Later(&NavigationStack::Uncover, *top));
    }
    old->AfterHide();
    old->Close();
    Settle();
    return top;
}

IWindowController* NavigationStack::BackToSelectedWindow(const WindowKind* kind, IWindowTransition* transition)
{
    auto selected = std::find_if(_list.rbegin(), _list.rend(), [&](const NavigationObject& entry) { return entry.controller->IsA(kind); });
    if (selected == _list.rend())
        return nullptr;
    IWindowController* top = selected->controller;
    IWindowController* old = GetTop();
    std::vector<NavigationObject> above(selected.base(), _list.end());
    _list.erase(selected.base(), _list.end());
    _isTransition = true;
    EndsWithError guard{_isTransition};
    if (!above.empty())
        above.pop_back(); // the old top is closed after the others, since it has the hide animation
    for (size_t i = above.size(); i-- > 0;)
        CloseAtOnce(*above[i].controller);
    old->Unsubscribe();
    if (transition)
    {
        top->Show(false, {});
        top->AfterShow();
        transition->Transition(old->GetView(), top->GetView(), {this, [this, old, top] {
            _isTransition = false;
            old->Hide(false, {});
            old->AfterHide();
            old->Close();
            top->Subscribe();
        }});
        return top;
    }
    if (top != old && top->GetView().ActiveSelf())
        top->Hide(false, {}); // it was visible below popups; shown twice, it would listen twice
    old->Hide(true, Later(&NavigationStack::Uncover, *top));
    old->AfterHide();
    old->Close();
    Settle();
    return top;
}

void NavigationStack::CloseAtOnce(IWindowController& window)
{
    window.Unsubscribe();
    window.Hide(false, {});
    window.AfterHide();
    window.Close();
}
void NavigationStack::Unload()
{
    for (const NavigationObject& entry : std::exchange(_list, {}))
        CloseAtOnce(*entry.controller);
}

}
