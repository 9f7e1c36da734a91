#pragma once

namespace interaction {

// What stands open now and then: one walks through it, and blows go where one walks.
struct IDoor
{
    virtual ~IDoor() = default;
    // Also while it still swings there.
    virtual bool IsOpened() const = 0;
};

}
