#include "engine/base/Random.h"
#include "engine/frame/Frame.h"
#include "engine/picture/Surroundings.h"
#include "engine/sound/Sounds.h"
#include "engine/storage/Files.h"
#include "game/core/settings/Const.h"
#include "tests/Fresh.h"
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

// No report of leaks: the engine keeps all that it has read until the end.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

// Before each test, resets the random numbers, the world and the data folder, so that it doesn't depend on the tests before it.
struct FreshStart : testing::EmptyTestEventListener
{
    explicit FreshStart(std::filesystem::path scratch) : scratch(std::move(scratch)) {}

    void OnTestStart(const testing::TestInfo&) override
    {
        folder = scratch / ("data" + std::to_string(++tests));
        std::filesystem::create_directories(folder);
        engine::SetDataFolder(folder);
        engine::RepeatChances(1);
        engine::SetPictureQuality(engine::Quality::High);
        for (const char* volume : {core::Const::PARAMETER_VOLUME_SOUND, core::Const::PARAMETER_VOLUME_MUSIC}) engine::SetSoundParameter(volume, 100);
    }
    void OnTestEnd(const testing::TestInfo&) override
    {
        fresh::EmptyWorld();
        fresh::ForgetServices();
        fresh::ForgetSaves();
        fresh::UsualDevice();
        std::filesystem::remove_all(folder);
    }

    std::filesystem::path scratch, folder;
    int tests = 0;
};

int main(int argc, char** argv)
{
    // Each run has a folder of its own, so that several can run at once, and none touches the player's data.
    std::filesystem::path scratch = std::filesystem::temp_directory_path() / ("tests-" + std::to_string(getpid()));
    std::filesystem::create_directories(scratch);
    setenv("TEST_TMPDIR", scratch.c_str(), 1);

    engine::StartEngine();
    engine::SetContentFolders({"tests/content", "content", "build/made"});
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshStart(scratch));
    int status = RUN_ALL_TESTS();
    std::filesystem::remove_all(scratch);
    return status;
}
