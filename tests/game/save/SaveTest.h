#pragma once
#include "engine/storage/Files.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/resource.h>

// While there is one, no file grows beyond so many bytes.
class FullDisk
{
public:
    explicit FullDisk(rlim_t bytes = 0)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &former);
        const rlimit few{bytes, former.rlim_max};
        setrlimit(RLIMIT_FSIZE, &few);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &former); }

private:
    rlimit former;
};

// A save of its own for each test, in a new folder.
class SaveTest : public testing::Test
{
protected:
    std::string former = DataFolder().Path();
    std::string folder = testing::TempDir() + "save" + std::to_string(getpid());
    std::string path = folder + "/data.buf";

    save::DataBaseManager& Save() { return The<save::DataBaseManager>(); }
    // Ends the game, and starts it again.
    void Restart() { save::DataBaseManager::SetInstance(std::make_unique<save::DataBaseManager>()); }

    void SetUp() override
    {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        SetDataFolder(folder);
        Restart();
    }
    void TearDown() override
    {
        Restart();
        SetDataFolder(former);
        std::filesystem::remove_all(folder);
    }
};
