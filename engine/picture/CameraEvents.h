#pragma once

namespace engine {

// A component beside a camera that is called before and after that draws its picture. With these it can change things for this camera only.
struct ICameraEvents
{
    virtual void OnPreCull() = 0;
    virtual void OnPostRender() = 0;

protected:
    ~ICameraEvents() = default;
};

}
