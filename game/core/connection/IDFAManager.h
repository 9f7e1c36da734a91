#pragma once
#include "game/core/IInitializable.h"

namespace core {

// The device's id for advertisers. So far the game does nothing with it.
class IDFAManager : public Mortal, public IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }
};

}
