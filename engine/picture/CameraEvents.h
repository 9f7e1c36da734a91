#pragma once

namespace engine {

// Stands beside a camera, and is told when that looks at the world: what it changes meanwhile is seen by no other one.
struct ICameraEvents
{
    virtual void OnPreCull() = 0;
    virtual void OnPostRender() = 0;

protected:
    ~ICameraEvents() = default;
};

}
