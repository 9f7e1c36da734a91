#pragma once
#include "engine/base/DateTime.h"
#include "game/core/IInitializable.h"

namespace services {

struct RateUsSettings
{
    Handler<> OnClose = {};
};

// Asks the player to rate the game: at home, after 90 minutes of play, and not soon after a death.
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
