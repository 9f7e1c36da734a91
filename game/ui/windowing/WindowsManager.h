#pragma once
#include "game/ui/windowing/NavigationStack.h"
#include "game/ui/windowing/UiControllerFactory.h"

namespace ui {

class UiRoot;

// Opens and closes all windows and popups:
//     WindowsManager::Open<InventoryWindowController>();
//     WindowsManager::Open<SimplePopupController>(SimplePopupController::Config{…}, true);    // a popup
//     WindowsManager::Back();
// To open a window, one only needs to declare the class of its controller. When no such window exists, that is logged, and Open gives none.
// While a window opens or closes, a call that closes something waits until that has ended and OnOpenWindow was raised.
class WindowsManager
{
public:
    template<class T> static Ref<T> Open(bool isPopup = false) { return Open<T>({}, isPopup, nullptr); }
    template<class T> static Ref<T> Open(IWindowTransition& transition) { return Open<T>({}, false, &transition); }
    // Throws std::logic_error when T isn't an IOpen of that value.
    template<class T, class V> static Ref<T> Open(const V& value, bool isPopup) { return Open<T>({&value, Give<V>}, isPopup, nullptr); }
    template<class T, class V> static Ref<T> Open(const V& value, IWindowTransition& transition) { return Open<T>({&value, Give<V>}, false, &transition); }

    // Closes the top one, and gives the new top; none when nothing is open any more, or when it has to wait.
    static Ref<IWindowController> Back(IWindowTransition* transition = nullptr);
    // Closes everything above the highest T. Does nothing, and gives none, when no T is open.
    template<class T> static Ref<T> BackToSelectWindow(IWindowTransition* transition = nullptr) { return Cast<T>(BackTo(windowKind<T>, transition)); }
    // Closes everything at once, before a new game.
    static void Unload();

    template<class T> static bool IsOpened() { return windowKind<T> && Instance()._stack.IsOpened(windowKind<T>); }
    // True when T is open, and no popup lies over it.
    template<class T> static bool IsActive() { return windowKind<T> && Instance()._stack.IsActive(windowKind<T>); }
    static Ref<IWindowController> GetCurrentWindow() { return Instance()._stack.GetTop(); }
    // The highest window that isn't a popup, or none.
    static Ref<IWindowController> GetGround() { return Instance()._stack.GetGround(); }
    // For the device's back key: clicks the close button of the top window.
    static void PressBackKey();

    // The only view of that class. It is made when it is first needed.
    static Ref<AbstractWindowView> GetWindow(const ClassInfo& viewType);
    // Sets the UiRoot that makes the views, in place of a former one.
    static void Register(UiRoot& sceneRoot);

    // Raised after each opening and closing: the former top, the new top, whether it was opened as a popup, whether something was opened.
    // The third value means nothing after a closing. Both windows can be none. Also raised when Back was refused, and when the last window was closed.
    static inline Event<Ref<IWindowController>, Ref<IWindowController>, bool, bool> OnOpenWindow;

private:
    struct Argument
    {
        const void* value = nullptr;
        bool (*give)(IWindowController& to, const void* value) = nullptr; // false when the controller doesn't take such a value
    };
    template<class V> static bool Give(IWindowController& to, const void* value)
    {
        auto* taker = dynamic_cast<IOpen<V>*>(&to);
        if (taker)
            taker->Open(*static_cast<const V*>(value));
        return taker != nullptr;
    }
    template<class T> static Ref<T> Open(Argument argument, bool isPopup, IWindowTransition* transition)
    {
        return Cast<T>(Push(windowKind<T>, TypeName<T>(), argument, isPopup, transition));
    }
    template<class T> static Ref<T> Cast(IWindowController* window)
    {
        Ref<T> typed;
        if (window)
            typed.Base() = {windowKind<T>->cast(*window), window->Life()};
        return typed;
    }
    // Makes a change to the stack, raises OnOpenWindow, and then runs what was waiting.
    static IWindowController* Change(bool isPopup, bool isOpen, const std::function<IWindowController*(NavigationStack&)>& change);
    static IWindowController* Push(const WindowKind* kind, std::string_view name, Argument argument, bool isPopup, IWindowTransition* transition);
    static IWindowController* BackTo(const WindowKind* kind, IWindowTransition* transition);
    static WindowsManager& Instance();

    NavigationStack _stack;
    UiControllerFactory _factory;
    Ref<UiRoot> _sceneRoot;
    bool isChanging = false;
    std::vector<std::function<void()>> waiting;                  // the calls that came while isChanging; they run when that change has ended
};

}
