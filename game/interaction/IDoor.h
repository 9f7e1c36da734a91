#pragma once

namespace interaction {

// A door. While it is open, people and blows go through it.
struct IDoor
{
    virtual ~IDoor() = default;
    // True from the moment it begins to open until it begins to close.
    virtual bool IsOpened() const = 0;
};

}
