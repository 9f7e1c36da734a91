#pragma once
#include "engine/base/DateTime.h"
#include "game/core/IInitializable.h"

namespace services {

struct RateUsSettings
{
    Handler<> OnClose = {};
};

// Asks players who have settled how they like it: at home, after a while, and not right after a death.
class RateUsManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    bool IsRateUsReady() const;
    void ShowRateUs(Handler<> onClose) const;

private:
    DateTime _sessionStartTime;
};

}
