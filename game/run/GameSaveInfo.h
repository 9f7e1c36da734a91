#pragma once
#include "game/Game.h"

namespace run {

// What is told of a save, so that players can choose between two.
struct GameSaveInfo
{
    std::string Name;
    int TotalExp = 0, Level = 0, LevelExp = 0, Money = 0, Energy = 0;
    int Location = 0;                                    // a stage
    int64_t Time = 0;                                    // when it was made: a date-time in its stored form
    std::vector<uint8_t> Data;                           // the whole save, or nothing

    // Of the save that is open, without its data.
    static GameSaveInfo GetInfo();
    // As JSON. A text that is none gives an empty one.
    static GameSaveInfo FromString(const std::string& json);
    std::string ToString() const;
    // The data doesn't count.
    bool operator==(const GameSaveInfo& other) const;
};

// Which of two is to stay?
struct MergeSaveSettings
{
    Handler<bool> OnSelect = {};                         // whether the device's own one stays
    std::shared_ptr<const GameSaveInfo> Original, Unmerged; // on the device, and from afar
};

}
