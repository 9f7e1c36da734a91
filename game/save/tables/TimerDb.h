#pragma once
#include "game/Game.h"

namespace save {

// When the timers were started, as DateTime::ToBinary gives it.
struct TimerDb
{
    static void GetRecords(const std::function<void(std::string name, int64_t startTime)>& createMethod);
    static void AddRecord(std::string_view name, int64_t startTime);
    static void UpdateRecord(std::string_view name, int64_t startTime);
    static void DeleteRecord(std::string_view name);
};

}
