#pragma once
#include "game/core/IInitializable.h"

// Reminders that the device shows while the game is closed.
namespace services {

// The numbers by which the device knows the reminders.
enum class PushId { Day1 = 331, Day2, Day3, Day4, Day5, Day6, Day7, Day14, Day28, Pvp1, Pvp2, MapTransfer };

// One reminder: after a delay, or at an hour of the day to which the delay leads.
struct PushInfo
{
    struct Delay { int D = 0, H = 0, M = 0, S = 0; };
    int PushId = 0;
    std::string TextKey;
    bool IsDelay = false;
    int Hour = 0;                                        // by the device's clock; not used with IsDelay
    Delay TimeDelay;
    int64_t GetDelay() const { return TimeDelay.S + 60 * (TimeDelay.M + 60 * (TimeDelay.H + 24 * int64_t(TimeDelay.D))); }
};

// Schedules all reminders anew when the game starts, and when its language changes.
class PushManager : public Component, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    void RestartPush();
    // Schedules a reminder in so many seconds.
    static void SendPush(int id, const std::string& textKey, int64_t seconds);
    // Schedules a reminder for the next time that it is `hour` o'clock, or for so many days later.
    static void SendPushInHour(PushId id, const std::string& textKey, int daysDelay, int hour);
    static void CancelPush(PushId id);
    // Raised when the player taps a reminder while the game runs: one of the game's own, or one from the cloud, with its text.
    static inline Event<PushId> OnLocalOpened;
    static inline Event<const std::string&> OnCloudOpened;

private:
    void OnLocalPushClicked(int id) { OnLocalOpened.Raise(services::PushId(id)); }
    void OnCloudPushClicked(const std::string& text) { OnCloudOpened.Raise(text); }
    std::vector<PushInfo> restartedPush;
};

}
