#pragma once
#include "game/core/IInitializable.h"

// Reminders that the device shows while nobody plays.
namespace services {

// What the device knows them by.
enum class PushId { Day1 = 331, Day2, Day3, Day4, Day5, Day6, Day7, Day14, Day28, Pvp1, Pvp2, MapTransfer };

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
    // The player has tapped one while the game runs: its own, or one from afar with its text.
    static inline Event<PushId> OnLocalOpened;
    static inline Event<const std::string&> OnCloudOpened;

private:
    void OnLocalPushClicked(int id) { OnLocalOpened.Raise(services::PushId(id)); }
    void OnCloudPushClicked(const std::string& text) { OnCloudOpened.Raise(text); }
    std::vector<PushInfo> restartedPush;
};

}
