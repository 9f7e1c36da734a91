#pragma once
#include "engine/object/SceneObject.h"

// Touches and the mouse. A component gets their events by deriving from IPress, IClick, IDrag …. Each event goes to the topmost widget under the finger, or to
// the nearest object above that in the tree that has a component for it. All such components of that object get it, but of a drop and the wheel only the first.
// When a finger is lifted, the order is: OnPointerUp, OnPointerClick, OnDrop (for what is under the finger now), OnEndDrag. After a drag there is no click.
namespace engine {

class Canvas;

// One finger, or the mouse.
struct Pointer
{
    int finger = 0;
    Vector2 screen;                              // pixels from the upper left corner
    Vector2 position, start, delta;              // in units of the canvas: where it is, where it was pressed, how far it has moved since the last event
    Ref<SceneObject> target;                     // what is under it now; none when the finger was lost
    Ref<SceneObject> pressed;                    // what it was pressed on
    // What gets the events of the drag. In OnBeginDrag a component can set another object, for example a cell the list that it lies in.
    Ref<SceneObject> dragged;
    bool isDown = false, isDragging = false;
    double since = 0;                            // UnscaledTime() when it was pressed
};

struct IPress { virtual void OnPointerDown(Pointer&) {} virtual void OnPointerUp(Pointer&) {} protected: ~IPress() = default; };
// Goes to all such components on the widget under the finger and above it in the tree.
struct IHover { virtual void OnPointerEnter(Pointer&) {} virtual void OnPointerExit(Pointer&) {} protected: ~IHover() = default; };
struct IClick { virtual void OnPointerClick(Pointer&) = 0; protected: ~IClick() = default; };
struct IDrag
{
    virtual void OnBeginDrag(Pointer&) {}
    virtual void OnDrag(Pointer&) {}
    virtual void OnEndDrag(Pointer&) {}
    // Whether several fingers can drag it at once, for example to zoom.
    virtual bool TakesMoreFingers() const { return false; }
    // Stops it when it moves by itself, since a finger goes down on it or on something in it. When that could be seen, it returns true: then the finger clicks nothing.
    virtual bool Catch() { return false; }
protected:
    ~IDrag() = default;
};
struct IDrop { virtual void OnDrop(Pointer&) = 0; protected: ~IDrop() = default; };
// Gets the mouse wheel. Lines are positive when it turns up.
struct IScroll { virtual void OnScroll(Pointer&, float lines) = 0; protected: ~IScroll() = default; };

// The component that gets such an event for an object: the nearest one on it or above it. For passing events on, and for asking who would get them.
template<class Interface> Ref<Interface> Above(SceneObject* from)
{
    for (; from; from = from->Parent())
        if (Interface* taker = Part<Interface>(*from)) return taker;
    return nullptr;
}

}
