/*
 * Builds the curve between two places, draws it and puts the player's marker on the map. DrawPath
 * gets its points from GenerateLine, which asks PlaceOf for both ends, and keeps them in a
 * VertexSequance that can turn a share of the way into a point. The flag isUi of each component
 * chooses between canvas and world, and the references of the chosen kind must be set.
 */
#include "game/windows/map/MapPaths.h"
#include "engine/canvas/Canvas.h"

namespace windows {

COMPONENT(Path, isUi, PointTransform, PointRectTarnsform, Distance)
COMPONENT(CatmullPath, isUi, lineRendererArrows, lineRendererRibbon, uiLineRendererArrow, uiLineRendererRibbon)
COMPONENT(PlayerTransition, isUi, transformRect, transformWorld, objPlayerLevel, labelPlayerLevel)

// ---- a line

void VertexSequance::Add(std::span<const Vector3> points)
{
    // The new points must not come from _points itself, since the insertion can move its memory.
    _points.insert(_points.end(), points.begin(), points.end());
    RecalculateLength();
}
void VertexSequance::RemoveAt(int index)
{
    // The index is not checked here and must be from 0 to Count() - 1; Set throws for a wrong one.
    _points.erase(_points.begin() + index);
    RecalculateLength();
}
void VertexSequance::Clear()
{
    _points.clear();
    length = 0;
}
void VertexSequance::Set(int index, Vector2 point)
{
    _points.at(size_t(index)) = {point.x, point.y, 0};
    RecalculateLength();
}
void VertexSequance::RecalculateLength()
{
    length = 0;
    for (size_t i = 1; i < _points.size(); i++)
        length += Distance(_points[i - 1], _points[i]);
}
Vector3 VertexSequance::Lerp(float value) const
{
    if (_points.empty())
        return {};
    if (value <= 0 || length <= 0) // both places can be at the same point
        return _points.front();
    // For points at x 0, 3 and 10, a value of 0.5 gives a target of 5. The first piece ends at 3,
    // so the result lies 2/7 along the second, at x 5. From 1 on the loop is skipped and the last
    // point is returned.
    float target = length * value, sum = 0;
    for (size_t i = 1; i < _points.size() && value < 1; i++)
    {
        float piece = Distance(_points[i - 1], _points[i]);
        // Two equal points in a row make a piece of length 0, which must not be divided by.
        if (piece > 0 && target <= sum + piece)
            return engine::Lerp(_points[i - 1], _points[i], Clamp01((target - sum) / piece));
        sum += piece;
    }
    return _points.back();
}

// ---- the line of a journey

Vector3 CatmullPath::PlaceOf(const windows::Path& anchor) const
{
    if (!isUi)
        return anchor.PointTransform->Position();
    Rect &to = *Part<Rect>(Object()), &from = *anchor.PointRectTarnsform;
    to.Canvas()->Prepare();
    // Goes through the screen, because the anchor and this object can have different parents and
    // scales.
    Vector2 place = to.FromScreen(from.ToScreen(Vector2{from.Box().width, from.Box().height} / 2));
    return {place.x, place.y, 0};
}
std::vector<Vector3> CatmullPath::GenerateLine(const windows::Path& start, const windows::Path& finish) const
{
    Vector3 from = PlaceOf(start), to = PlaceOf(finish), way = to - from;
    // For two places at the same point the direction is zero, and the line becomes 21 equal
    // points.
    way = Length(way) > 0.00001f ? way / Length(way) : Vector3{};
    from += way * start.Distance;
    to -= way * start.Distance;
    Vector3 middle = (from + to) / 2;
    float bend = Distance(from, to) / 10;
    // Ends 200 apart lift the middle by 20. The sign differs because y points down on the canvas
    // and up in the world.
    middle.y += isUi ? -bend : bend;

    std::vector<Vector3> line{from};
    // A Catmull-Rom piece from b to c, with a and d as neighbours that shape its ends. It starts
    // at k = 1, as b is already in the line; at t = 1 only c has a weight, so the pieces meet
    // exactly.
    auto add = [&line](Vector3 a, Vector3 b, Vector3 c, Vector3 d) {
        for (int k = 1; k <= 10; k++)
        {
            float t = float(k) / 10, t2 = t * t, t3 = t2 * t;
            line.push_back(a * (-0.5f * t3 + t2 - 0.5f * t) + b * (1.5f * t3 - 2.5f * t2 + 1) + c * (-1.5f * t3 + 2 * t2 + 0.5f * t) + d * (0.5f * t3 - 0.5f * t2));
        }
    };
    // The ends have no neighbour beyond them and stand in for it themselves.
    add(from, from, middle, to);
    add(from, middle, to, to);
    return line;
}
void CatmullPath::DrawPath(const windows::Path& start, const windows::Path& finish)
{
    // Add appends, so the previous journey has to go first.
    path.Clear();
    path.Add(GenerateLine(start, finish));
    if (isUi)
    {
        std::vector<Vector2> points;
        for (const Vector3& point : path.Points())
            points.push_back({point.x, point.y});
        uiLineRendererArrow->SetPoints(points);
        uiLineRendererRibbon->SetPoints(points);
    }
    else
        for (const Ref<LineRenderer>& line : {lineRendererArrows, lineRendererRibbon})
            line->SetPoints(path.Points());
    // Each new path begins as a run; for a walk, SetWalkLineType has to be called after DrawPath.
    SetRunLineType();
}
void CatmullPath::Clear()
{
    path.Clear();
    Show(false, false);
}
void CatmullPath::Show(bool arrows, bool ribbon)
{
    // Lines of the other kind are always switched off, and references that are not set are
    // skipped.
    auto set = [](auto& line, bool value) { if (line) line.Object().SetActive(value); };
    set(uiLineRendererArrow, isUi && arrows);
    set(uiLineRendererRibbon, isUi && ribbon);
    set(lineRendererArrows, !isUi && arrows);
    set(lineRendererRibbon, !isUi && ribbon);
}

// ---- the player's marker

void PlayerTransition::UpdatePosition(Vector3 place)
{
    if (isUi)
        transformRect->SetShift({place.x, place.y});
    else
        transformWorld->SetPosition(place);
}
void PlayerTransition::SetVisible(bool value)
{
    if (transformWorld)
        transformWorld->SetActive(value);
    if (transformRect)
        transformRect.Object().SetActive(value);
    Object().SetActive(value);
}
void PlayerTransition::Show(Vector3 place)
{
    UpdatePosition(place);
    SetVisible(true);
}
void PlayerTransition::Hide()
{
    // Hidden first, so that the jump to zero is not seen.
    SetVisible(false);
    UpdatePosition({});
}
void PlayerTransition::SetTransitionTime(const std::string& text, bool visible)
{
    objPlayerLevel->SetActive(visible);
    labelPlayerLevel->SetText(text);
}

}
