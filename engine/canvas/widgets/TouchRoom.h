#pragma once
#include "engine/object/Component.h"

namespace engine {

// Lets a button take touches up to `_beside` units beside it, where no other widget takes them and no other button is nearer.
class TouchRoom : public Component
{
public:
    float Beside() const { return _beside; }

private:
    float _beside = 24;
};

}
