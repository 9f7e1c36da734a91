#pragma once

namespace engine {

// For components beside a camera: called before and after the camera collects what it draws. What they change in between is only seen by this camera.
struct ICameraEvents
{
    virtual void OnPreCull() = 0;
    virtual void OnPostRender() = 0;

protected:
    ~ICameraEvents() = default;
};

}
