#pragma once
#include "engine/object/SceneObject.h"

// Touches reach the nearest object with a handler, upward from the topmost widget under them, and all handlers on it. A component takes part
// by being an IPress, IDrag ….
// At a release the order is: up, click, drop (on what lies under the finger now), end of the drag. There is no click once a drag has begun.
namespace engine {

class Canvas;

// One finger, or the mouse.
struct Pointer
{
    int finger = 0;
    Vector2 screen;                              // pixels from the upper left corner
    Vector2 position, start, delta;              // units of the canvas: now, where it went down, since the last move
    Ref<SceneObject> target;                     // lies under it now
    Ref<SceneObject> pressed;                    // took the press
    // Takes the drag. A handler may hand it on in OnBeginDrag by setting another one, such as the list that its cell lies in.
    Ref<SceneObject> dragged;
    bool isDown = false, isDragging = false;
    double since = 0;                            // when it went down, on the unscaled clock
};

struct IPress { virtual void OnPointerDown(Pointer&) {} virtual void OnPointerUp(Pointer&) {} protected: ~IPress() = default; };
struct IHover { virtual void OnPointerEnter(Pointer&) {} virtual void OnPointerExit(Pointer&) {} protected: ~IHover() = default; };
struct IClick { virtual void OnPointerClick(Pointer&) = 0; protected: ~IClick() = default; };
struct IDrag
{
    virtual void OnBeginDrag(Pointer&) {}
    virtual void OnDrag(Pointer&) {}
    virtual void OnEndDrag(Pointer&) {}
    // Whether several fingers may drag it at once, as a pinch does.
    virtual bool TakesMoreFingers() const { return false; }
protected:
    ~IDrag() = default;
};
struct IDrop { virtual void OnDrop(Pointer&) = 0; protected: ~IDrop() = default; };
// The mouse wheel; up is positive.
struct IScroll { virtual void OnScroll(Pointer&, float lines) = 0; protected: ~IScroll() = default; };

// The nearest one that takes such events, from the object upward: to forward an event, or to ask who would get it.
template<class Interface> Ref<Interface> Above(SceneObject* from)
{
    for (; from; from = from->Parent())
        if (Interface* taker = Part<Interface>(*from)) return taker;
    return nullptr;
}

}
