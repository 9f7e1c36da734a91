#pragma once
#include "game/core/ParameterMap.h"
#include "game/ui/windowing/AbstractWindowView.h"

// A window or popup is two things: a controller, a plain object with its logic, made once and kept; and a view, the component
// on its scene object that holds its widgets. WindowsManager opens them and calls their operations in a fixed order.
namespace ui {

struct WindowKind;

// The logic of a window, as the navigation stack sees it. Most derive from AbstractWindowController.
class IWindowController : public Mortal
{
public:
    virtual void Init(AbstractWindowView& view) = 0;
    // The class of its view.
    virtual const ClassInfo& GetViewType() const = 0;
    virtual SceneObject& GetView() const = 0;
    // It became the one that the player uses: time to listen to its widgets.
    virtual void Subscribe() = 0;
    // Something was opened over it, or it is being closed.
    virtual void Unsubscribe() = 0;
    // It was opened and isn't shown yet.
    virtual void Open() = 0;
    virtual void Show(bool playAnimation, Handler<> onComplete) = 0;
    // Right after its show began, and when a popup above it closes.
    virtual void AfterShow() = 0;
    virtual void Hide(bool playAnimation, Handler<> onComplete) = 0;
    // It has left the stack.
    virtual void Close() = 0;
    // Right after its hide began, and when a popup opens above it.
    virtual void AfterHide() = 0;
    // Whether the player uses it now: not while a popup lies over it.
    virtual bool IsActive() const = 0;
    // What analytics calls it, and what else to tell when it opens and closes.
    virtual const std::string& GetScreenId() const = 0;
    virtual core::ParameterMap GetOpenParams() const = 0;
    virtual core::ParameterMap GetCloseParams() const = 0;

    // Whether its class is exactly T.
    template<class T> bool Is() const;
    bool IsA(const WindowKind* other) const { return kind && kind == other; }

private:
    friend class UiControllerFactory;
    const WindowKind* kind = nullptr;
};

// A controller that takes a value when it is opened, such as its Config. It keeps it for its Show to read.
template<class T> struct IOpen
{
    virtual ~IOpen() = default;
    virtual void Open(const T& value) = 0;
};

// A class of controllers.
struct WindowKind
{
    std::unique_ptr<IWindowController> (*make)();
    void* (*cast)(IWindowController& window); // to its own class
};
// None until somebody has written that window; whoever opens it needs no more than its name.
template<class T> inline const WindowKind* windowKind = nullptr;

// Stands in a controller's .cpp, and makes it known to WindowsManager.
#define WINDOW(Class)                                                                            \
    static constexpr ui::WindowKind Class##Kind{                                                 \
        []() -> std::unique_ptr<ui::IWindowController> { return std::make_unique<Class>(); },    \
        [](ui::IWindowController& window) -> void* { return static_cast<Class*>(&window); }};    \
    static const bool Class##IsKnown = (ui::windowKind<Class> = &Class##Kind) != nullptr;

template<class T> bool IWindowController::Is() const { return IsA(windowKind<T>); }

}
