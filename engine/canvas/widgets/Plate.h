#pragma once
#include "engine/canvas/Graphic.h"

namespace engine {

// A rounded face: of a panel, a button, a cell.
class Plate : public Graphic
{
public:
    void SetFill(Color value) { Set(_fill, value); }
    void SetLine(Color value) { Set(_line, value); }
    Color Fill() const { return _fill; }
    Color Line() const { return _line; }
    // How much of its fill is there, such as over something that has to be seen. Its line and its edge stay.
    float Cover() const { return cover; }
    void SetCover(float share) { Set(cover, share); }
    void SetEdge(Color value) { Set(_edge, value); }
    void SetLipColor(Color value) { Set(_lip, value); }
    // Pressed, the face sinks onto its lip; flat, it has none.
    enum class Lip { Raised, Sunk, Flat };
    void SetLip(Lip value) { Set(lip, value); }
    // How far what stands on the face has to move with it.
    float FaceShift() const;
    bool HasLip() const { return _lip.a > 0; }

    void Draw(Painter& to, Area area) override;
    bool IsTouched() const override { return _touch || _fill.a > 0 || _line.a > 0; }
    float Corner() const override { return _radius; }

    bool IsOpaque() const override { return _fill.a * cover >= 1 && _radius == 0; }

private:
    Color _fill{0, 0, 0, 0}, _line{0, 0, 0, 0};
    Color _lip{0, 0, 0, 0};                      // below the face
    Color _edge{0, 0, 0, 0};                     // at its left: says what kind a message is, or which tab is chosen
    float _radius = 8, _lineWidth = 2, cover = 1;
    bool _dashed = false;                        // its line
    bool _touch = false;                         // takes touches although it can't be seen
    Lip lip = Lip::Raised;
};

}
