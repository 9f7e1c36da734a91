#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/canvas/lists/ScrollView.h"

namespace engine {

// Beside a view, how much of the content lies above and below it. Nothing where all of it is seen.
class ScrollMark : public Graphic
{
public:
    void Draw(Painter& to, Area area) override;
    void Enabled() override { Graphic::Enabled(), _view->OnMove.Add(this, &ScrollMark::Redraw); }
    void Disabled() override { Graphic::Disabled(), _view->OnMove.Remove(this, &ScrollMark::Redraw); }

private:
    Ref<ScrollView> _view;
    Color _color{0, 0, 0, 0};
};

}
