#pragma once
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// The widgets of a panel. Windows are built of panels.
class InterfaceComponent : public View
{
public:
    virtual void Hide() = 0;
    virtual void Unsubscribe() = 0;
    // Gives the cells and rows back to their pool.
    virtual void Release() = 0;
};

// The logic of a panel, on the same object as its view T. The controller of the window calls these operations in its own operations of the same names.
template<class T> class InterfaceController : public Component, public IUnsubscribe
{
public:
    // Panels also have an Open with the values that they need.
    virtual void Show() = 0;
    virtual void Subscribe() = 0;
    virtual void Hide() { view->Hide(); }
    virtual void Unsubscribe() { view->Unsubscribe(); }
    virtual void Release() { view->Release(); }
    void UnsubscribeAll() final { Unsubscribe(); }

    Ref<T> view;
};

}
