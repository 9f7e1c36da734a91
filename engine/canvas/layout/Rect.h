#pragma once
#include "engine/canvas/drawing/Painter.h"
#include "engine/canvas/layout/Place.h"
#include "engine/object/SceneObject.h"

namespace engine {

class Canvas;
class Graphic;

// The rectangle of a widget: its place, its look and whether it takes touches. Every object on a canvas has one; the reader of content files adds it.
class Rect : public Component
{
public:
    // ---- its place
    const Place& Where() const { return place; }
    // Gives access to what content says with row, pad, width …, to change it. The next frame lays it out again.
    Place& Change();
    // Its area inside its parent, from the last layout.
    Area Box() const { return {x, y, width, height}; }
    // The same on the canvas, without rotations and scales.
    Area OnCanvas() const { return {pen.origin.x, pen.origin.y, width, height}; }
    // Places it by code from now on, instead of by its parent; lists do that with their cells. A width or height of 0 is what it needs, and a height of -50 means at
    // least 50.
    void PlaceAt(Area area);
    // Lets its parent place it again, with the size from content.
    void PlaceByParent();
    // Converts a point of the screen in pixels to units from its upper left corner, also when it is rotated or scaled.
    Vector2 FromScreen(Vector2 pixel) const;
    // The reverse.
    Vector2 ToScreen(Vector2 point) const;

    // ---- its look, and that of everything in it; these don't change the layout
    float Opacity() const { return _opacity; }
    void SetOpacity(float value) { if (_opacity != value) _opacity = value, Redraw(); }
    void SetScale(float value) { if (scale != value) scale = value, Redraw(); }      // from its middle
    void SetAngle(float degrees) { if (angle != degrees) angle = degrees, Redraw(); }
    void SetShift(Vector2 value) { if (shift.x != value.x || shift.y != value.y) shift = value, Redraw(); }
    // Moves and scales what lies in it, but not what it draws itself.
    void SetContentShift(Vector2 value) { if (contentShift.x != value.x || contentShift.y != value.y) contentShift = value, Redraw(); }
    void SetContentScale(float value) { if (contentScale != value) contentScale = value, Redraw(); } // from its upper left corner
    // The colour of texts and signs in it that have none of their own.
    void SetInk(Color value) { if (!(ink == value)) ink = value, Redraw(); }
    // Children with a higher order lie over the others of the same parent, and get touches first. With the same order, the last one does.
    int Order() const { return _order; }
    void SetOrder(int value);

    // ---- touches
    // Whether it takes touches. Otherwise they go through it and everything in it.
    bool IsTouchable() const { return _touchable; }
    void SetTouchable(bool value) { _touchable = value; }
    // A locked widget still takes touches, but nothing in it can be used.
    void SetLocked(bool value) { _locked = value; }
    bool IsLocked() const;                       // also when something that it lies in is locked

    // ---- for widgets
    // Draws it and everything in it again in the next frame.
    void Redraw();
    // To call when its content needs another size.
    void Resized();
    // The rectangles of its active children, in their order.
    std::span<Rect* const> Parts() { if (partsOld) FindParts(); return parts; }
    Rect* Above() const { return parent.Get(); }
    engine::Canvas* Canvas() const { return canvas.Get(); }
    // The component that draws it; a null pointer when it only holds others.
    Graphic* Face() const { return graphic; }
    // For the reader of content files, while the object is being made.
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
    Pen PenBelow() const;                        // what its children inherit

    // The three steps of a layout: from the leaves up, find the needed widths; then give widths, and find the needed heights; then give heights.
    void NeedWidth();
    float TakeWidth(float given);                // returns the height that it needs then
    void TakeHeight(float given);
    // Whether its size doesn't depend on what lies in it, so that a change inside needs no layout above it.
    bool IsIsland() const { return place.outside && place.width > 0 && place.height > 0; }
    void LayOutAlone();
    void ShareWidth(float room);
    void ShareHeight(float room);

    Ref<Rect> parent;                            // these two may be destroyed before it, when a cell is put into its pool while the window closes
    Ref<engine::Canvas> canvas;
    Graphic* graphic = nullptr;
    std::vector<Rect*> parts, ordered;           // ordered: the same, sorted by Order; empty when none has one

    float x = 0, y = 0, width = -1, height = -1;
    float least = 0, want = 0, tall = 0;         // the least width, the wanted width, the needed height
    float share = 0;                             // the size that its row or column gives it
    float wide = 0;                              // of a row: its gap; of a grid: the width of a cell
    float scale = 1, angle = 0, contentScale = 1;
    Vector2 shift, contentShift;
    Vector2 inFlow;                              // the size from content, while code places it
    Color ink{0, 0, 0, 0};
    bool stale = true, partsOld = true, redraw = true;
    uint32_t first = 0, end = 0;                 // where its vertices and those of its children are
    Pen pen;
};

}
