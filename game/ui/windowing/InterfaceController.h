#pragma once
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// The widgets of a panel, of which windows are built.
class InterfaceComponent : public View
{
public:
    virtual void Hide() = 0;
    virtual void Unsubscribe() = 0;
    // Gives back the cells and rows that it took.
    virtual void Release() = 0;
};

// The logic of a panel, on the same object as its view T. The window that holds it calls its operations from its own.
template<class T> class InterfaceController : public Component, public IUnsubscribe
{
public:
    // Each panel also has an Open with the values that it needs.
    virtual void Show() = 0;
    virtual void Subscribe() = 0;
    virtual void Hide() { view->Hide(); }
    virtual void Unsubscribe() { view->Unsubscribe(); }
    virtual void Release() { view->Release(); }
    void UnsubscribeAll() final { Unsubscribe(); }

    Ref<T> view;
};

}
