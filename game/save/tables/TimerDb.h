#pragma once
#include "game/Game.h"

namespace save {

// The starts of timers that go on while the game is closed. Times are in the binary form of DateTime.
struct TimerDb
{
    static void GetRecords(const std::function<void(std::string name, int64_t startTime)>& createMethod);
    static void AddRecord(std::string_view name, int64_t startTime);
    static void UpdateRecord(std::string_view name, int64_t startTime);
    static void DeleteRecord(std::string_view name);
};

}
