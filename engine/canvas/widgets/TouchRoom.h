#pragma once
#include "engine/object/Component.h"

namespace engine {

// Lets a button take touches up to `_beside` units beside it, unless they hit another button or something that lies over it, or another button is nearer.
class TouchRoom : public Component
{
public:
    float Beside() const { return _beside; }

private:
    float _beside = 24;
};

}
