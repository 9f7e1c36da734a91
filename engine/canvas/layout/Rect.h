#pragma once
#include "engine/canvas/drawing/Painter.h"
#include "engine/canvas/layout/Place.h"
#include "engine/object/SceneObject.h"

namespace engine {

class Canvas;
class Graphic;

// Every object on a canvas has one: its rectangle. Content gives it without being asked.
class Rect : public Component
{
public:
    // ---- where it stands
    const Place& Where() const { return place; }
    // To change what content says with row, pad, width …; laid out before the next picture.
    Place& Change();
    // In its parent, as last laid out.
    Area Box() const { return {x, y, width, height}; }
    // The same on the canvas, without turns and scales.
    Area OnCanvas() const { return {pen.origin.x, pen.origin.y, width, height}; }
    // Takes it out of its parent's flow: code places it from now on, such as a list its cells.
    // A width or height of 0 is what it needs; a height below 0 means that much or more.
    void PlaceAt(Area area);
    // Back into the flow, with the size that content gave it.
    void PlaceByParent();
    // The point of its own plane, from its upper left corner, that lies under a point of the screen in pixels.
    Vector2 FromScreen(Vector2 pixel) const;
    // Back again.
    Vector2 ToScreen(Vector2 point) const;

    // ---- how it looks, with all that lies in it; layout stays as it is
    float Opacity() const { return _opacity; }
    void SetOpacity(float value) { if (_opacity != value) _opacity = value, Redraw(); }
    void SetScale(float value) { if (scale != value) scale = value, Redraw(); }      // about its middle
    void SetAngle(float degrees) { if (angle != degrees) angle = degrees, Redraw(); }
    void SetShift(Vector2 value) { if (shift.x != value.x || shift.y != value.y) shift = value, Redraw(); }
    // Moves what lies in it, but not its own face.
    void SetContentShift(Vector2 value) { if (contentShift.x != value.x || contentShift.y != value.y) contentShift = value, Redraw(); }
    void SetContentScale(float value) { if (contentScale != value) contentScale = value, Redraw(); } // about its upper left corner
    // Of texts and signs in it that have no colour of their own.
    void SetInk(Color value) { if (!(ink == value)) ink = value, Redraw(); }
    // Among the parts of its parent, higher ones are drawn and touched first; else the last one.
    int Order() const { return _order; }
    void SetOrder(int value);

    // ---- touches
    // Touches go through it and all that lies in it.
    bool IsTouchable() const { return _touchable; }
    void SetTouchable(bool value) { _touchable = value; }
    // It takes touches, but nothing in it can be used.
    void SetLocked(bool value) { _locked = value; }
    bool IsLocked() const;                       // it, or something above it

    // ---- for widgets
    // It and what lies in it is written again before the next picture.
    void Redraw();
    // Its content needs another size.
    void Resized();
    // The active ones, as they stand in the scene.
    std::span<Rect* const> Parts() { if (partsOld) FindParts(); return parts; }
    Rect* Above() const { return parent.Get(); }
    engine::Canvas* Canvas() const { return canvas.Get(); }
    // What draws it, or none.
    Graphic* Face() const { return graphic; }
    // For the reader of content, while the object is being made.
    Place& AuthoredPlace() { return place; }

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void PartsChanged() override;

private:
    Place place;
    float _opacity = 1;
    int _order = 0;
    bool _touchable = true, _locked = false;

    friend class engine::Canvas;
    friend class Graphic;
    void FindParts();
    void Join();
    std::span<Rect* const> Drawn() { Parts(); return ordered.empty() ? parts : ordered; }
    Pen PenBelow() const;                        // what its parts inherit

    // Layout goes over the tree thrice: needed widths from the leaves up, given widths and needed heights, given heights.
    void NeedWidth();
    float TakeWidth(float given);                // gives the height that it needs then
    void TakeHeight(float given);
    // Its size is given, whatever lies in it: nothing above it needs a new layout.
    bool IsIsland() const { return place.outside && place.width > 0 && place.height > 0; }
    void LayOutAlone();
    void ShareWidth(float room);
    void ShareHeight(float room);

    Ref<Rect> parent;                            // these two may be gone before it: a cell is stored away while its window closes
    Ref<engine::Canvas> canvas;
    Graphic* graphic = nullptr;
    std::vector<Rect*> parts, ordered;           // ordered: the same by Order, when one has any

    float x = 0, y = 0, width = -1, height = -1;
    float least = 0, want = 0, tall = 0;         // the width it can live with, the one it would like, the height it needs
    float share = 0;                             // what a row or column gives it
    float wide = 0;                              // a row's gap, a grid's cell
    float scale = 1, angle = 0, contentScale = 1;
    Vector2 shift, contentShift;
    Vector2 inFlow;                              // its stated size while code places it
    Color ink{0, 0, 0, 0};
    bool stale = true, partsOld = true, redraw = true;
    uint32_t first = 0, end = 0;                 // its vertices and those of its parts
    Pen pen;
};

}
