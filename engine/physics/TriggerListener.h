#pragma once

namespace engine {

class Collider;

// For a component beside a collider: it is told when that collider and another come to overlap, stay so, and part, if one of
// the two is a trigger. Each *enter* is followed by exactly one *exit*; when one of the two is switched off or destroyed, it
// comes inside that call. A disabled component is told, too.
class ITriggerListener
{
public:
    virtual ~ITriggerListener() = default;
    virtual void TriggerEnter(Collider&) {}
    virtual void TriggerStay(Collider&) {}               // every fixed step from the next one on
    virtual void TriggerExit(Collider&) {}
};

}
