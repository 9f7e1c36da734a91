#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/lists/Scroller.h"

namespace engine {

// Shows a section of its first child, which can be larger than the view. With a `_mostZoom`, two fingers or the mouse wheel zoom it, but the content always fills
// the view.
class ScrollView : public Scroller
{
public:
    Event<float> OnZoom;
    Event<> OnMove;

    Rect* Content() const;
    Vector2 Range() const override;
    // Where the view is on its content: x is 0 at the left end and 1 at the right one, y is 0 at the lower end and 1 at the upper one.
    Vector2 Position() const;
    void SetPosition(Vector2 share);
    void ScrollBy(Vector2 units) { Move(units); }
    // Scrolls so that a widget in the content is in the middle of the view, or as near to it as possible.
    void Center(Rect& part);
    float Zoom() const { return zoom; }
    // The zoom as a number from 0 (the smallest) to 1.
    float ZoomNormalized() const;
    // Sets the zoom so that the content at `about`, a point of the screen in pixels, stays there.
    void SetZoom(float value, Vector2 about);
    void SetZoom(float value);

    void Fit() override;
    bool TakesMoreFingers() const override { return _mostZoom > _leastZoom; }
    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;
    void OnScroll(Pointer& pointer, float lines) override;
    void Disabled() override;

private:
    bool _sideways = false;                      // scrolls to the left and right, too
    bool _grows = false;                         // gets as high as its content, where there is room
    float _leastZoom = 1, _mostZoom = 1;
protected:
    Vector2 Move(Vector2 by) override;
private:
    struct Pinch { int finger; Vector2 at; };
    float LeastZoom() const;
    void Place();
    std::vector<Pinch> fingers;
    std::optional<Vector2> pinched;              // the middle between two fingers, which stays where it is until both are lifted
    Vector2 offset;                              // units, after the zoom
    float zoom = 1;
};

}
