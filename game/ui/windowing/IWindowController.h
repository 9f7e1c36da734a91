#pragma once
#include "game/core/ParameterMap.h"
#include "game/ui/windowing/AbstractWindowView.h"

// A window or popup consists of a controller, a plain object with its logic, which is made once and kept, and of a view, a component
// that holds its widgets. WindowsManager opens them, and calls the operations of the controllers in a fixed order.
namespace ui {

struct WindowKind;

// The logic of a window, as NavigationStack needs it. Most derive from AbstractWindowController.
class IWindowController : public Mortal
{
public:
    virtual void Init(AbstractWindowView& view) = 0;
    // The class of its view, which UiRoot makes.
    virtual const ClassInfo& GetViewType() const = 0;
    virtual SceneObject& GetView() const = 0;
    // Called when the player can use the window, to subscribe to its widgets.
    virtual void Subscribe() = 0;
    // Called when something is opened over the window, and when it closes.
    virtual void Unsubscribe() = 0;
    // Called when the window was opened, before Show.
    virtual void Open() = 0;
    virtual void Show(bool playAnimation, Handler<> onComplete) = 0;
    // Called right after Show, and when a popup above it closes.
    virtual void AfterShow() = 0;
    virtual void Hide(bool playAnimation, Handler<> onComplete) = 0;
    // Called when the window has left the stack.
    virtual void Close() = 0;
    // Called right after Hide, and when a popup opens above it.
    virtual void AfterHide() = 0;
    // True between Subscribe and Unsubscribe: not while a popup lies over it.
    virtual bool IsActive() const = 0;
    // The name of the window in analytics, and what else to send there when it opens and closes.
    virtual const std::string& GetScreenId() const = 0;
    virtual core::ParameterMap GetOpenParams() const = 0;
    virtual core::ParameterMap GetCloseParams() const = 0;

    // True when its class is T; false when that only is a base class.
    template<class T> bool Is() const;
    bool IsA(const WindowKind* other) const { return kind && kind == other; }

private:
    friend class UiControllerFactory;
    const WindowKind* kind = nullptr;
};

// For controllers that take a value when they are opened, such as a Config. Called before Open(); the controller keeps the value for its Show.
template<class T> struct IOpen
{
    virtual ~IOpen() = default;
    virtual void Open(const T& value) = 0;
};

// How to make a controller of one class.
struct WindowKind
{
    std::unique_ptr<IWindowController> (*make)();
    void* (*cast)(IWindowController& window); // gives a pointer to that class
};
// Empty when the program has no window of this class. To open it, one only needs the name of the class.
template<class T> inline const WindowKind* windowKind = nullptr;

// Makes a controller known to WindowsManager. Belongs into its .cpp.
#define WINDOW(Class)                                                                            \
    static constexpr ui::WindowKind Class##Kind{                                                 \
        []() -> std::unique_ptr<ui::IWindowController> { return std::make_unique<Class>(); },    \
        [](ui::IWindowController& window) -> void* { return static_cast<Class*>(&window); }};    \
    static const bool Class##IsKnown = (ui::windowKind<Class> = &Class##Kind) != nullptr;

template<class T> bool IWindowController::Is() const { return IsA(windowKind<T>); }

}
