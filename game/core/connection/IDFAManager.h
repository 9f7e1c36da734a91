#pragma once
#include "game/core/IInitializable.h"

namespace core {

// The device's id for advertisers. There is nothing to do for it so far.
class IDFAManager : public Mortal, public IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }
};

}
