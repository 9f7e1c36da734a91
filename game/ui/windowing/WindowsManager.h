#pragma once
#include "game/ui/windowing/NavigationStack.h"
#include "game/ui/windowing/UiControllerFactory.h"

namespace ui {

class UiRoot;

// Opens and closes all windows and popups:
//     WindowsManager::Open<InventoryWindowController>();
//     WindowsManager::Open<SimplePopupController>(SimplePopupController::Config{…}, true);    // a popup
//     WindowsManager::Back();
// A controller's class needs no more than its name where a window is opened. One that nobody has written yet is logged, and gives none.
// What is to be closed while a window opens or closes waits until that is done and everybody knows of it.
class WindowsManager
{
public:
    template<class T> static Ref<T> Open(bool isPopup = false) { return Open<T>({}, isPopup, nullptr); }
    template<class T> static Ref<T> Open(IWindowTransition& transition) { return Open<T>({}, false, &transition); }
    // The controller must be an IOpen of that value.
    template<class T, class V> static Ref<T> Open(const V& value, bool isPopup) { return Open<T>({&value, Give<V>}, isPopup, nullptr); }
    template<class T, class V> static Ref<T> Open(const V& value, IWindowTransition& transition) { return Open<T>({&value, Give<V>}, false, &transition); }

    // Closes the top one. Gives the new top, or none.
    static Ref<IWindowController> Back(IWindowTransition* transition = nullptr);
    // Closes everything above the nearest T. Gives none, and changes nothing, when none is open.
    template<class T> static Ref<T> BackToSelectWindow(IWindowTransition* transition = nullptr) { return Cast<T>(BackTo(windowKind<T>, transition)); }
    // Closes everything at once, for a new game.
    static void Unload();

    template<class T> static bool IsOpened() { return windowKind<T> && Instance()._stack.IsOpened(windowKind<T>); }
    // Open, and no popup lies over it.
    template<class T> static bool IsActive() { return windowKind<T> && Instance()._stack.IsActive(windowKind<T>); }
    static Ref<IWindowController> GetCurrentWindow() { return Instance()._stack.GetTop(); }
    // The one that is seen behind popups.
    static Ref<IWindowController> GetGround() { return Instance()._stack.GetGround(); }
    // Touches the close button of the top one.
    static void PressBackKey();

    // The one view of that class; made when it is first asked for.
    static Ref<AbstractWindowView> GetWindow(const ClassInfo& viewType);
    // Where views are made. A later root takes the place of an earlier one.
    static void Register(UiRoot& sceneRoot);

    // Raised when everything about a change is done: the former top, the new one, whether that is a popup, whether it was opened.
    // Both may be none. A refused Back, and one that closes the last window, raise it too.
    static inline Event<Ref<IWindowController>, Ref<IWindowController>, bool, bool> OnOpenWindow;

private:
    struct Argument
    {
        const void* value = nullptr;
        bool (*give)(IWindowController& to, const void* value) = nullptr; // false when it doesn't take such a value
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
    // Runs one change and tells of it. Then comes what its windows did meanwhile.
    static IWindowController* Change(bool isPopup, bool isOpen, const std::function<IWindowController*(NavigationStack&)>& change);
    static IWindowController* Push(const WindowKind* kind, std::string_view name, Argument argument, bool isPopup, IWindowTransition* transition);
    static IWindowController* BackTo(const WindowKind* kind, IWindowTransition* transition);
    static WindowsManager& Instance();

    NavigationStack _stack;
    UiControllerFactory _factory;
    Ref<UiRoot> _sceneRoot;
    bool isChanging = false;
    std::vector<std::function<void()>> waiting;                  // for the end of the change that is going on: what is to be told and closed
};

}
