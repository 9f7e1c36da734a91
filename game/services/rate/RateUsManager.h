#pragma once
#include "engine/base/DateTime.h"
#include "engine/frame/Tween.h"
#include "game/core/IInitializable.h"

namespace services {

// Asks players who have settled how they like it: at home, after a while, and not right after a death.
class RateUsManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    bool IsRateUsReady() const;
    void ShowRateUs(Handler<> onClose) const;
    // Asks as soon as he has nothing in hand: who comes home mostly wants something there.
    void AskWhenCalm();

private:
    void AskIfCalm();

    Tween _waiting;
    double _lastBusy = 0;
    DateTime _sessionStartTime;
};

}
