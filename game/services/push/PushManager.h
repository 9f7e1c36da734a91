#pragma once
#include "game/core/IInitializable.h"

// Reminders that the device shows while nobody plays.
namespace services {

// What the device knows them by. From 331 to 339 they are those of the content.
enum class PushId { Pvp1 = 340, Pvp2, MapTransfer };

// One reminder: so long after the start, or at an hour of a later day.
struct PushInfo
{
    struct Delay { int D = 0, H = 0, M = 0, S = 0; };
    int PushId = 0;
    std::string TextKey;
    bool IsDelay = false;
    int Hour = 0;                                        // of the device's clock, unless it is a delay
    Delay TimeDelay;
    int64_t GetDelay() const { return TimeDelay.S + 60 * (TimeDelay.M + 60 * (TimeDelay.H + 24 * int64_t(TimeDelay.D))); }
};

// Writes all reminders anew at each start and in each language.
class PushManager : public Component, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    void RestartPush();
    // Once.
    static void SendPush(int id, const std::string& textKey, int64_t seconds);
    // When the clock next strikes, or so many days later.
    static void SendPushInHour(PushId id, const std::string& textKey, int daysDelay, int hour);
    static void CancelPush(PushId id);

private:
    std::vector<PushInfo> restartedPush;
};

}
