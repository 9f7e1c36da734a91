#pragma once
#include "engine/canvas/layout/Rect.h"

namespace engine {

struct NeededWidth { float least = 0, want = 0; };

// Base of all components that draw a widget, such as a label or an icon. An object can have one of them. When it is disabled, its place stays empty.
class Graphic : public Component
{
public:
    virtual void Draw(Painter& to, Area area) = 0;
    virtual NeededWidth Width() { return {}; }
    virtual float Height(float /*width*/) { return 0; }
    // Whether it takes touches. Otherwise they go through to what lies below.
    virtual bool IsTouched() const { return false; }
    // The radius of its corners in units. Touches outside of the round corners miss it.
    virtual float Corner() const { return 0; }
    // Whether it hides everything behind it.
    virtual bool IsOpaque() const { return false; }
    // How many more quads to reserve than the `count` that it has, so that it can grow a little without the whole canvas being drawn again.
    virtual size_t SpareQuads(size_t /*count*/) const { return 0; }

    engine::Rect& Rect() const { return rect ? *rect : *Part<engine::Rect>(Object()); }
    void Created() override;
    void Enabled() override { Redraw(); }
    void Disabled() override { Redraw(); }

protected:
    void Redraw() { if (rect) rect->Redraw(); }
    void Resized() { if (rect) rect->Resized(), rect->Redraw(); }
    // Sets a field, and draws the widget again if the value is another one.
    template<class T> void Set(T& field, const T& value) { if (!(field == value)) field = value, Redraw(); }

private:
    engine::Rect* rect = nullptr;
};

}
