#pragma once

namespace engine {

class Collider;

// For components beside a collider: called when another collider begins to overlap with it, while it does so, and when it ends, if one
// of the two is a trigger. Each TriggerEnter is followed by exactly one TriggerExit, also when one of the two is switched off or
// destroyed. Disabled components are called, too.
class ITriggerListener
{
public:
    virtual ~ITriggerListener() = default;
    virtual void TriggerEnter(Collider&) {}
    virtual void TriggerStay(Collider&) {}               // in each fixed step after that of TriggerEnter
    virtual void TriggerExit(Collider&) {}
};

}
