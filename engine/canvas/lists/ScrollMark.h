#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/canvas/lists/ScrollView.h"

namespace engine {

// The scroll bar of a view. It is hidden while all of the content is visible. It can be dragged; a wider child that takes touches gives thumbs more room.
class ScrollMark : public Graphic, public IPress, public IDrag, public IFitsItself
{
public:
    void Draw(Painter& to, Area area) override;
    void Fit() override { Redraw(); }            // since the view or its content may have another height now
    void Enabled() override { Graphic::Enabled(), _view->OnMove.Add(this, &ScrollMark::Redraw); }
    void Disabled() override { Graphic::Disabled(), _view->OnMove.Remove(this, &ScrollMark::Redraw); }
    void OnPointerDown(Pointer&) override { _view->Stop(); }
    void OnBeginDrag(Pointer& pointer) override { last = pointer.start.y; }
    void OnDrag(Pointer& pointer) override;

private:
    float Seen() const { return Part<engine::Rect>(_view.Object())->Box().height; }

    Ref<ScrollView> _view;
    Color _color{0, 0, 0, 0};
    float last = 0;                              // y of the finger at the last event, in units of the canvas
};

}
