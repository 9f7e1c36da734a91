#pragma once
#include "game/building/BrickBase.h"

namespace building {

// What stands in a cell and can be moved: benches, beds, chests.
class BrickFurniture : public BrickBase
{
public:
    // What belongs to it is saved under that one; the empty one without a model.
    Guid UUID() const;
    bool CanChangePosition() const override { return true; }
    // Gives up what belongs to it. A piece that is made with these values goes on with it.
    virtual Value::List HandOver();
};

// The player makes things at it. While it has orders it stays where it is.
class BrickBench : public BrickFurniture
{
public:
    bool CanBeRemoved() const override { return !IsBusy(); }
    bool CanChangePosition() const override { return !IsBusy(); }
    // Its orders, and how many it takes.
    Value::List HandOver() override;
    void OnDelete() override;

private:
    bool IsBusy() const;
};

// Holds the player's things.
class StorageBrick : public BrickFurniture
{
public:
    bool CanBeRemoved() const override;
    Value::List HandOver() override;
    // What still lies in it is gone, unless another chest has it now.
    void OnPush() override;

private:
    bool _hasHeir = false;
};

// Asks for goods. With some of them in it, it stays.
class BrickCollectable : public BrickFurniture
{
public:
    bool CanBeRemoved() const override;
};

}
