#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/lists/Scroller.h"

namespace engine {

// Shows a part of something larger: its first part, which gets the size that it needs. Two fingers zoom when it has a `_mostZoom`,
// down to where the content still fills the view.
class ScrollView : public Scroller
{
public:
    Event<float> OnZoom;
    Event<> OnMove;

    Rect* Content() const;
    Vector2 Range() const override;
    // Where the view stands: 0 is the left and the lower end, 1 the right and the upper one.
    Vector2 Position() const;
    void SetPosition(Vector2 share);
    void ScrollBy(Vector2 units) { Move(units); }
    // Until the middle of a part stands in the middle of the view, or as near to it as it can.
    void Center(Rect& part);
    // Until a part of the content is seen whole.
    void Show(Rect& part, float margin = 0);
    float Zoom() const { return zoom; }
    // From 0, the smallest, to 1.
    float ZoomNormalized() const;
    // About a point of the screen in pixels, which keeps its place.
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
    bool _sideways = false;                      // also to the left and the right
    bool _grows = false;                         // as high as its content, where there is room for that
    float _leastZoom = 1, _mostZoom = 1;
protected:
    Vector2 Move(Vector2 by) override;
private:
    struct Pinch { int finger; Vector2 at; };
    float LeastZoom() const;
    void Place();
    std::vector<Pinch> fingers;
    Vector2 offset;                              // units, as zoomed
    float zoom = 1;
};

}
