#pragma once
#include "engine/object/Component.h"

namespace engine {

// A touch that falls so far beside a button is still for it, where nothing else takes it and no other button is nearer.
class TouchRoom : public Component
{
public:
    float Beside() const { return _beside; }

private:
    float _beside = 24;
};

}
