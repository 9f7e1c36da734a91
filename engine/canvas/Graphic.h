#pragma once
#include "engine/canvas/layout/Rect.h"

namespace engine {

struct NeededWidth { float least = 0, want = 0; };

// What draws an object of a canvas. One an object. Switched off, it leaves its room empty.
class Graphic : public Component
{
public:
    virtual void Draw(Painter& to, Area area) = 0;
    virtual NeededWidth Width() { return {}; }
    virtual float Height(float /*width*/) { return 0; }
    // Whether touches meet it, or go through to what lies below.
    virtual bool IsTouched() const { return false; }
    // The radius of its corners: beyond them, touches miss it.
    virtual float Corner() const { return 0; }
    // Whether nothing can be seen through it.
    virtual bool IsOpaque() const { return false; }
    // Quads to keep free behind its own, so that it can grow a little without a new picture.
    virtual size_t SpareQuads(size_t /*count*/) const { return 0; }

    engine::Rect& Rect() const { return rect ? *rect : *Part<engine::Rect>(Object()); }
    void Created() override;
    void Enabled() override { Redraw(); }
    void Disabled() override { Redraw(); }

protected:
    void Redraw() { if (rect) rect->Redraw(); }
    void Resized() { if (rect) rect->Resized(), rect->Redraw(); }
    // Sets a field, and draws again when it changed.
    template<class T> void Set(T& field, const T& value) { if (!(field == value)) field = value, Redraw(); }

private:
    engine::Rect* rect = nullptr;
};

}
