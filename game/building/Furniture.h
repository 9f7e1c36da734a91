#pragma once
#include "game/building/BrickBase.h"

namespace building {

// What stands in a cell and can be moved: benches, beds, chests.
class BrickFurniture : public BrickBase
{
public:
    // The identity under which its orders or contents are saved; the empty one when it has no model.
    Guid UUID() const;
    bool CanChangePosition() const override { return true; }
    // Gives up its orders or contents, as values with which a new piece can take them over.
    virtual Value::List HandOver();
};

// A bench. It can't be moved or taken down while it has orders.
class BrickBench : public BrickFurniture
{
public:
    bool CanBeRemoved() const override { return !IsBusy(); }
    bool CanChangePosition() const override { return !IsBusy(); }
    // Gives up its orders, and the length of its queue.
    Value::List HandOver() override;
    void OnDelete() override;

private:
    bool IsBusy() const;
};

// A chest of the player's.
class StorageBrick : public BrickFurniture
{
public:
    bool CanBeRemoved() const override;
    Value::List HandOver() override;
    // Deletes what lies in it, unless another chest has taken that over.
    void OnPush() override;

private:
    bool _hasHeir = false;
};

// Furniture with an order, such as a broken radio. It can't be taken down while some of the goods lie in it.
class BrickCollectable : public BrickFurniture
{
public:
    bool CanBeRemoved() const override;
};

}
