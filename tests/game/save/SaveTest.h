#pragma once
#include "engine/storage/Files.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include <filesystem>
#include <gtest/gtest.h>

// A test over its own save: each test has a new data folder.
class SaveTest : public testing::Test
{
protected:
    std::string folder = DataFolder().Path(), path = folder + "/data.buf";

    save::DataBaseManager& Save() { return The<save::DataBaseManager>(); }
    // Ends and starts the game.
    void Restart() { save::DataBaseManager::SetInstance(std::make_unique<save::DataBaseManager>()); }
};
