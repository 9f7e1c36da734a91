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

// Leaves some touches to what lies beneath its canvas: those on it, and those beside the buttons in it.
struct ILeavesTouch
{
    virtual bool LeavesTouch(Vector2 pixel) const = 0;
    // Where a button has room.
    virtual bool LeavesTouchBeside(Vector2 pixel) const { return LeavesTouch(pixel); }

protected:
    ~ILeavesTouch() = default;
};

}
