#pragma once
#include "game/core/IInitializable.h"

namespace run {

// Holds the place of a service that nobody has written yet: it is ready at once, and does nothing.
class LaterService : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }
};

}
