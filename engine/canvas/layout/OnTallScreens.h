#pragma once
#include "engine/canvas/Canvas.h"

namespace engine {

// How a part stands on screens as tall as a tablet's, where it differs from phones. What isn't said is the same.
class OnTallScreens : public Component, public IFitsItself
{
public:
    void Fit() override;

private:
    bool _turns = false;                         // its row is a column there, and its column a row
    float _width = 0, _height = 0, _gap = 0;
    bool isTall = false;
};

}
