#pragma once
#include "game/ui/windowing/IWindowController.h"

namespace ui {

// Replaces the show and hide animations of one opening or closing. The game has no such transitions yet.
struct IWindowTransition
{
    virtual ~IWindowTransition() = default;
    // Has to call onComplete when the new window has taken the place of the old one.
    virtual void Transition(SceneObject& oldWindow, SceneObject& newWindow, Handler<> onComplete) = 0;
};

// The open windows and popups. Calls their controllers when one is opened or closed. A window hides the one below it,
// a popup leaves it visible. The same controller can be in the stack several times.
class NavigationStack : public Mortal
{
public:
    // Empty when nothing is open.
    IWindowController* GetTop() const { return _list.empty() ? nullptr : _list.back().controller; }
    // The highest window that isn't a popup; empty when there is none.
    IWindowController* GetGround() const;
    bool IsOpened(const WindowKind* kind) const { return Find(kind) < _list.size(); }
    // Whether the lowest window of that class is active.
    bool IsActive(const WindowKind* kind) const;

    void Push(IWindowController& window, bool isPopup, IWindowTransition* transition);
    // Closes the top one, and gives the new top. Does nothing, and gives an empty pointer, while something is being shown or hidden.
    IWindowController* Pop(IWindowTransition* transition);
    // Closes everything above the highest window of that class. Does nothing, and gives an empty pointer, when there is none.
    IWindowController* BackToSelectedWindow(const WindowKind* kind, IWindowTransition* transition);
    // Closes everything, without animations.
    void Unload();

private:
    struct NavigationObject
    {
        IWindowController* controller;
        bool isPopup;
    };
    size_t Find(const WindowKind* kind) const;                   // the index of the lowest one of that class; the size of the list when there is none
    Handler<> Later(void (NavigationStack::*step)(IWindowController&), IWindowController& window);
    void Open(IWindowController& window);
    void Uncover(IWindowController& window);
    void Return(IWindowController& window);
    void Settle();
    void Finish(IWindowController& window);
    static void CloseAtOnce(IWindowController& window);

    std::vector<NavigationObject> _list;                         // the lowest first
    bool _isTransition = false;                                  // true while something is being shown or hidden
};

}
