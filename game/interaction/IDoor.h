#pragma once

namespace interaction {

// A door. While it is open, people and blows go through it.
struct IDoor
{
    virtual ~IDoor() = default;
    // True also while it is still opening or closing.
    virtual bool IsOpened() const = 0;
};

}
