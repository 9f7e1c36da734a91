#pragma once
#include "engine/canvas/Graphic.h"

namespace engine {

// The background of a panel, a button or a cell: a rounded box with a fill, an outline, a coloured left edge and a lip, each of which can be missing.
class Plate : public Graphic
{
public:
    void SetFill(Color value) { Set(_fill, value); }
    void SetLine(Color value) { Set(_line, value); }
    Color Fill() const { return _fill; }
    Color Line() const { return _line; }
    void SetLipColor(Color value) { Set(_lip, value); }
    // The lip is a darker strip below the face, which makes a button look raised. Sunk: the face is pressed down onto it. Flat: there is none.
    enum class Lip { Raised, Sunk, Flat };
    void SetLip(Lip value) { Set(lip, value); }
    // How many units the content of the plate has to move down with its face.
    float FaceShift() const;
    bool HasLip() const { return _lip.a > 0; }

    void Draw(Painter& to, Area area) override;
    bool IsTouched() const override { return _touch || _fill.a > 0 || _line.a > 0; }
    float Corner() const override { return _radius; }

    bool IsOpaque() const override { return _fill.a >= 1 && _radius == 0; }

private:
    Color _fill{0, 0, 0, 0}, _line{0, 0, 0, 0};
    Color _lip{0, 0, 0, 0};                      // colour of the strip below the face
    Color _edge{0, 0, 0, 0};                     // colour of the left edge, which marks kinds of messages and the selected tab
    float _radius = 8, _lineWidth = 2;
    bool _dashed = false;                        // whether its outline is dashed
    bool _touch = false;                         // takes touches even when it is invisible
    Lip lip = Lip::Raised;
};

}
