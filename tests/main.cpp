#include "engine/base/Random.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

// The engine keeps what it has read until the end.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

// Each test meets the same chances, whatever ran before it.
struct SameChances : testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override { engine::SharedRandom() = engine::Random(1); }
};

int main(int argc, char** argv)
{
    // Files of a run are its own: several may go on at once, and none touches the player's data.
    std::filesystem::path scratch = std::filesystem::temp_directory_path() / ("tests-" + std::to_string(getpid()));
    std::filesystem::create_directories(scratch / "data");
    setenv("TEST_TMPDIR", scratch.c_str(), 1);
    engine::SetDataFolder(scratch / "data");

    engine::StartEngine();
    engine::SetContentFolders({"tests/content", "content", "build/made"});
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new SameChances);
    int status = RUN_ALL_TESTS();
    std::filesystem::remove_all(scratch);
    return status;
}
