#pragma once
#include "game/ui/windowing/IWindowController.h"

namespace ui {

// Takes the place of the show and hide animations when it is given to an opening or closing. No window of the game needs one.
struct IWindowTransition
{
    virtual ~IWindowTransition() = default;
    // Calls back when the new window has taken the old one's place.
    virtual void Transition(SceneObject& oldWindow, SceneObject& newWindow, Handler<> onComplete) = 0;
};

// Which windows and popups are open, and what each is told when another one comes or goes. A window hides the one below it,
// a popup leaves it visible. One controller may stand here several times.
class NavigationStack : public Mortal
{
public:
    // None when nothing is open.
    IWindowController* GetTop() const { return _list.empty() ? nullptr : _list.back().controller; }
    // The window that the popups on top lie over. None when there is none.
    IWindowController* GetGround() const;
    bool IsOpened(const WindowKind* kind) const { return Find(kind) < _list.size(); }
    // Of the lowest one of that class.
    bool IsActive(const WindowKind* kind) const;

    void Push(IWindowController& window, bool isPopup, IWindowTransition* transition);
    // Closes the top one, and gives what is on top then. Refused while something is still being shown or hidden.
    IWindowController* Pop(IWindowTransition* transition);
    // Closes everything above the nearest one of that class. Gives none, and changes nothing, when there is none.
    IWindowController* BackToSelectedWindow(const WindowKind* kind, IWindowTransition* transition);
    // Closes everything at once.
    void Unload();

private:
    struct NavigationObject
    {
        IWindowController* controller;
        bool isPopup;
    };
    size_t Find(const WindowKind* kind) const;                   // from below; the size when there is none
    Handler<> Later(void (NavigationStack::*step)(IWindowController&), IWindowController& window);
    void Open(IWindowController& window);
    void Uncover(IWindowController& window);
    void Return(IWindowController& window);
    void Settle();
    void Finish(IWindowController& window);
    static void CloseAtOnce(IWindowController& window);

    std::vector<NavigationObject> _list;                         // bottom first
    bool _isTransition = false;                                  // something is being shown or hidden
};

}
