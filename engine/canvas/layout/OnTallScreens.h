#pragma once
#include "engine/canvas/Canvas.h"

namespace engine {

// Changes the layout of its widget on tablets and other tall screens. What is left at 0 is the same as on phones.
class OnTallScreens : public Component, public IFitsItself
{
public:
    void Fit() override;

private:
    bool _turns = false;                         // its row becomes a column, and its column a row
    float _width = 0, _height = 0, _gap = 0;
    bool isTall = false;
};

}
