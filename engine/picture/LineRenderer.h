#pragma once
#include "engine/picture/Flats.h"

namespace engine {

// Draws a line through points, as a ribbon that faces the camera. Widths are in metres.
class LineRenderer : public FlatRenderer
{
public:
    const std::vector<Vector3>& Points() const { return _points; }
    void SetPoints(std::vector<Vector3> value) { SetSeen(_points, std::move(value)); }
    void SetWidth(float start, float end) { SetSeen(_startWidth, start), SetSeen(_endWidth, end); }
    void SetTint(Color start, Color end) { SetSeen(_startColor, start), SetSeen(_endColor, end); }

    Box Bounds() const override;
    void Draw(Flats& to) override;

protected:
    std::vector<Vector3> _points;
    bool _worldSpace = false;            // the points are positions in the world; otherwise they are relative to the object
    float _startWidth = 0.1f, _endWidth = 0.1f;
    Color _startColor, _endColor;
    std::string _shape = "white";
    bool _glows = false;
    Vector3 InWorld(Vector3 point) const { return _worldSpace ? point : Object().WorldMatrix().Point(point); }
};

// Draws a line behind a moving object, which fades after some time.
class TrailRenderer : public LineRenderer
{
public:
    void Clear();
    void Enabled() override;
    void LateUpdate() override;

private:
    float _lasts = 0.5f;                 // seconds
    float _step = 0.1f;                  // metres between points
    std::vector<double> times;
};

}
