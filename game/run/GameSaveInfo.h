#pragma once
#include "game/Game.h"

namespace run {

// A short description of a save, so that the player can choose between two.
struct GameSaveInfo
{
    std::string Name;
    int TotalExp = 0, Level = 0, LevelExp = 0, Money = 0, Energy = 0;
    int Location = 0;                                    // a StageIDs
    int64_t Time = 0;                                    // when the description was made, as DateTime::ToBinary gives it
    std::vector<uint8_t> Data;                           // the whole save, or empty

    // Describes the save that is open, without its data.
    static GameSaveInfo GetInfo();
    // Reads JSON. Any other text gives an empty description.
    static GameSaveInfo FromString(const std::string& json);
    std::string ToString() const;
    // Compares all but the data.
    bool operator==(const GameSaveInfo& other) const;
};

// The argument of the window in which the player chooses between two saves.
struct MergeSaveSettings
{
    Handler<bool> OnSelect = {};                         // called with true when the device's own save stays
    std::shared_ptr<const GameSaveInfo> Original, Unmerged; // the device's own save, and the other one
};

}
