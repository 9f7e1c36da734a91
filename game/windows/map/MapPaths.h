#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Polyline.h"
#include "engine/picture/LineRenderer.h"
#include "game/Game.h"

// How ways between places are drawn, on a map of the interface or on one in the world. Points in the interface are in canvas units from the
// upper left corner of the CatmullPath, y down.
namespace windows {

// The point of a place where its ways begin and end.
class Path : public Component
{
public:
    bool isUi = true;
    Ref<SceneObject> PointTransform;                     // used in the world
    Ref<Rect> PointRectTarnsform;                        // used in the interface
    float Distance = 0;                                  // how far from the point the ways end
};

// A line through several points.
class VertexSequance
{
public:
    void Add(std::span<const Vector3> points);
    void Add(Vector3 point) { Add({&point, 1}); }
    void RemoveAt(int index);
    void Clear();
    const std::vector<Vector3>& Points() const { return _points; }
    int Count() const { return int(_points.size()); }
    float Length() const { return length; }
    Vector2 operator[](int index) const { return {_points.at(size_t(index)).x, _points.at(size_t(index)).y}; }
    void Set(int index, Vector2 point);
    // The point at this share of the line's length, 0…1.
    Vector3 Lerp(float value) const;

private:
    void RecalculateLength();
    std::vector<Vector3> _points;
    float length = 0;
};

// The line of a journey, which is bent upwards. A walk has arrows, a run also a ribbon.
class CatmullPath : public Component
{
public:
    void DrawPath(const windows::Path& start, const windows::Path& finish);
    std::vector<Vector3> GenerateLine(const windows::Path& start, const windows::Path& finish) const;
    void Clear();
    void SetWalkLineType() { Show(true, false); }
    void SetRunLineType() { Show(true, true); }
    const VertexSequance& Path() const { return path; }

private:
    void Show(bool arrows, bool ribbon);
    Vector3 PlaceOf(const windows::Path& anchor) const;

    bool isUi = true;
    Ref<LineRenderer> lineRendererArrows, lineRendererRibbon;
    Ref<Polyline> uiLineRendererArrow, uiLineRendererRibbon;
    VertexSequance path;
};

// The player's marker on his way, with the time until he arrives.
class PlayerTransition : public Component
{
public:
    void Show(Vector3 place);
    void Hide();
    void UpdatePosition(Vector3 place);
    void SetTransitionTime(const std::string& text, bool visible);
    Ref<Rect> Marker() const { return transformRect; }
    Ref<SceneObject> MarkerInWorld() const { return transformWorld; }

private:
    void SetVisible(bool value);

    bool isUi = true;
    Ref<Rect> transformRect;                             // its middle is on the way
    Ref<SceneObject> transformWorld;
    Ref<SceneObject> objPlayerLevel;                     // the background of the time
    Ref<Label> labelPlayerLevel;
};

}
